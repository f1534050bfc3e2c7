/*
 * Fades the screen between two colors and the master volume between two levels. Both fades run on
 * overTime, which turns real time into a progress and hands it to a function each frame; the
 * screen fade draws with a material that is made on first use and dropped by the reset step.
 */
#include "core/misc_utilities.h"
#include "engine/base/reset.h"
#include "engine/draw/material.h"
#include "engine/draw/screen.h"
#include "engine/frame/game_clock.h"
#include "engine/sound/master_volume.h"

namespace {
Shared<Material> fadeMaterial, textureFadeMaterial;
const ResetStep reset([] { fadeMaterial = textureFadeMaterial = nullptr; });
}  // namespace

void MiscUtilities::SetupFadeMaterial() {
    if (!fadeMaterial) fadeMaterial = New<Material>("Custom/ScreenFade2");
    if (textureFadeMaterial) return;
    textureFadeMaterial = New<Material>("Custom/TextureFade");
    textureFadeMaterial->color("_Color", kTransparent);
}

void MiscUtilities::DrawFadingQuad(Color color) {
    SetupFadeMaterial();
    fadeMaterial->color("_Color", color);
    DrawQuad(fadeMaterial);
}

void MiscUtilities::DrawQuad(const Shared<Material>& material) { Screen::cover(material); }

namespace {

// From 0 to 1 over some seconds; `apply` gets the progress at the end of each frame.
Routine overTime(float seconds, std::function<void(float)> apply, Callback<> finished) {
    // The end counts from before the first wait, the progress from after it. With one second from
    // 10.0 and a first frame at 10.1, half is reached at 10.55. If that frame already passes the
    // end, `apply` never runs and only `finished` does.
    const double end = GameClock::realTime() + double(seconds);
    co_await Wait::frame();
    const double start = GameClock::realTime();
    float progress = 0;
    while (GameClock::realTime() <= end) {
        co_await Wait::endOfFrame();
        apply(std::clamp(progress, 0.0f, 1.0f));
        co_await Wait::frame();
        // Avoids a division by zero when the first frame falls exactly on the end.
        progress = end > start ? float((GameClock::realTime() - start) / (end - start)) : 1;
    }
    finished();
}

}  // namespace

Routine MiscUtilities::Fade(Callback<> finishCallBack, float fadeSecond, Color fadeFromColor, Color fadeToColor) {
    const auto draw = [=](float progress) { DrawFadingQuad(Color::between(fadeFromColor, fadeToColor, progress)); };
    return overTime(fadeSecond, draw, std::move(finishCallBack));
}

Routine MiscUtilities::FadeGlobalSound(float fadeSecond, float from, float to, Callback<> finishCallBack) {
    const auto change = [=](float progress) { MasterVolume::set(from + (to - from) * progress); };
    // The last frame seldom meets the end exactly, and a volume stays as it is left.
    Callback<> finished([=] { change(1); });
    // The exact end value is set before the caller's callback, even if no step ran.
    return overTime(fadeSecond, change, finished += finishCallBack);
}

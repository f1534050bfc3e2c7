#include "engine/effect/dissolve.h"

#include "engine/base/reset.h"
#include "engine/draw/gpu.h"
#include "engine/draw/screen.h"
#include "engine/draw/target_texture.h"
#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(Dissolve)

namespace {
constexpr float kSeconds = 0.14f;
Shared<TargetTexture> before;
int64_t takenAt = 0;
float left = 0;
const ResetStep reset([] { before = nullptr, takenAt = 0; });
}  // namespace

// The screen still has the last frame's picture, with whatever was fading in it. Where nobody looks, it is never drawn.
void Dissolve::begin() {
    if (Screen::kind() != Screen::Kind::Window || !Gpu::context) return;
    if (std::exchange(takenAt, GameClock::frame()) == GameClock::frame()) return;
    if (Screen::canvas().commands().empty()) return;
    const auto picture = New<TargetTexture>(Screen::width(), Screen::height());
    picture->canvas = Screen::canvas();
    picture->draw();
    picture->canvas = {};  // a picture that holds the one before it would hold them all
    before = picture;
    left = kSeconds;
}

void Dissolve::hold() { left = kSeconds + GameClock::smoothFrameTime(); }

void Dissolve::draw() {
    if (!before) return;
    left -= GameClock::smoothFrameTime();
    if (left <= 0 || before->width() != Screen::width() || before->height() != Screen::height()) {
        before = nullptr;
        return;
    }
    Quads quads;
    quads.add({0, 0, float(Screen::width()), float(Screen::height())}, {0, 0, 1, 1}, kWhite);
    DrawList list;
    list.add(before, nullptr, quads);
    const float rest = left / kSeconds;
    Screen::canvas().draw(list, {}, rest * rest);  // what was tapped for shows at once
}

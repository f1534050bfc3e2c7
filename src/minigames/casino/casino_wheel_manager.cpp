/*
 * Puts the prizes on the fields of a wheel and turns it to where the server's result says.
 * ShowResult moves it frame by frame through Turn, which ticks at the field borders, then lands
 * it, lets it rock and shows the prize.
 */
#include "minigames/casino/casino_wheel_manager.h"

#include <algorithm>
#include <cmath>

#include "core/system_sfx.h"
#include "engine/frame/game_clock.h"
#include "engine/tween/tween_place.h"
#include "net/server_request.h"
#include "net/stuff.h"

DEFINE_COMPONENT(CasinoWheelManager)

static constexpr float kTurn = 360;
static constexpr float kRock = 5;  // degrees that it swings over its end

static void restart(const Slot<Object>& effect) {
    // Off and on, so that an effect that is still active starts anew.
    effect->active(false);
    effect->active(true);
}

void CasinoWheelManager::ReadTable(const ServerReply& reply) {
    const auto fields = reply.read<APIData::GetCasinoData_roulette>()->casinoData;
    for (int i = 0; i < std::min(fields.count(), items.count()); i++)
        items[i]->Setup(i, New<Stuff>(fields[i]->id_reward, fields[i]->amount_reward), nullptr, "");
}

void CasinoWheelManager::Turn(float degrees) {
    const float field = kTurn / float(std::max(1, items.count()));
    // Borders lie half a field from the centres: with 8 fields of 45 degrees, a step from 20 to 25
    // passes the one at 22.5.
    const auto edges = [field](float a) { return std::floor(a / field + 0.5f); };
    if (edges(angle + degrees) != edges(angle)) {
        SystemSFX::GetInstance()->Play("tick");
        pointer->angles({0, 0, -14});
        TweenRotation::Begin(*pointer, 0.12f, {});
    }
    angle += degrees;
    SpinObject->angles({0, 0, angle});
}

// Four whole turns and the server's part of one, slower and slower.
Routine CasinoWheelManager::ShowResult(Shared<CasinoResult> won) {
    restart(SFXObject);
    Speak(win);
    angle = 0;
    // A normalize of 0.25 gives 90 + 1440 = 1530 degrees, counted from angle 0 and not from where
    // the last play ended.
    float left = won->normalize * kTurn + 4 * kTurn;
    for (float t = 1;;) {
        const float seconds = GameClock::frameTime();
        t = std::max(0.f, t - seconds);
        // The speed falls from about four turns a second to one within the first second, and then
        // stays there.
        const float step = seconds * kTurn * (t + 1) * (t + 1);
        if (step >= left) break;
        Turn(step);
        left -= step;
        co_await Wait::frame();
    }
    // Exactly the rest, so the end does not depend on the frame rate.
    Turn(left);
    const Vec3 rest{0, 0, angle};
    SpinObject->angles(rest + Vec3(0, 0, kRock));
    TweenRotation& rocking = TweenRotation::Begin(*SpinObject, 0.6f, rest);
    rocking.ease = Ease::OutBack;
    ShowPrize(won->id, won->amount);
    restart(SFXHitObject);
    SystemSFX::GetInstance()->Play("reward");
    host->Cheer();
    co_await Wait::seconds(1);
}

// The prize is still spoken of.
void CasinoWheelManager::GoOn() {
    // Refresh sets the button by canPlay, so this comes first.
    canPlay = true;
    Refresh();
}

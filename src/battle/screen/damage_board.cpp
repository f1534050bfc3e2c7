/*
 * Shows a number or a miss over a unit. Setup and SetupMiss both start the cycle that shrinks the
 * board into place, lets it stand, raises and fades it, and destroys it after about a second;
 * meanwhile onFrame counts the number up.
 */
#include "battle/screen/damage_board.h"

#include <algorithm>

#include "battle/screen/in_battle_time.h"
#include "engine/frame/game_clock.h"
#include "engine/text/number.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(DamageBoard)

void DamageBoard::Setup(int v) {
    targetNum = v;
    currentNum = 0;
    Damage->text(v == 0 ? "0" : "");  // from there it counts
    Miss->object().active(false);
    startTask(cycle());
}

void DamageBoard::SetupMiss() {
    Elemental->object().active(false);
    Damage->object().active(false);
    CriticalObject->active(false);
    Miss->object().active(true);
    inBattleTime(TweenScale::Begin(Miss->object(), 0.2f, {1, 1, 1}));
    startTask(cycle());
}

void DamageBoard::onFrame() {
    if (currentNum == targetNum) return;
    // The whole number takes about a quarter of a second: for 1000 and a frame of 1/32 second the
    // step is 125 + 1. The added 1 keeps small numbers moving, and 64 bits keep the sum from
    // overflowing.
    const int64_t step = int64_t(double(GameClock::frameTime()) * targetNum * 4) + 1;
    currentNum = int(std::min<int64_t>(targetNum, currentNum + step));
    Damage->text(toText(int64_t(currentNum), "#,0"));
}

Routine DamageBoard::cycle() {
    co_await Wait::frame();
    // It lands with weight, in the size that the screen gave it.
    const Vec3 size = object().scale();
    object().scale(size * 1.4f);
    inBattleTime(TweenScale::Begin(object(), 0.12f, size));
    co_await Wait::seconds(0.75);
    inBattleTime(TweenPosition::Begin(object(), 0.25f, object().position() + Vec3(0, 250, 0)));
    inBattleTime(TweenAlpha::Begin(object(), 0.25f, 0));
    co_await Wait::seconds(0.25);
    object().destroy();
}

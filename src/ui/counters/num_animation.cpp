/*
 * Counts the label towards target frame by frame; a new target, or the first Setup after being
 * disabled, starts again from zero.
 */
#include "ui/counters/num_animation.h"

#include "engine/frame/game_clock.h"
#include "engine/text/format.h"

DEFINE_COMPONENT(NumAnimation)

void NumAnimation::Setup(int t) {
    if (!std::exchange(isShown, true) || t != target) current = 0;
    target = t;
    object().active(true);
    ForceUpdateUI();
}

void NumAnimation::ForceUpdateUI() { num->text(format("{0:#,0}", current)); }

void NumAnimation::onEnabled() {
    if (!num) num = object().get<UILabel>();
    if (!num) return object().active(false);
    if (isShown) ForceUpdateUI();  // set up before there was a label
}

void NumAnimation::onMotion() {
    if (current == target) return;
    const int64_t way = int64_t(target) - current;
    // The larger step wins: 10000 away with a gap of 5 it is 2000, and near the end the speed
    // takes over.
    const int64_t step = std::max(gap ? std::abs(way / gap) : 0, int64_t(GameClock::frameTime() * speed));
    // Lands exactly on the target instead of passing it.
    current = std::abs(way) <= step ? target : int(current + (way > 0 ? step : -step));
    ForceUpdateUI();
}

/*
 * Lets a widget trail behind FollowObj. Growth is followed at once; a loss first waits kWaits
 * seconds, then shrinks by kShrinks units a second, 20 in a frame of 0.02 s.
 */
#include "ui/counters/bar_effect.h"

#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(BarEffect)

static constexpr double kWaits = 1.03, kShrinks = 1000;  // seconds; units a second

void BarEffect::onFirstFrame() {
    Obj = object().get<UIWidget>();
    if (FollowObj) bar = FollowObj->object().getInParents<UIProgressBar>();
}

void BarEffect::onMotion() {
    if (!Obj || !bar) return;
    delay -= GameClock::frameTime();
    if (delay > 0) return;
    const int wanted = FollowObj->width();
    if (!std::exchange(isFirst, false) && Obj->width() > wanted) {
        if (!std::exchange(noDelay, true)) return void(delay = kWaits);
        Obj->width(std::max(wanted, Obj->width() - int(kShrinks * GameClock::frameTime())));
        Obj->alpha(std::min(1.f, bar->value() + 0.5f));
        return;
    }
    Obj->width(wanted);
    // Having caught up, the next loss waits again.
    noDelay = false;
}

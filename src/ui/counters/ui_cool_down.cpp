/*
 * A click, or the start, sets the timer and turns the button off; each frame counts down until it
 * falls below zero.
 */
#include "ui/counters/ui_cool_down.h"

#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(UICoolDown)

void UICoolDown::onFirstFrame() {
    if (!button) button = object().get<Button>();
    button->onClick.add(On(this, [this] { begin(); }));
    if (isCDingWhenStart) begin();
}

void UICoolDown::begin() {
    if (timer_second > 0) return;
    timer_second = coolDownSeconds;
    button->enable(false);
}

void UICoolDown::onMotion() {
    // Exactly zero still takes one more step, which turns the button on again.
    if (timer_second < 0) return;
    timer_second -= float(GameClock::frameTime());
    if (coolDownUI) coolDownUI->fillAmount(std::max(0.f, timer_second / coolDownSeconds));
    if (timer_second < 0) button->enable(true);
}

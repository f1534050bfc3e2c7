/*
 * One component counts frame time until it destroys its object, another sets its target's
 * visibility once, at creation.
 */
#include "ui/controls/auto_object.h"

#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(AutoObject)
DEFINE_COMPONENT(DelayedDestroy)
DEFINE_COMPONENT(ActionWhenDisable)
DEFINE_COMPONENT(DisplayBySymbol)

void DelayedDestroy::onFrame() {
    if (delaySeconds <= 0) return;
    timer += GameClock::frameTime();
    if (timer > delaySeconds) TriggerDestroy();
}

void DisplayBySymbol::onCreated() {
    constexpr std::string_view kSymbolOfThisBuild = "ANDROID";
    // Symbol "IOS" with displayInSymbol false compares false == false, so the target shows.
    if (!Symbol.empty()) target->active((Symbol == kSymbolOfThisBuild) == displayInSymbol);
}

/*
 * Adds up frame time and marks the hit once it exceeds HitTime, unless OnHit came earlier.
 */
#include "battle/effect_controller.h"

#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(EffectController)

void EffectController::onFrame() {
    life += GameClock::frameTime();
    if (life > HitTime) isHit = true;
}

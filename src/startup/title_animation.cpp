/*
 * Switches the character to "TA02" once more than 9 of frame time has passed, then disables
 * itself.
 */
#include "startup/title_animation.h"

#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(TitleAnimation)

void TitleAnimation::onFrame() {
    t += GameClock::frameTime();
    if (t <= 9) return;
    sa->animation("TA02");
    enabled(false);
}

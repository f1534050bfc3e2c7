/*
 * Toggles the target and restarts its tween on each appearance; without a target the button hides
 * itself.
 */
#include "lobby/open_object_button.h"

DEFINE_COMPONENT(OpenObjectButton)

void OpenObjectButton::onEnabled() {
    if (!target) return object().active(false);
    if (!tweener) tweener = target->get<Tweener>();
}

void OpenObjectButton::SwitchStatus() {
    target->active(!target->active());
    if (target->active()) tweener->restart();
}

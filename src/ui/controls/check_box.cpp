/*
 * Flips the state and passes it to tick and callback; a box without a tick hides itself.
 */
#include "ui/controls/check_box.h"

DEFINE_COMPONENT(CheckBox)

void CheckBox::SwitchStatus() {
    active = !active;
    tick->object().active(active);
    clkCB(active);
}

void CheckBox::onEnabled() {
    if (tick)
        tick->object().active(active);
    else
        object().active(false);
}

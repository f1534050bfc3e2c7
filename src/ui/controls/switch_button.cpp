/*
 * Sets a flag and then redraws from it: what belongs to the open side is shown exactly while the
 * flag is true, the close side while it is false.
 */
#include "ui/controls/switch_button.h"

DEFINE_COMPONENT(SwitchButton)
DEFINE_COMPONENT(SwitchObjectButton)

void SwitchButton::Switch() {
    active = !active;
    UpdateUI();
}

void SwitchButton::UpdateUI() {
    open->object().active(active);
    close->object().active(!active);
}

void SwitchObjectButton::show(bool isOpen) {
    active = isOpen;
    UpdateUI();
}

void SwitchObjectButton::UpdateUI() {
    open->active(active);
    close->active(!active);
    for (const Slot<Object>& o : open_list) o->active(active);
    for (const Slot<Object>& o : close_list) o->active(!active);
}

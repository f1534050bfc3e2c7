/*
 * Gives the listed toggles their common group on the first frame, then turns itself off if the
 * filled keys and toggles differ in number.
 */
#include "ui/controls/ui_toggle_key_group.h"

#include "engine/base/log.h"

DEFINE_COMPONENT(UIToggleKeyGroup)

void UIToggleKeyGroup::onFirstFrame() {
    if (group == 0) {
        logWarning("Group cannot be zero.");
        return enabled(false);
    }
    int toggles = 0, keys = 0;
    for (const Slot<UIToggle>& toggle : list)
        if (toggle) toggle->group = group, toggles++;
    for (const Text& k : key) keys += k != nullptr;
    if (keys == toggles) return;
    logWarning("Key and list size not match");
    enabled(false);
}

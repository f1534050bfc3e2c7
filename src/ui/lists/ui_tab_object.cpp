/*
 * Sends a click on a locked tab to its Locker instead of the callback, and ties the tab's hint to
 * its key.
 */
#include "ui/lists/ui_tab_object.h"

#include "engine/text/text_tools.h"
#include "ui/controls/locker.h"

DEFINE_COMPONENT(UITabObject)
DEFINE_COMPONENT(UITabObject_light)

void UITabObject::OnClk() {
    Locker* const lock = object().getInChildren<Locker>();
    lock && lock->IsLocked() ? lock->ShowIfLock() : UISortNFilterObject::OnClk();
}

void UITabObject::RefreshUI() {
    UISortNFilterObject::RefreshUI();
    // The label is cut off: quest with "Daily@Today" gives quest_daily.
    hint->key = lowerCase(displayType + "_" + key.substr(0, key.find('@')));
    hint->RefreshUI();
}

/*
 * Gives a row its uid, which is also its object's name, and scrolls its list until the row is
 * centred.
 */
#include "ui/lists/base_scroll_view_object.h"

#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table_object.h"

DEFINE_COMPONENT(BaseScrollViewObject)

void BaseScrollViewObject::takeUID(Text newUID) {
    uid = std::move(newUID);
    object().name(uid);
    if (centerObject) centerObject->enabled(false);
}

void BaseScrollViewObject::SetupUID(Text newUID) {
    takeUID(std::move(newUID));
    BaseUITableObject* const other = checkBaseUITableObject ? object().get<BaseUITableObject>() : nullptr;
    // Calls takeUID, not SetupUID, so two components that each pass their uid to the other cannot
    // recurse without end.
    if (other) other->takeUID(uid);
}

void BaseScrollViewObject::CenterOnThis() {
    if (!centerObject || !list || !list->ScrollView->shouldMove()) return;
    const Ref<UICenterOnChild> center = centerObject;
    center->enabled(true);
    center->onCenter = [center](Ref<Object>) { center->enabled(false); };
    center->centerOn(object());
}

/*
 * Stores a row's uid as its object's name too, and passes it on through takeUID, which does not
 * call back.
 */
#include "ui/lists/base_ui_table_object.h"

#include "ui/lists/base_scroll_view_object.h"

DEFINE_COMPONENT(BaseUITableObject)

void BaseUITableObject::takeUID(Text newUID) {
    uid = std::move(newUID);
    object().name(uid);
}

void BaseUITableObject::SetupUID(Text newUID) {
    takeUID(std::move(newUID));
    BaseScrollViewObject* const other = checBaseScrollViewObject ? object().get<BaseScrollViewObject>() : nullptr;
    if (other) other->takeUID(uid);
}

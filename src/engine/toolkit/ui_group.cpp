#include "engine/toolkit/ui_group.h"

#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(UIGroup)

static int greyGroups = 0;  // mostly none, and then nobody looks for one

UIGroup::~UIGroup() { greyGroups -= isGrey_; }

void UIGroup::isGrey(bool on) {
    if (on == isGrey_) return;
    isGrey_ = on;
    greyGroups += on ? 1 : -1;
    object().eachInChildren<UIWidget>([](UIWidget& w) { w.markChanged(); });
}

bool UIGroup::isInGrey(const UIWidget& widget) {
    if (greyGroups == 0) return false;
    for (const Object* o = &widget.object(); o; o = o->parent())
        if (const UIGroup* const group = o->get<UIGroup>(); group && group->isGrey_) return true;
    return false;
}

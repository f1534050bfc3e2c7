#pragma once
#include "net/knight_position.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view_object.h"

// A rank that members of a guild may get.
class UIKnightPosition : public BaseScrollViewObject {
    COMPONENT(UIKnightPosition, BaseScrollViewObject)
public:
    SLOT(UILabel, positionLabel);
    SLOT(UIButton, btn);
    SLOTS(Object, activeGO);  // shown when it cannot be chosen
    OPERATION(SelectThis)

    void Setup(KnightPosition p, bool clickPermission, Callback<KnightPosition> onClick);
    void SelectThis() { cb(position); }

private:
    KnightPosition position = KnightPosition::Undefined;
    Callback<KnightPosition> cb;
};

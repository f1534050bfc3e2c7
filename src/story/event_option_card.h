#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/lists/base_scroll_view_object.h"

// An answer that the player may give.
class EventOptionCard : public BaseScrollViewObject {
    COMPONENT(EventOptionCard, BaseScrollViewObject)
public:
    SLOT(UILabel, msgLabel);
    SLOT(Object, lockObj);
    SLOT(UILabel, reason);  // why it is locked
    OPERATION(Choose)

    void Setup(int newIndex, const Text& msg, bool isLocked, const Text& why);
    void Choose();

private:
    int index = -1;
};

#pragma once
#include "engine/scene/component.h"

class UIWidget;

// Shows all widgets of its object, and below it, without their colours: not now.
class UIGroup : public Component {
    COMPONENT(UIGroup, Component)
public:
    ~UIGroup() override;

    bool isGrey() const { return isGrey_; }
    void isGrey(bool on);
    ACCESSORS_AS(bool, grey, isGrey, isGrey)

    static bool isInGrey(const UIWidget& widget);

private:
    bool isGrey_ = false;
};

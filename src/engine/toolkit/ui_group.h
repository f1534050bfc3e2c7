#pragma once
#include "engine/base/shared.h"
#include "engine/scene/component.h"

class Material;
class UIWidget;

// Shows all widgets of its object, and below it, without their colours: not now.
class UIGroup : public Component {
    COMPONENT(UIGroup, Component)
public:
    bool isGrey() const { return isGrey_; }
    void isGrey(bool on);
    ACCESSORS_AS(bool, grey, isGrey, isGrey)

    static bool isInGrey(const UIWidget& widget);
    static const Shared<Material>& grey();

protected:
    void onDestroyed() override { isGrey(false); }

private:
    bool isGrey_ = false;
};

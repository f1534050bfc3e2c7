#pragma once
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_root.h"

// Beside a root whose layout was made upright: takes the height that fits the shape of the device's screen.
class UIRootMobile : public Component {
    COMPONENT(UIRootMobile, Component)
public:
    FIELD(float, width) = 640;
    FIELD(float, height) = 1136;
    FIELD(bool, fixedTo16_9) = false;  // whatever the screen is like
    FIELD(bool, fixedTo16_10) = false;

    float ActualWidth() const { return width / height * ActualHeight(); }
    float ActualHeight() const { return float(componentOf<UIRoot>(object()).manualHeight); }

protected:
    void onCreated() override { ApplyChange(); }

private:
    void ApplyChange();
};

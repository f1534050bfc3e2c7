#pragma once
#include "engine/toolkit/ui_widget.h"

// Makes what stands in its middle smaller where the screen is too low for it.
class UIShrink : public UIWidget {
    COMPONENT(UIShrink, UIWidget)
public:
    FIELD(float, margin) = 46;  // above and below

protected:
    bool arranges() const override { return true; }
    void arrange() override;
};

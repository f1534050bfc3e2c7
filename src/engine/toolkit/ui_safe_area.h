#pragma once
#include "engine/toolkit/ui_widget.h"

// What nothing of the device hides: the whole screen without a margin for its notch. Scenes lie around it, bars and
// buttons inside.
class UISafeArea : public UIWidget {
    COMPONENT(UISafeArea, UIWidget)
protected:
    void onEnabled() override { arrange(); }
    bool arranges() const override { return true; }
    void arrange() override;
};

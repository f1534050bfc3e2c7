#pragma once
#include "engine/toolkit/ui_center_on_child.h"

// Brings the nearest child to a fixed point of the screen.
class UIFocusOnChild : public UICenterOnChild {
    COMPONENT(UIFocusOnChild, UICenterOnChild)
public:
    FIELD(Vec3, panelCenter);  // in the world

protected:
    Vec2 focus(const UIScrollView& view) const override;
    void onFirstFrame() override { recenter(); }
};

// Brings the nearest child to the middle as far as the content reaches.
class UICenterOnChildLite : public UICenterOnChild {
    COMPONENT(UICenterOnChildLite, UICenterOnChild)
protected:
    Vec2 reachable(const UIScrollView& view, Vec2 place) const override;
};

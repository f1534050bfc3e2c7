#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_scroll_view.h"

// Lets drags on its object scroll the nearest view around it that can move the way the finger goes. Buttons and toggles
// have it by themselves.
class UIDragScroll : public Component, public TouchEvents {
    COMPONENT(UIDragScroll, Component)
public:
    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override;

protected:
    void onDisabled() override { onPressed(false); }

private:
    void chooseView(Vec2 way);
    Ref<UIScrollView> pressed_;
    bool isChosen_ = false;
};

#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_scroll_view.h"

// Lets drags on its object scroll the nearest view around it that can move the way the finger goes. Buttons and toggles
// have it by themselves. Of several fingers the last one scrolls.
class UIDragScroll : public Component, public TouchEvents {
    COMPONENT(UIDragScroll, Component)
public:
    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override;
    bool wantsDrag() const override;

protected:
    void onDisabled() override { letGo(); }

private:
    void hold(const Ref<UIScrollView>& view);
    void letGo();
    void chooseView(Vec2 way);
    Ref<UIScrollView> view_;  // while it is held
    int finger_ = 0;
    bool isChosen_ = false;
};

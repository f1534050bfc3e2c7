#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_scroll_view.h"

// Lets drags on its object scroll the view around it, if there is one.
class UIDragScroll : public Component, public TouchEvents {
    COMPONENT(UIDragScroll, Component)
public:
    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override;

protected:
    void onDisabled() override { onPressed(false); }

private:
    Ref<UIScrollView> pressed_;
};

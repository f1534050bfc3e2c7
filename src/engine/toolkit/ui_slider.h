#pragma once
#include "engine/input/touch_events.h"
#include "engine/toolkit/ui_progress_bar.h"

// A bar that the player sets. Its thumb, if it has one, is anchored to the right edge of the foreground.
class UISlider : public UIProgressBar, public TouchEvents {
    COMPONENT(UISlider, UIProgressBar)
public:
    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override;

private:
    void follow(Vec2 world);
};

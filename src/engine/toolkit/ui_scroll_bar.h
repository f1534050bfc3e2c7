#pragma once
#include "engine/input/touch_events.h"
#include "engine/toolkit/ui_progress_bar.h"

// Shows how far a view is scrolled, and scrolls it. The foreground is as long as the part that is in view; a bar
// without anything to scroll hides.
class UIScrollBar : public UIProgressBar, public TouchEvents {
    COMPONENT(UIScrollBar, UIProgressBar)
public:
    enum class Direction { Horizontal, Vertical };  // from left to right, from top to bottom
    FIELD(Direction, direction) = Direction::Vertical;

    void show(float value, float visiblePart);

    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override;

protected:
    void showValue() override;

private:
    void follow(Vec2 world);
    float visiblePart_ = 1;
    Vec2 grip_;  // from the thumb's middle to the finger that holds it
};

#pragma once
#include "engine/input/touch_events.h"
#include "engine/scene/slot.h"
#include "engine/template/checked_in_page.h"

// Tells a receiver that its object was held down, by the names of operations there. A click still comes after a short
// press, but not after a long one.
class LongPressDetector : public Component, public TouchEvents, public CheckedInPage {
    COMPONENT(LongPressDetector, Component)
public:
    static constexpr float LONG_PRESS_TIME = 0.35f;
    static constexpr float CANCEL_PRESS_DISTANCE = 100;  // sideways and up or down together
    static bool GlobalEnabled;

    SLOT(Object, eventReceiver);  // none: its own object
    FIELD(Text, longPressFunctionName) = "OnLongPress";
    FIELD(Text, longReleaseFunctionName);
    FIELD(Text, clickFunctionName);
    FIELD(bool, noDelay) = false;
    FIELD(bool, playSFX_OnClick) = false;
    FIELD(bool, playSFX_OnLongPress) = false;

    void SetClickFuncName(std::string_view name) { clickFunctionName = name; }
    std::string mistakeInPage() const override;

protected:
    void onPressed(bool isDown) override;
    void onDragged(Vec2 movement) override;
    bool wantsDrag() const override;
    void onClicked() override;
    void onDisabled() override;

private:
    void hold();
    bool isScrolled() const;
    void release();
    void tell(const Text& operation) const;

    int finger = 0;  // that holds it
    bool isPressed = false, isDrag = false, triggered = false;
};

// Tells a receiver of swipes to the left and to the right.
class SwipeDetector : public Component, public TouchEvents, public CheckedInPage {
    COMPONENT(SwipeDetector, Component)
public:
    SLOT(Object, eventReceiver);  // none: its own object
    FIELD(Text, slideLeftFunctionName) = "OnSlideLeft";
    FIELD(Text, slideRightFunctionName) = "OnSlideRight";
    FIELD(float, minSwipeDist) = 50;

    std::string mistakeInPage() const override;

protected:
    void onPressed(bool isDown) override;
};

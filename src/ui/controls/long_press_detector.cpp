/*
 * Turns touches into long presses, releases, clicks and swipes, and sends them to a receiver by
 * operation name. A press takes one finger, withdraws its click and calls hold at once or after
 * the delay. A drag in the meantime stops hold from firing, and release gives the click back only
 * if there was neither a hold nor a drag. A swipe is judged only when the finger lifts.
 */
#include "ui/controls/long_press_detector.h"

#include <algorithm>
#include <cmath>

#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/input/touches.h"
#include "engine/scene/handlers.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(LongPressDetector)
DEFINE_COMPONENT(SwipeDetector)

bool LongPressDetector::GlobalEnabled = true;
// The switch is static and would otherwise carry its value over a reset.
static const ResetStep reset([] { LongPressDetector::GlobalEnabled = true; });

// A gesture that nobody hears of is lost, and the click with it.
static std::string unheard(const Object& receiver, std::initializer_list<Text> operations) {
    // Empty names are passed over. The first name that no component of the receiver offers as an
    // operation yields the message; an empty result means no mistake.
    for (const Text& operation : operations) {
        const auto isThere = [&](const auto& c) {
            const Field* const field = c->type().record().find(operation);
            return field && field->type->kind == Kind::Operation;
        };
        if (!operation.empty() && std::ranges::none_of(receiver.components(), isThere))
            return "\"" + receiver.name() + "\" has no operation \"" + operation + "\" for a gesture";
    }
    return "";
}

std::string LongPressDetector::mistakeInPage() const {
    return unheard(eventReceiver ? *eventReceiver : object(),
                   {longPressFunctionName, longReleaseFunctionName, clickFunctionName});
}

std::string SwipeDetector::mistakeInPage() const {
    return unheard(eventReceiver ? *eventReceiver : object(), {slideLeftFunctionName, slideRightFunctionName});
}

void LongPressDetector::tell(const Text& operation) const {
    if (!operation.empty()) sendMessage(eventReceiver ? *eventReceiver : object(), operation);
}

void LongPressDetector::onPressed(bool isDown) {
    Touch& touch = *Touch::current();
    // Only the finger that began the press can end it.
    if (!isDown) return touch.finger == finger ? release() : void();
    if (!GlobalEnabled || touch.isDrag || isPressed) return;  // another finger may only tap
    isPressed = true, finger = touch.finger;
    isDrag = triggered = false;
    // Withdrawn now and granted again in release, so that a long press or a drag does not end as a
    // click too.
    touch.mayClick = false;
    if (noDelay) return hold();
    callLater("press", LONG_PRESS_TIME, [this] {
        Touches::watch();  // what another finger holds may have opened a page just now
        // The object may have been disabled by that, which clears isPressed.
        if (isPressed) hold();
    });
}

void LongPressDetector::onDragged(Vec2) {
    // Once it is a drag it stays one, even if the finger comes back.
    if (Touch::current()->finger == finger) isDrag |= wantsDrag();
}

bool LongPressDetector::wantsDrag() const {
    const Vec2 way = Touch::current()->totalDrag;
    // Both ways are added up: 60 across and 50 down make 110 and cancel, 60 and 40 make exactly
    // 100 and do not.
    return std::fabs(way.x) + std::fabs(way.y) > CANCEL_PRESS_DISTANCE;
}

// Slowly too, a finger that scrolls the list holds nothing in it.
bool LongPressDetector::isScrolled() const {
    for (const Object* o = &object(); o; o = o->parent())
        if (const UIScrollView* const view = o->get<UIScrollView>(); view && view->isDragged()) return true;
    return false;
}

void LongPressDetector::hold() {
    // Leaving here keeps triggered false, so release may still grant the click if the finger has
    // not dragged.
    if (isDrag || isScrolled() || longPressFunctionName.empty() || TutorialSystem::InTutorial()) return;
    triggered = true;
    if (playSFX_OnLongPress) SystemSFX::GetInstance()->Play("tip");
    tell(longPressFunctionName);
}

void LongPressDetector::release() {
    // After onDisabled has cleared the flag, lifting the finger sends no release and grants no
    // click.
    if (!std::exchange(isPressed, false)) return;
    cancelCall("press");
    if (triggered)
        tell(longReleaseFunctionName);
    else if (!isDrag)
        Touch::current()->mayClick = true;
}

void LongPressDetector::onClicked() {
    if (clickFunctionName.empty()) return;
    logInfo("Check In OnClick");
    if (playSFX_OnClick) SystemSFX::GetInstance()->Play("tip");
    tell(clickFunctionName);
}

// What is gone from the screen is not held any more.
void LongPressDetector::onDisabled() {
    cancelCall("press");
    isPressed = false;
}

void SwipeDetector::onPressed(bool isDown) {
    const Touch* const touch = Touch::current();
    // Only the sideways part counts: with the default of 50, a drag of 50 is a swipe and one of 49
    // is not.
    if (isDown || !touch->isDrag || std::fabs(touch->totalDrag.x) < minSwipeDist) return;
    sendMessage(eventReceiver ? *eventReceiver : object(),
                touch->totalDrag.x < 0 ? slideLeftFunctionName : slideRightFunctionName);
}

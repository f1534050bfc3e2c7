/*
 * Runs a long label through its panel in a loop driven by phase and counter. Init puts the label
 * at its origin and starts the wait; onMotion counts it down, scroll runs to the end, MoveCB waits
 * there and sets up a copy, and handOver slides both on until MoveCBNext starts again. While the
 * phase is Moving, the tween's callback and not the counter takes it further.
 */
#include "ui/movers/label_marquee.h"

#include "engine/frame/game_clock.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(LabelMarquee)

void LabelMarquee::Init() {
    if (!label || !rootPanel) return;
    cacheText = label->text();
    TweenPosition::Begin(label->object(), 0, originLocalPos);
    if (waitTime <= 0) waitTime = 5;
    if (moveSpeed <= 0) moveSpeed = 100;
    if (backSpeed <= 0) backSpeed = 500;
    removeCopy();
    phase = Phase::Waiting;
    counter = waitTime;
}

float LabelMarquee::GetLabelSize() const { return float(dir <= direction::down ? label->height() : label->width()); }
float LabelMarquee::GetPanelSize() const {
    return dir <= direction::down ? rootPanel->clipSize().y : rootPanel->clipSize().x;
}

Vec3 LabelMarquee::way(float distance) const {
    // In the order of direction, whose values index it.
    constexpr Vec3 kWays[] = {{0, 1, 0}, {0, -1, 0}, {-1, 0, 0}, {1, 0, 0}};
    return kWays[int(dir)] * distance;
}

void LabelMarquee::move(Object& object, Vec3 to, float speed, void (LabelMarquee::*then)()) {
    // Speed stays the same at any length: 300 units at 100 a second take 3 seconds.
    const float seconds = (to - object.position()).length() / speed;
    TweenPosition& run = TweenPosition::Begin(object, seconds, to);
    run.ignoresTimeScale = false;
    if (then) run.whenDone(On(this, [this, then] { (this->*then)(); }));
}

void LabelMarquee::onMotion() {
    if (!label || !rootPanel) return;
    if (label->text() != cacheText) Init();
    // The counter stands still while Moving, as the test stops before it.
    if (phase == Phase::Moving || (counter -= GameClock::frameTime()) > 0) return;
    if (phase == Phase::Waiting)
        scroll();
    else
        handOver();
}

void LabelMarquee::scroll() {
    const float tooLong = GetLabelSize() - GetPanelSize();
    // The phase stays Waiting, so a label that fits is measured again on the next frame.
    if (tooLong <= 0) return;
    phase = Phase::Moving;
    move(label->object(), originLocalPos + way(tooLong) + localPosOffset, moveSpeed, &LabelMarquee::MoveCB);
}

void LabelMarquee::MoveCB() {
    phase = Phase::AtEnd;
    counter = waitTime;
    if (jumpBack) return;
    newLabel = Ref<Object>(label->object().copy(rootPanel->object()));
    newLabel->name("NewLabel");
    // The copied marquee would otherwise start a run of its own.
    if (LabelMarquee* const own = newLabel->get<LabelMarquee>()) own->enabled(false);
    // One panel length behind the origin, on the side where the text comes in.
    newLabel->position(originLocalPos - way(GetPanelSize()));
}

void LabelMarquee::handOver() {
    if (!newLabel) return MoveCBNext();
    phase = Phase::Moving;
    const Vec3 on = label->object().position() + way(GetPanelSize()) + localPosOffset;
    move(*newLabel, originLocalPos, backSpeed, nullptr);
    move(label->object(), on, backSpeed, &LabelMarquee::MoveCBNext);
}

void LabelMarquee::MoveCBNext() {
    removeCopy();
    // A copy was sent to this same place, so the label takes over from it.
    TweenPosition::Begin(label->object(), 0, originLocalPos);
    phase = Phase::Waiting;
    counter = waitTime;
}

void LabelMarquee::removeCopy() {
    if (newLabel) newLabel->destroy();
    newLabel = nullptr;
}

/*
 * Places a thumb along a track from a value and the visible part, and turns a finger's place back
 * into a value. Setting the value runs onChange, through which a view can follow the bar.
 */
#include "engine/toolkit/ui_scroll_bar.h"

#include <algorithm>

#include "engine/input/touch.h"

DEFINE_COMPONENT(UIScrollBar)

static constexpr float kShortest = 60;  // a thumb still gets hold of it

void UIScrollBar::show(float newValue, float visiblePart) {
    visiblePart_ = visiblePart;
    value(newValue);
    // value() does nothing for an equal value, but the visible part may have changed alone.
    showValue();
    object().active(visiblePart < 1);
}

void UIScrollBar::showValue() {
    const UIWidget* const track = object().get<UIWidget>();
    if (!track || !foreground) return;
    const Rect area = track->area();
    const bool isVertical = direction == Direction::Vertical;
    const float way = isVertical ? area.height : area.width;
    // On a track of 300 with a tenth visible, 30 is raised to 60; value 0.5 then starts the thumb
    // at 240 * 0.5 = 120. A track shorter than 60 is filled, which also keeps the clamp's limits
    // in order.
    const float length = std::clamp(way * visiblePart_, std::min(kShortest, way), way);
    const float start = (way - length) * value();
    if (isVertical)
        foreground->height(int(length));
    else
        foreground->width(int(length));
    const Vec2 middle = isVertical ? Vec2{area.center().x, area.top() - start - length / 2}
                                   : Vec2{area.x + start + length / 2, area.center().y};
    foreground->object().position(middle);
}

void UIScrollBar::onPressed(bool isDown) {
    Touch* const touch = Touch::current();
    if (!isDown || !touch) return;
    touch->isDrag = true;
    // Beside the thumb, its middle comes to the finger.
    const UIWidget* const thumb = foreground.get();
    const Vec2 at = thumb ? thumb->object().worldMatrix().flat().inverse().point(touch->worldPosition) : Vec2();
    // Holding the thumb off its middle keeps that distance, so that it does not jump when pressed.
    grip_ = thumb && thumb->area().contains(at) ? at - thumb->area().center() : Vec2();
    follow(touch->worldPosition);
}

void UIScrollBar::onDragged(Vec2) { follow(Touch::current()->worldPosition); }

void UIScrollBar::follow(Vec2 world) {
    const UIWidget* const track = object().get<UIWidget>();
    if (!track || !foreground) return;
    const Vec2 at = object().worldMatrix().flat().inverse().point(world) - grip_;
    const Rect area = track->area(), thumb = foreground->area();
    // This inverts showValue(). Where the thumb fills the track the divisor is 0; value() turns
    // NaN into 0 and clamps infinity.
    if (direction == Direction::Vertical)
        value((area.top() - at.y - thumb.height / 2) / (area.height - thumb.height));
    else
        value((at.x - area.x - thumb.width / 2) / (area.width - thumb.width));
}

/*
 * Sets the bar's value from where the touch is, on press and during drags; a press first marks the
 * touch as a drag.
 */
#include "engine/toolkit/ui_slider.h"

#include "engine/input/touch.h"

DEFINE_COMPONENT(UISlider)

void UISlider::onPressed(bool isDown) {
    Touch* const touch = Touch::current();
    if (!isDown || !touch) return;
    touch->isDrag = true;
    follow(touch->worldPosition);
}

void UISlider::onDragged(Vec2) { follow(Touch::current()->worldPosition); }

void UISlider::follow(Vec2 world) {
    const UIWidget* const bar = object().get<UIWidget>();
    if (!bar) return;
    const Rect area = bar->area();
    // In the object's own space the left edge gives 0 and the right edge 1.
    value((object().worldMatrix().flat().inverse().point(world).x - area.x) / area.width);
}

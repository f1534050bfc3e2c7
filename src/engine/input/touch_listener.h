/*
 * Lets code outside an object react to its touches without a component class of its own, by
 * turning each overridden event into a callback. Key and text events are not passed on.
 */
#pragma once
#include "engine/base/callback.h"
#include "engine/input/touch_events.h"
#include "engine/scene/object.h"

// Hands the events of its object to whoever sets a handler: object.getOrAdd<TouchListener>().onClick = On(this, ...);
class TouchListener : public Component, public TouchEvents {
    COMPONENT(TouchListener, Component)
public:
    Callback<bool> onPress, onSelect, onHover;
    Callback<> onClick, onDoubleClick;
    Callback<Vec2> onDrag;
    Callback<Object&> onDragOver, onDragOut, onDrop;

    void onPressed(bool isDown) override { onPress(isDown); }
    void onClicked() override { onClick(); }
    void onDoubleClicked() override { onDoubleClick(); }
    void onDragged(Vec2 movement) override { onDrag(movement); }
    // Without a drag handler a finger may stray on the object and still click, unless another
    // component there wants the drag.
    bool wantsDrag() const override { return bool(onDrag); }
    void onDraggedOver(Object& dragged) override { onDragOver(dragged); }
    void onDraggedOut(Object& dragged) override { onDragOut(dragged); }
    void onDropped(Object& dragged) override { onDrop(dragged); }
    void onHovered(bool isOver) override { onHover(isOver); }
    void onSelected(bool isSelected) override { onSelect(isSelected); }
};

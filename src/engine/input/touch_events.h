#pragma once
#include <functional>
#include <string_view>

#include "engine/base/ref.h"
#include "engine/base/vector.h"

class Object;
enum class Key;

// What fingers, mouse and keys do to an object reaches all of its components that derive from this and are enabled.
// The object needs a TouchArea. Touch::current() knows more about the running event.
//
//   class Lamp : public Component, public TouchEvents {
//       void onClicked() override { isLit = !isLit; }
class TouchEvents {
public:
    virtual void onPressed(bool isDown) {}
    virtual void onClicked() {}
    virtual void onDoubleClicked() {}         // after the second onClicked
    virtual void onDragged(Vec2 movement) {}  // in units of the interface
    // Where nobody on the object wants the running drag, a finger may stray on it and still click.
    virtual bool wantsDrag() const { return true; }
    virtual void onDraggedOver(Object& dragged) {}
    virtual void onDraggedOut(Object& dragged) {}
    virtual void onDropped(Object& dragged) {}
    virtual void onHovered(bool isOver) {}

    // The object that was pressed last is selected; keys and texts go there.
    virtual void onSelected(bool isSelected) {}
    virtual void onKeyPressed(Key key) {}
    virtual void onTyped(std::string_view text) {}
    virtual void onComposing(std::string_view text) {}  // not final yet: replaces what was composed before

    // A name besides the object's by which tests and scripts find the control.
    virtual std::string_view controlId() const { return {}; }

    static void tell(const Ref<Object>& object, const std::function<void(TouchEvents&)>& what);
    static bool anyWantsDrag(const Ref<Object>& object);

protected:
    ~TouchEvents() = default;
};

#pragma once
#include "engine/records/value_types.h"
#include "engine/scene/object.h"

class Camera;
class Drawable;

// Makes an object touchable. A touch goes to the area that is drawn on top, and to no other; an area without
// anything to do is a blocker.
class TouchArea : public Component {
    COMPONENT(TouchArea, Component)
public:
    // In the object's own space. Without a size it covers the object's widget, or the window of its panel.
    FIELD(Vec2, center);
    FIELD(Vec2, size);
    FIELD(float, margin) = 0;  // added on every side, for things smaller than a thumb

    int appearance() const { return appearance_; }  // counts how often it was shown

    Rect area() const;
    bool contains(Vec2 world) const;

    static const std::vector<TouchArea*>& all();  // that are on

    struct Hit {
        Ref<Object> object;
        Ref<Camera> camera;  // the one that shows it, or else the front one
    };
    // What a finger at this pixel of the screen touches.
    static Hit topmost(Vec2 pixel);
    // Whether a finger at this pixel touches something in front of all that the object's panel shows.
    static bool isCovered(const Object& object, Vec2 pixel);
    // Whether something in front of it takes every touch on the screen.
    static bool isOutOfReach(const Drawable& drawable);

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    int appearance_ = 0;
    int depth() const;
    bool isOver(const TouchArea& other) const;
    Drawable* drawable() const;
};

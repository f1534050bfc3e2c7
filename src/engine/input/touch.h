#pragma once
#include "engine/base/vector.h"
#include "engine/scene/object.h"

class Camera;

// A finger, or the mouse with its button down, on its way over the screen.
struct Touch {
    static constexpr float kClickDistance = 20;  // more is a drag, if somebody wants it or the finger leaves the object

    int finger = 0;
    Vec2 position;         // in pixels from the screen's lower left corner
    Vec2 movement;         // in pixels, within this frame
    bool beganNow = true;  // within this frame
    bool ended = false;    // is forgotten with the next frame

    Ref<Camera> camera;             // that shows what was pressed
    Vec2 worldPosition, totalDrag;  // in units of the interface

    Ref<Object> pressed;  // what it went down on; drags go there too
    int appearance = 0;   // of that: hidden and shown again, it may stand for something else
    Ref<Object> over;     // what lies under it now
    // Whoever takes the press over may forbid the click, and allow it again until the release.
    bool mayClick = true;
    // To be set inside the press by whoever wants every movement, however small; no click follows.
    bool isDrag = false;

    // The one whose event is running, or else the latest one that is down; nullptr when there is none.
    static Touch* current();
};

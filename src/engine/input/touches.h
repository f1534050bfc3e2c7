#pragma once
#include <list>

#include "engine/input/touch.h"

// Turns the ways of the fingers into events of the objects under them.
class Touches {
public:
    static constexpr int kMouse = -1;  // its number among the fingers

    static const std::list<Touch>& all();
    static Ref<Object> selected();
    static void select(const Ref<Object>& object);

    static void beginFrame();
    // Ends touches of what something else has come over, or what was hidden since. To be called often: what comes may
    // be gone before the finger lifts.
    static void watch();
    static void down(int finger, Vec2 pixel);
    static void move(int finger, Vec2 pixel);
    static void up(int finger, Vec2 pixel);
    static void cancel(int finger);  // ends without a click
    static void hover(Vec2 pixel);   // the mouse, with no button down
};

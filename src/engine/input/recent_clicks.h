#pragma once
#include "engine/input/touch.h"

// On arrows and switches that one taps again and again: every tap counts, whatever has lain over them for a moment.
class EveryTap : public Component {
    COMPONENT(EveryTap, Component)
};

// Two quick taps are meant for the same thing. Where something else has come to lie since the first one, be it a page,
// a question or only the loading overlay, the second one means nothing.
class RecentClicks {
public:
    static void add(const Touch& click);
    // To be called often: what comes may be gone before the next tap.
    static void watch();
    static bool forbid(Vec2 pixel);
    // Whether a tap on the object may be forbidden by the time it arrives.
    static bool mayForbid(Vec2 pixel, const Object& object);
};

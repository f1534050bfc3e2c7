#pragma once
#include "engine/input/touch.h"

// On arrows and switches that one taps again and again: every tap counts, whatever has lain over them for a moment.
class EveryTap : public Component {
    COMPONENT(EveryTap, Component)
};

// Taps or presses of a key that follow each other so quickly that all are meant for what the first one found. Whoever
// goes on for long is heard again.
class QuickTaps {
public:
    explicit QuickTaps(double first) : first_(first), last_(first) {}
    void goOn(double now) { last_ = now; }
    bool areOver(double now) const { return now - last_ > kSeconds || now - first_ > kMostSeconds; }

private:
    static constexpr double kSeconds = 0.35, kMostSeconds = 0.8;  // between two of them, and of all
    double first_, last_;
};

// Where something else has come to lie since the first of several quick taps, be it a page, a question or only the
// loading overlay, the others mean nothing.
class RecentClicks {
public:
    static void add(const Touch& click);
    // To be called often: what comes may be gone before the next tap.
    static void watch();
    static bool forbid(Vec2 pixel);
    // Whether a tap on the object may be forbidden by the time it arrives.
    static bool mayForbid(Vec2 pixel, const Object& object);
};

#pragma once
#include "engine/tween/tweener.h"

// Turns its object like a hand of a clock: angles count clockwise.
class TweenClock : public Tweener {
    COMPONENT(TweenClock, Tweener)
public:
    FIELD(float, from) = 0;
    FIELD(float, to) = 0;

    static TweenClock& Begin(Object& go, float duration, float angle) { return run<TweenClock>(go, duration, angle); }
    float value() const { return object().angles().z; }

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

// The same about the upright axis.
class TweenClockY : public Tweener {
    COMPONENT(TweenClockY, Tweener)
public:
    FIELD(float, from) = 0;
    FIELD(float, to) = 0;

    static TweenClockY& Begin(Object& go, float duration, float angle) { return run<TweenClockY>(go, duration, angle); }
    float value() const { return object().angles().y; }

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

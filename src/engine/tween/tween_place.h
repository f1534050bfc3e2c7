#pragma once
#include "engine/records/value_types.h"
#include "engine/tween/tweener.h"

// Moves its object.
class TweenPosition : public Tweener {
    COMPONENT(TweenPosition, Tweener)
public:
    FIELD(Vec3, from);
    FIELD(Vec3, to);
    FIELD(bool, inWorld) = false;

    static TweenPosition& Begin(Object& go, float duration, Vec3 to, bool inWorld = false);
    Vec3 value() const;
    void value(Vec3 position);

protected:
    void OnUpdate(float factor, bool isFinished) override { value(from * (1 - factor) + to * factor); }
};

// Moves an anchored widget, or one in a row or column, from or to the place that it belongs to: how pages enter.
class TweenShift : public Tweener {
    COMPONENT(TweenShift, Tweener)
public:
    FIELD(Vec2, from);
    FIELD(Vec2, to);

    static TweenShift& Begin(Object& go, float duration, Vec2 to) { return run<TweenShift>(go, duration, to); }
    Vec2 value() const;

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

class TweenScale : public Tweener {
    COMPONENT(TweenScale, Tweener)
public:
    FIELD(Vec3, from) { 1, 1, 1 };
    FIELD(Vec3, to) { 1, 1, 1 };

    static TweenScale& Begin(Object& go, float duration, Vec3 to) { return run<TweenScale>(go, duration, to); }
    Vec3 value() const { return object().scale(); }

protected:
    void OnUpdate(float factor, bool isFinished) override { object().scale(from * (1 - factor) + to * factor); }
};

// Turns its object; the angles may go round several times.
class TweenRotation : public Tweener {
    COMPONENT(TweenRotation, Tweener)
public:
    FIELD(Vec3, from);
    FIELD(Vec3, to);

    static TweenRotation& Begin(Object& go, float duration, Vec3 to);  // the shorter way
    Vec3 value() const { return object().angles(); }

protected:
    void OnUpdate(float factor, bool isFinished) override { object().angles(from * (1 - factor) + to * factor); }
};

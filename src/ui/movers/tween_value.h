/*
 * Declares tweeners that compute a value over time and report it, instead of changing their
 * object. TweenValue holds the ends, the current value and the callback; small subclasses fix the
 * type and add Begin. A user starts one with Begin and takes values from the callback, the message
 * or CurrentValue. The template's OnUpdate is defined in a source file, so a new value type has to
 * be added there.
 */
#pragma once
#include "engine/records/value_types.h"
#include "engine/tween/tweener.h"

// Runs a value from one to another and tells whoever listens; it touches nothing itself. The event receiver gets the
// message OnValueChangedFunName with the tweener.
template <class T>
class TweenValue : public Tweener {
    RECORD(TweenValue, Tweener)
public:
    FIELD(T, from) {};
    FIELD(T, to) {};
    FIELD(Text, OnValueChangedFunName);
    // Gets the blended value on updates, before the message goes out.
    Callback<T> OnValueChanged;

    const T& CurrentValue() const { return mCurrentValue; }
    // Holds T{} until the first update, whatever `from` is.
    const T& value() const { return mCurrentValue; }

protected:
    void OnUpdate(float factor, bool isFinished) override;

private:
    T mCurrentValue{};
};

class TweenFloatValue : public TweenValue<float> {
    COMPONENT(TweenFloatValue, TweenValue<float>)
public:
    static TweenFloatValue& Begin(Object& go, float duration, float newValue) {
        return run<TweenFloatValue>(go, duration, newValue);
    }
    // Lets the caller choose the start as well as the end.
    static TweenFloatValue& Begin(Object& go, float duration, float beginValue, float newValue);
};

class TweenColorValue : public TweenValue<Color> {
    COMPONENT(TweenColorValue, TweenValue<Color>)
public:
    static TweenColorValue& Begin(Object& go, float duration, Color newValue) {
        return run<TweenColorValue>(go, duration, newValue);
    }
};

class TweenVector2 : public TweenValue<Vec2> {
    COMPONENT(TweenVector2, TweenValue<Vec2>)
public:
    static TweenVector2& Begin(Object& go, float duration, Vec2 newValue) {
        return run<TweenVector2>(go, duration, newValue);
    }
};

class TweenVector3 : public TweenValue<Vec3> {
    COMPONENT(TweenVector3, TweenValue<Vec3>)
public:
    static TweenVector3& Begin(Object& go, float duration, Vec3 newValue) {
        return run<TweenVector3>(go, duration, newValue);
    }
};

class TweenVector4 : public TweenValue<Vec4> {
    COMPONENT(TweenVector4, TweenValue<Vec4>)
public:
    static TweenVector4& Begin(Object& go, float duration, Vec4 newValue) {
        return run<TweenVector4>(go, duration, newValue);
    }
};

// Only takes its time and runs its handlers.
class TweenNull : public Tweener {
    COMPONENT(TweenNull, Tweener)
public:
    // There are no ends to fill in, so start is enough.
    static TweenNull& Begin(Object& go, float duration) { return start<TweenNull>(go, duration); }
};

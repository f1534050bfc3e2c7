/*
 * Holds the template's update and registers its five value types and the components. An update
 * blends, stores the result and then tells the callback and the receiver, in that order.
 */
#include "ui/movers/tween_value.h"

template <>
DEFINE_RECORD(TweenValue<float>);
template <>
DEFINE_RECORD(TweenValue<Color>);
template <>
DEFINE_RECORD(TweenValue<Vec2>);
template <>
DEFINE_RECORD(TweenValue<Vec3>);
template <>
DEFINE_RECORD(TweenValue<Vec4>);

DEFINE_COMPONENT(TweenFloatValue)
DEFINE_COMPONENT(TweenColorValue)
DEFINE_COMPONENT(TweenVector2)
DEFINE_COMPONENT(TweenVector3)
DEFINE_COMPONENT(TweenVector4)
DEFINE_COMPONENT(TweenNull)

TweenFloatValue& TweenFloatValue::Begin(Object& go, float duration, float beginValue, float newValue) {
    TweenFloatValue& t = start<TweenFloatValue>(go, duration);
    t.from = beginValue;
    t.to = newValue;
    t.finishIfInstant();
    return t;
}

template <class T>
void TweenValue<T>::OnUpdate(float factor, bool isFinished) {
    // Colours have their own blend; other types are weighted: 10 to 20 at 0.25 gives 12.5.
    if constexpr (std::is_same_v<T, Color>)
        mCurrentValue = Color::between(from, to, factor);
    else
        mCurrentValue = from * (1 - factor) + to * factor;
    // The value is stored before this, so listeners that ask value() get the new one.
    OnValueChanged(mCurrentValue);
    if (eventReceiver && !OnValueChangedFunName.empty()) sendMessage(*eventReceiver, OnValueChangedFunName, this);
}

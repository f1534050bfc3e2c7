#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(TweenPosition)
DEFINE_COMPONENT(TweenScale)
DEFINE_COMPONENT(TweenRotation)

TweenPosition& TweenPosition::Begin(Object& go, float duration, Vec3 to, bool inWorld) {
    go.getOrAdd<TweenPosition>().inWorld = inWorld;
    return run<TweenPosition>(go, duration, to);
}

Vec3 TweenPosition::value() const { return inWorld ? object().worldPosition() : object().position(); }

void TweenPosition::value(Vec3 position) {
    if (inWorld)
        object().worldPosition(position);
    else
        object().position(position);
}

#include "engine/tween/tween_place.h"

#include <cmath>

#include "engine/toolkit/ui_widget.h"

DEFINE_COMPONENT(TweenPosition)
DEFINE_COMPONENT(TweenShift)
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

// An object tells its angles from 0 to 360, so the same place may be some rounds away from `to`.
TweenRotation& TweenRotation::Begin(Object& go, float duration, Vec3 to) {
    TweenRotation& t = run<TweenRotation>(go, duration, to);
    for (float Vec3::* axis : {&Vec3::x, &Vec3::y, &Vec3::z})
        t.from.*axis += 360 * std::round((to.*axis - t.from.*axis) / 360);
    return t;
}

Vec2 TweenShift::value() const {
    const UIWidget* const widget = object().get<UIWidget>();
    return widget ? widget->shift() : Vec2();
}

void TweenShift::OnUpdate(float factor, bool) {
    if (UIWidget* const widget = object().get<UIWidget>()) widget->shift(from * (1 - factor) + to * factor);
}

/*
 * Turns an object about z or y, keeping its other two angles; from 0 to 90, half way gives -45, as
 * `to` is negated.
 */
#include "ui/movers/tween_clock.h"

DEFINE_COMPONENT(TweenClock)
DEFINE_COMPONENT(TweenClockY)

void TweenClock::OnUpdate(float factor, bool) {
    const Vec3 angles = object().angles();
    object().angles({angles.x, angles.y, from * (1 - factor) - to * factor});
}

void TweenClockY::OnUpdate(float factor, bool) {
    const Vec3 angles = object().angles();
    object().angles({angles.x, from * (1 - factor) - to * factor, angles.z});
}

/*
 * Throws an object to random places around a stored home and puts it back at the end. Begin sets
 * up the run; OnUpdate keeps its own time and ignores the factor.
 */
#include "ui/movers/tween_shake.h"

#include "engine/random/random.h"

DEFINE_COMPONENT(TweenShake)

TweenShake& TweenShake::Begin(Object& go, float duration, float radius, int period) {
    const TweenShake* const last = go.get<TweenShake>();
    const bool isShaking = last && last->enabled();
    TweenShake& t = start<TweenShake>(go, duration);
    // While a shake runs the object is off its place, so the old home is kept.
    if (!isShaking) t.mPos.reset();
    t.fPosRadius = radius;
    t.playPeriod = period;
    t.stopAfterSec = duration;
    t.totalTime = 0;
    t.finishIfInstant();
    return t;
}

void TweenShake::OnUpdate(float, bool isFinished) {
    if (!mPos) mPos = object().position();
    const float dt = frameTime();
    totalTime += dt;
    if (isFinished || dt <= 0 || totalTime >= stopAfterSec) return object().position(*mPos);
    if (counter < playPeriod) {
        counter++;
        return;
    }
    // With a playPeriod of 3, two frames pass and the third moves.
    counter = 1;
    // With diesDown and 3 of 4 seconds gone, a radius of 10 is down to 2.5.
    const float radius = fPosRadius * (diesDown ? 1 - totalTime / stopAfterSec : 1);
    const auto offset = [&](bool on) { return on ? Random::range(-radius, radius) : 0; };
    object().position(*mPos + Vec3(offset(shakeX), offset(shakeY)));
}

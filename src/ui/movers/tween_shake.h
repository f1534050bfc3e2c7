#pragma once
#include <optional>

#include "engine/tween/tweener.h"

// Shakes its object around the place where it stood.
class TweenShake : public Tweener {
    COMPONENT(TweenShake, Tweener)
public:
    FIELD(float, fPosRadius) = 10;
    FIELD(int, playPeriod) = 1;  // it moves with every so many frames
    FIELD(float, stopAfterSec) = 999;
    FIELD(bool, diesDown) = false;
    FIELD(bool, shakeX) = true;
    FIELD(bool, shakeY) = true;

    static TweenShake& Begin(Object& go, float duration, float radius, int period);

protected:
    void OnUpdate(float factor, bool isFinished) override;

private:
    int counter = 1;
    float totalTime = 0;
    std::optional<Vec3> mPos;
};

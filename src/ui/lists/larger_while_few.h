#pragma once
#include "engine/base/vector.h"
#include "engine/scene/component.h"

// Beside a UIRecycleGrid: makes its cells larger while all of them are in view at once.
class LargerWhileFew : public Component {
    COMPONENT(LargerWhileFew, Component)
public:
    FIELD(float, most) = 1.5f;

    float scaleFor(Vec2 window, Vec2 cell, int count) const;
};

#pragma once
#include "engine/base/vector.h"
#include "engine/scene/component.h"

// Beside a UIRecycleGrid: makes its cells larger while all of them are in view at once.
class LargerWhileFew : public Component {
    COMPONENT(LargerWhileFew, Component)
public:
    FIELD(float, most) = 1.9f;

    struct Fit {
        float scale = 1;
        int perLine = 0;  // 0: there are too many
    };
    Fit fit(Vec2 window, Vec2 cell, int count) const;
};

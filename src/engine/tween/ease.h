#pragma once

// How a motion speeds up and slows down.
enum class Ease {
    Linear,
    InOut,
    InOutSine,
    OutQuadratic,
    OutCubic,
    OutExponential,
    OutBack,  // goes a little too far and comes back
};

// The share of the way after a share of the time; exactly 0 and 1 at the ends.
float eased(Ease ease, float time);

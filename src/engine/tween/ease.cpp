#include "engine/tween/ease.h"

#include <cmath>
#include <numbers>

float eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    const float left = 1 - t;
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::InOut: return t * t * (3 - 2 * t);
        case Ease::InOutSine: return (1 - std::cos(t * std::numbers::pi_v<float>)) / 2;
        case Ease::OutQuadratic: return 1 - left * left;
        case Ease::OutCubic: return 1 - left * left * left;
        case Ease::OutExponential: return 1 - std::exp2(-10 * t);
        case Ease::OutBack: return 1 - left * left * (left * 2.7f - 1.7f);
    }
    return t;
}

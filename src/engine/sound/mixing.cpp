/*
 * Works on interleaved float samples in place: volume for each sound, peaks for the sum.
 */
#include "engine/sound/mixing.h"

#include <algorithm>
#include <cmath>

void applyVolume(std::span<float> leftAndRight, float& now, float wanted) {
    constexpr float kStep = 1 / (0.03f * 44100);  // from silence to full in 30 ms
    for (size_t i = 0; i + 1 < leftAndRight.size(); i += 2) {
        // One step for each pair keeps left and right equally loud.
        now += std::clamp(wanted - now, -kStep, kStep);
        leftAndRight[i] *= now;
        leftAndRight[i + 1] *= now;
    }
}

void bendPeaks(std::span<float> samples) {
    // Up to 0.8 nothing changes; 1.2 becomes 0.8 + 0.2 * tanh(2), about 0.99.
    constexpr float kStraight = 0.8f, kRest = 1 - kStraight;
    for (float& s : samples)
        if (const float loud = std::abs(s); loud > kStraight)
            s = std::copysign(kStraight + kRest * std::tanh((loud - kStraight) / kRest), s);
}

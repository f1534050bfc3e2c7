#pragma once
#include "engine/frame/game_clock.h"

// The steps of a button that is held down: after a pause they are as many a second on a slow phone as on a fast one.
class HeldSteps {
public:
    void begin(float pause) { untilNext_ = pause; }
    // To be asked once a frame: how many are due in it.
    int due() {
        constexpr float kStep = 1 / 60.f;  // seconds
        int count = 0;
        for (untilNext_ -= GameClock::frameTime(); untilNext_ <= GameClock::kHair; untilNext_ += kStep) count++;
        return count;
    }

private:
    float untilNext_ = 0;  // seconds
};

/*
 * Keeps the frame's times in one state that beginFrame moves on once a frame, while takeFixedStep
 * lets the fixed steps catch up with game time.
 */
#include "engine/frame/game_clock.h"

#include <algorithm>

#include "engine/base/reset.h"
#include "engine/time/device_clock.h"

namespace {
struct State {
    double time = 0, realTime = 0, fixedTime = 0;
    float frameTime = 0, realFrameTime = 0, scale = 1;
    int64_t frame = 0;
    bool inFixedStep = false;
} now;
const ResetStep resetStep(GameClock::reset);
}  // namespace

double GameClock::time() { return now.time; }
float GameClock::frameTime() { return now.inFixedStep ? float(kFixedStep) : now.frameTime; }
float GameClock::realFrameTime() { return now.realFrameTime; }
float GameClock::smoothFrameTime() { return std::min(now.realFrameTime, float(kLongestFrame)); }
double GameClock::realTime() { return now.realTime; }
int64_t GameClock::frame() { return now.frame; }
float GameClock::timeScale() { return now.scale; }
void GameClock::timeScale(float scale) { now.scale = std::max(0.f, scale); }
void GameClock::reset() { now = State(); }

void GameClock::beginFrame(double realSeconds) {
    // The cap comes before the scale: 0.5 s at scale 2 adds 0.66 s of game time, while real time
    // gains the full 0.5.
    const double scaled = std::min(realSeconds, kLongestFrame) * now.scale;
    now.frame++;
    now.realTime += realSeconds;
    DeviceClock::advance(TimeSpan::ofSeconds(realSeconds));
    now.time += scaled;
    now.realFrameTime = float(realSeconds);
    now.frameTime = float(scaled);
}

bool GameClock::takeFixedStep() {
    // At game time 0.05, steps end at 0.02 and 0.04 and the third call returns false. Callers must
    // go on until then, or frameTime keeps answering with the step's length.
    now.inFixedStep = now.fixedTime + kFixedStep <= now.time + kHair;
    if (now.inFixedStep) now.fixedTime += kFixedStep;
    return now.inFixedStep;
}

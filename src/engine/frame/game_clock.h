#pragma once
#include <cstdint>

// The times of the running frame, in seconds.
class GameClock {
public:
    static constexpr double kFixedStep = 0.02;
    static constexpr double kLongestFrame = 0.33;  // a stall must not make the game jump
    // Sums of frame durations miss a round time by less than this; that must not cost a frame.
    static constexpr double kHair = 1e-6;

    static double time();            // game time: stands still at time scale 0
    static float frameTime();        // the frame's duration in game time; inside a fixed step, the step's
    static float realFrameTime();    // the same without the time scale
    static float smoothFrameTime();  // of that, what moves by itself should see: a stall is no jump
    static double realTime();        // since the start of the program, without the time scale
    static int64_t frame();          // counts up from 1

    static float timeScale();
    static void timeScale(float scale);

    // Steps of the frame loop.
    static void beginFrame(double realSeconds);
    static bool takeFixedStep();  // true while another one is due
    static void reset();
};

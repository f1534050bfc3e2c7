#pragma once
#include "engine/time/date_time.h"

// The device's clock, the one source of every "now". It follows the machine's clock unless told otherwise.
class DeviceClock {
public:
    static DateTime now();
    // Moves the clock; it goes on from there.
    static void set(DateTime now);
    // From now on only advance() moves the clock: for headless runs, whose frames have a fixed length.
    static void hold();
    static void advance(TimeSpan span);
};

#pragma once
#include "engine/time/date_time.h"

// The device's clock, the one source of every "now". It follows the machine's clock unless told otherwise.
class DeviceClock {
public:
    static DateTime now();
    // Moves the clock; it goes on from there.
    static void set(DateTime now);
    // From now on only frames move the clock, each by its own length: for headless runs and tests.
    static void hold();
    static void advance(TimeSpan span);  // no effect on a clock that is not held

    // The machine's clock, for every thread. Tests choose where it begins, and it goes on from there.
    static DateTime machine();
    static void beginMachineAt(DateTime now);
};

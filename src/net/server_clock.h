#pragma once
#include "engine/base/text.h"
#include "engine/time/date_time.h"

// The clock that the server sets: game rules never ask the device's own. ServerUtil has it too.
class ServerClock {
public:
    static DateTime serverTime();
    static void SetServerTime(int64_t timeTicks);  // milliseconds since 1970, UTC
    static void SyncServerTime();
    static void GetServerTimeCB(Text json);
    // Whether a midnight of the server's zone lies between two times.
    static bool isCrossDays(DateTime d1, DateTime d2);
    static bool CanActiveCrossDayProcess();
    // The player comes into the hall with the data that are fetched now: they are of this day.
    static void UpdateLastUpdateTime();
};

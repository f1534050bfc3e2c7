#pragma once
#include <string_view>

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
    static bool CanActiveCrossDayProcess(std::string_view functionName);
    static void UpdateLastUpdateTime();
    // Whether this is the first call after midnight and the player has to log in again before it. What is owed to him
    // is sent all the same, and leaves that to the next call.
    static bool startsNewDay(std::string_view functionName, bool isOwed);
};

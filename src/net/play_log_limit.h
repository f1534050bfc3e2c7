#pragma once
#include "engine/records/record.h"
#include "net/new_day.h"

// Whatever may be used a number of times in a period. The server counts and decides; this only greys out buttons and
// shows what is left.
struct PlayLogLimit {
    virtual ~PlayLogLimit() = default;

    RECORD(PlayLogLimit)
    FIELD(EndTimeType, playLogType) = EndTimeType::None;
    FIELD(Text, playLogKey);  // the counter; empty for no limit
    FIELD(int, playLogLimit) = 0;

    virtual int GetPlayLogLimit() const { return playLogLimit; }
    // A logCount below 0 means the player's own count.
    virtual bool CanUse(int logCount = -1) const;
    bool HasDailyLimit(bool checkLimit) const;
    int RestDailyTimes(int logCount = -1) const;  // -1 for no limit
};

// One counter of the player.
struct PlayLog {
    RECORD(PlayLog)
    FIELD(Text, key);
    FIELD(int, param1) = 0;
    FIELD(int, param2) = 0;
    FIELD(int, counter) = 0;
};

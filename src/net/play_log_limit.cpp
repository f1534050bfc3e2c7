#include "net/play_log_limit.h"

#include <algorithm>

#include "net/client_data.h"
#include "net/new_day.h"

DEFINE_RECORD(PlayLogLimit)
DEFINE_RECORD(PlayLog)

bool PlayLogLimit::HasDailyLimit(bool checkLimit) const {
    return !playLogKey.empty() && (!checkLimit || playLogLimit > 0);
}

int usedTimes(const PlayLogLimit& limit) {
    const bool startsAnew = limit.playLogType == EndTimeType::NextDay && isNewDay();
    return startsAnew ? 0 : ClientData::instance->GetPlayLogCount(limit.playLogKey);
}

int PlayLogLimit::RestDailyTimes(int logCount) const {
    if (!HasDailyLimit(true)) return -1;
    if (logCount < 0) logCount = usedTimes(*this);
    return std::max(0, GetPlayLogLimit() - logCount);
}

bool PlayLogLimit::CanUse(int logCount) const { return !HasDailyLimit(true) || RestDailyTimes(logCount) > 0; }

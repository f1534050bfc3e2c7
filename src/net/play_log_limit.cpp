/*
 * Works out how many uses are left in the present period. The count comes from ClientData and is
 * taken as 0 once a reset has passed since playLogsAt; RestDailyTimes and CanUse build on it.
 */
#include "net/play_log_limit.h"

#include <algorithm>

#include "net/client_data.h"
#include "net/server_clock.h"

DEFINE_RECORD(PlayLogLimit)
DEFINE_RECORD(PlayLog)

bool PlayLogLimit::HasDailyLimit(bool checkLimit) const {
    // Without checkLimit a counter's name is enough; with it, a limit of 0 or less means no limit.
    return !playLogKey.empty() && (!checkLimit || playLogLimit > 0);
}

// What was counted in an earlier day, week or month is over, also while a page stays open.
static int usedTimes(std::string_view counter, EndTimeType period) {
    const ClientData& data = *ClientData::instance;
    // Counts taken at 23:50 with NextDay run out at midnight sharp, as the comparison includes the
    // moment itself. While playLogsAt is unset the stored count stands.
    const bool startsAnew = period != EndTimeType::None && !data.playLogsAt.isUnset() &&
                            nextReset(period, data.playLogsAt) <= ServerClock::serverTime();
    return startsAnew ? 0 : data.GetPlayLogCount(counter);
}

int usedTimes(const PlayLogLimit& limit) { return usedTimes(limit.playLogKey, limit.playLogType); }
int usedToday(std::string_view counter) { return usedTimes(counter, EndTimeType::NextDay); }

int PlayLogLimit::RestDailyTimes(int logCount) const {
    if (!HasDailyLimit(true)) return -1;
    if (logCount < 0) logCount = usedTimes(*this);
    // With 5 uses of 3 this gives 0, not -2, so a negative result can only mean no limit.
    return std::max(0, GetPlayLogLimit() - logCount);
}

// The first test is needed because RestDailyTimes gives -1 for no limit, which would look like
// nothing left.
bool PlayLogLimit::CanUse(int logCount) const { return !HasDailyLimit(true) || RestDailyTimes(logCount) > 0; }

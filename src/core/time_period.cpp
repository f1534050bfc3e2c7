/*
 * Answers whether a moment falls into a period. The dates stay texts and are parsed anew at each
 * query: GetBeginTime and GetEndTime turn them into moments, and the checks for arrived, expired
 * and in time compare these with the `now` they are given. Only GetRestTime and IsToday ask the
 * server's clock themselves.
 */
#include "core/time_period.h"

#include "core/misc_utilities.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "net/server_clock.h"
#include "net/server_util.h"

DEFINE_RECORD(TimePeriod)

TimePeriod::TimePeriod(Text dateBegin, Text dateEnd, int duration)
    : dateBegin(std::move(dateBegin)), dateEnd(std::move(dateEnd)), durationSec(duration) {}

TimePeriod::TimePeriod(const Text& dateBegin, const Text& dateEnd, List<int> weekdays, int hourBegin, int hourEnd,
                       int duration)
    : TimePeriod(dateBegin, dateEnd, std::max(duration, 0)) {
    // Other hours leave the defaults 0 and 24 in place: 9 and 24 give 9 to 24, and 0 and 18 give 0
    // to 18.
    const auto isWithinDay = [](int hour) { return hour >= 1 && hour <= 23; };
    this->weekdays = std::move(weekdays);
    if (isWithinDay(hourBegin)) this->hourBegin = hourBegin;
    if (isWithinDay(hourEnd)) this->hourEnd = hourEnd;
}

// What names a date that nobody can read is not on offer, and whatever else the page shows is.
static DateTime dateOr(const Text& text, DateTime otherwise) {
    DateTime date;
    if (DateTime::parse(text, date)) return date;
    static Text told;  // pages ask again every second
    // Only the last text told is remembered, so a bad date is silent as long as it is the same one
    // that keeps being asked for.
    if (std::exchange(told, text) != text) logError("A period has a date that cannot be read: " + json::write(text));
    return otherwise;
}

DateTime TimePeriod::GetBeginTime() const {
    // An unreadable begin counts as endlessly far ahead, so it never arrives; GetEndTime does the
    // reverse, so that an unreadable end has already passed.
    return dateBegin.empty() ? DateTime::unset() : dateOr(dateBegin, DateTime::noEnd());
}

DateTime TimePeriod::GetEndTime() const {
    if (durationSec > 0)
        return dateBegin.empty() ? DateTime::noEnd() : GetBeginTime() + TimeSpan::ofSeconds(durationSec);
    return dateEnd.empty() ? DateTime::noEnd() : dateOr(dateEnd, DateTime::unset());
}

int64_t TimePeriod::GetRestTime() const {
    // Negative once the end has passed, and 0 without an end date.
    return dateEnd.empty() ? 0 : (GetEndTime() - ServerClock::serverTime()).ticks();
}

bool TimePeriod::IsArrivedTime(DateTime now) const { return dateBegin.empty() || GetBeginTime() < now; }
bool TimePeriod::IsExpiredTime(DateTime now) const { return !dateEnd.empty() && GetEndTime() < now; }

bool TimePeriod::IsInTime(DateTime now, bool ignoreHourAndWeek) const {
    // A single date limits nothing.
    if (!dateBegin.empty() && !dateEnd.empty() && (IsExpiredTime(now) || !IsArrivedTime(now))) return false;
    if (ignoreHourAndWeek) return true;
    const DateParts clock = now.parts();
    if (!weekdays.empty() && !weekdays.contains(clock.weekday)) return false;
    // From 9 to 18 takes in 9:00 up to 17:59.
    return hourBegin <= clock.hour && clock.hour < hourEnd;
}

bool TimePeriod::IsToday(DateTime time) {
    const DateTime now = ServerClock::serverTime();
    return MiscUtilities::GetTodaysBegin(now) <= time && time <= MiscUtilities::GetTodaysEnd(now);
}

DateTime MiscUtilities::GetTodaysBegin(DateTime now) { return now.startOfDay(); }
DateTime MiscUtilities::GetTodaysEnd(DateTime now) {
    // The day's last millisecond, which lets IsToday include both of its bounds.
    return DateTime::of(now.year(), now.month(), now.day(), 23, 59, 59) + TimeSpan::ofMilliseconds(999);
}

std::string MiscUtilities::ShowRestTime(DateTime time) {
    const bool isToday = time.startOfDay() == DateTime::now().startOfDay();
    return time.toText(isToday ? "HH:mm" : "M/d");
}

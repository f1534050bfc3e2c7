/*
 * Puts a period into words, with captions looked up by key. Begin and end dates pass through
 * dateText, which fills in either the caller's format or the usual caption. The remaining time is
 * chosen in GetTC_RestTime: an expired period is settled first, plain dates go to restOfDates, and
 * a period with hours or weekdays is replaced by a short one from currentHours that is asked in
 * its place.
 */
#include "core/caption.h"
#include "core/time_period.h"
#include "engine/text/number.h"
#include "net/server_clock.h"

namespace {
std::string dateText(std::string_view format, std::string_view usual, DateTime date) {
    return formatWith(format.empty() ? Caption::Get(usual) : std::string(format), {date});
}
}  // namespace

std::string TimePeriod::GetTC_HourBegin() const { return format(Caption::Get("ui_time_hourBegin"), hourBegin); }
std::string TimePeriod::GetTC_HourEnd() const {
    return format(Caption::Get(hourEnd == 24 ? "ui_time_hourEnd_24" : "ui_time_hourEnd"), hourEnd);
}

std::string TimePeriod::GetTC_DateBegin(std::string_view format) const {
    if (dateBegin.empty()) return Caption::Get("ui_time_dateBegin_empty");
    return dateText(format, "ui_time_dateBegin", GetBeginTime());
}

// The limit is 365 days from the server's now. Both GetTC_DateEnd and GetTC_Until ask here, so
// they give up naming a date at the same point.
bool TimePeriod::hasFarEnd() const { return (GetEndTime() - ServerClock::serverTime()).totalDays() >= 365; }

std::string TimePeriod::GetTC_DateEnd(std::string_view format, int emptyType) const {
    if (dateEnd.empty()) return Caption::Get("ui_time_dateEnd_empty_" + toText(emptyType));
    if (hasFarEnd()) return Caption::Get("ui_time_dateEnd_tooLong");
    const DateTime end = GetEndTime();
    // Compares the years of begin and end, whereas GetTC_Until compares the end with the present
    // year. For December 2021 to January 2022, read in January 2022, this one takes the "_y"
    // caption and GetTC_Until the "_m" one.
    const bool isInOneYear = GetBeginTime().year() == end.year();
    return dateText(format, isInOneYear ? "ui_time_dateEnd_m" : "ui_time_dateEnd_y", end);
}

// Ends of many things stand on one page, and each is written in the same way, whenever it began.
std::string TimePeriod::GetTC_Until(std::string_view caption, int emptyType) const {
    if (dateEnd.empty() || hasFarEnd()) return GetTC_DateEnd("", emptyType);
    const bool isThisYear = GetEndTime().year() == ServerClock::serverTime().year();
    return Caption::Get(caption, dateText("", isThisYear ? "ui_time_dateEnd_m" : "ui_time_dateEnd_y", GetEndTime()));
}

std::string TimePeriod::GetTC_RestTime(RestTimeType& type) const {
    const DateTime now = ServerClock::serverTime();
    if (IsExpiredTime(now)) {  // an end alone closes nothing, but no time is left
        type = RestTimeType::IS_EXPIRED;
        return Caption::Get("ui_passed_expired");
    }
    if (hourBegin == 0 && weekdays.empty()) return restOfDates(now, type);
    type = RestTimeType::IS_NOT_ARRIVED;
    RestTimeType ofHours;
    // The short period has neither a begin hour nor weekdays, so this call goes one level deep at
    // most. The type it finds is dropped; the caller keeps the one set above.
    return currentHours(now).GetTC_RestTime(ofHours);
}

std::string TimePeriod::restOfDates(DateTime now, RestTimeType& type) const {
    const DateTime end = GetEndTime();
    if (end.isNoEnd()) {
        type = RestTimeType::NO_LIMIT;
        return Caption::Get("ui_passed_noLimit");
    }
    type = RestTimeType::NORMAL;
    const TimeSpan rest = end - now;
    // The largest unit that is not 0 decides: 1 day and 5 hours show 1 day, 5 hours and 20 minutes
    // show both numbers, 40 seconds show the last text. Exactly 365 days are still counted in
    // days.
    if (rest.days() > 365) return Caption::Get("ui_passed_year");
    if (rest.days() > 0) return Caption::Get("ui_passed_days", rest.days());
    if (rest.hours() > 0) return Caption::Get("ui_passed_hours", rest.hours(), rest.minutes());
    if (rest.minutes() > 0) return Caption::Get("ui_passed_minutes", rest.minutes());
    return Caption::Get("ui_passed_notEnoughMins");
}

// Today's hours; with weekdays alone, from today up to the coming Sunday.
TimePeriod TimePeriod::currentHours(DateTime now) const {
    // Sunday is 0, so a Wednesday (3) adds 4 days, and a Sunday adds 7 and reaches the next one.
    const DateTime last = hourBegin > 0 ? now : now.addDays(7 - now.weekday());
    return {format("{0:yyyy/M/d} {1}:00+08:00", now, hourBegin),
            format("{0:yyyy/M/d} {1}:59:59+08:00", last, std::max(hourEnd - 1, 0)), 0};
}

#pragma once
#include "engine/records/record.h"

// When something is on offer: from a date to a date, or for some seconds, and maybe only on some weekdays or at some
// hours. Read against the server's clock, weekdays and hours in the device's zone.
class TimePeriod {
public:
    RECORD(TimePeriod)
    FIELD(Text, dateBegin) = "";  // dates may carry a zone ("2021/12/1 0:00+08:00"); empty: no limit
    FIELD(Text, dateEnd) = "";
    FIELD(List<int>, weekdays);  // 0 = Sunday; empty: every day
    FIELD(int, hourBegin) = 0;
    FIELD(int, hourEnd) = 24;     // excluded
    FIELD(int, durationSec) = 0;  // above 0: in place of the end

    TimePeriod() = default;
    TimePeriod(Text dateBegin, Text dateEnd, int duration);
    // Hours outside 1 to 23 mean the whole day.
    TimePeriod(const Text& dateBegin, const Text& dateEnd, List<int> weekdays, int hourBegin, int hourEnd,
               int duration);

    DateTime GetBeginTime() const;  // unset without a begin
    DateTime GetEndTime() const;    // no end without an end
    int64_t GetRestTime() const;    // ticks

    // At the begin itself it has not begun, at the end itself it has not ended.
    bool IsArrivedTime(DateTime now) const;
    bool IsExpiredTime(DateTime now) const;
    bool IsInTime(DateTime now, bool ignoreHourAndWeek = false) const;
    static bool IsToday(DateTime time);

    // --- Texts for the player (time_period_texts.cpp). `format` shows the date as {0}; empty: the usual one.
    std::string GetTC_HourBegin() const;
    std::string GetTC_HourEnd() const;
    static std::string GetTC_Weeks() { return ""; }
    std::string GetTC_DateBegin(std::string_view format = "") const;
    std::string GetTC_DateEnd(std::string_view format = "", int emptyType = 0) const;
    // The end within a caption such as "Until {0}"; alone where there is no date to name.
    std::string GetTC_Until(std::string_view caption, int emptyType = 0) const;
    // How long it still lasts.
    enum class RestTimeType { NORMAL, IS_EXPIRED, IS_NOT_ARRIVED, NO_LIMIT };
    std::string GetTC_RestTime(RestTimeType& type) const;

private:
    bool hasFarEnd() const;
    std::string restOfDates(DateTime now, RestTimeType& type) const;
    TimePeriod currentHours(DateTime now) const;
};

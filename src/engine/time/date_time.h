#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/time/time_span.h"
#include "engine/time/zone.h"

// A date and time as read from a wall clock.
struct DateParts {
    int year, month, day, hour, minute, second;
    int ticks;    // 100 ns within the second
    int weekday;  // 0 = Sunday
};

// An instant, shown in the device's zone: comparisons and differences use the instant; year to second, weekday
// and ticks are wall time. The smallest value means "unset", the largest "no end"; no zone shifts them.
class DateTime {
public:
    constexpr DateTime() = default;
    static constexpr DateTime unset() { return DateTime(); }
    static constexpr DateTime noEnd() { return DateTime(kMax); }
    static DateTime now();
    // Parts beyond their range carry on: day 32 of January is 1 February, month 13 the next January.
    static DateTime of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Zone zone = {});
    static DateTime fromUnixMilliseconds(int64_t milliseconds);

    constexpr bool isUnset() const { return utc_ == 0; }
    constexpr bool isNoEnd() const { return utc_ == kMax; }

    DateParts parts(Zone zone = {}) const;
    int year() const { return parts().year; }
    int month() const { return parts().month; }
    int day() const { return parts().day; }
    int hour() const { return parts().hour; }
    int minute() const { return parts().minute; }
    int second() const { return parts().second; }
    int weekday() const { return parts().weekday; }
    // 100 ns since 0001-01-01 in wall time.
    int64_t ticks(Zone zone = {}) const;
    int64_t unixMilliseconds() const;

    DateTime startOfDay(Zone zone = {}) const;
    // The same time of day, also when the clocks change in between.
    DateTime addDays(int days, Zone zone = {}) const;

    // Sums stay between "unset" and "no end".
    friend DateTime operator+(DateTime d, TimeSpan span);
    friend DateTime operator-(DateTime d, TimeSpan span) { return d + -span; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan::ofTicks(a.utc_ - b.utc_); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    friend constexpr auto operator<=>(DateTime, DateTime) = default;

    // Reads "yyyy/M/d" or "yyyy-M-d", then optionally "H:mm" or "H:mm:ss" with a fraction (after a blank or "T"),
    // then optionally "Z" or an offset such as "+08:00". Without an offset the text is wall time of the device.
    static bool parse(std::string_view text, DateTime& result);
    static DateTime fromText(std::string_view text);  // FormatError when it cannot be read

    // Understands yyyy yy y MM M ddd dd d HH H hh h mm ss tt; everything else stands as it is.
    std::string toText(std::string_view pattern = "yyyy/M/d HH:mm:ss", Zone zone = {}) const;
    // ISO 8601 with offset: "2024-01-31T08:00:00+08:00". These four are in date_text.cpp.
    std::string toIso() const;

private:
    static constexpr int64_t kMax = 3'155'378'975'999'999'999;  // the last tick of the year 9999
    explicit constexpr DateTime(int64_t utc) : utc_(utc) {}
    static DateTime fromWallTicks(int64_t ticks, Zone zone);
    int64_t utc_ = 0;
};

// Gives the seven names that "ddd" shows (0 = Sunday), asked at every use, since the language may change.
using DayName = std::string (*)(int weekday);
void setDayNames(DayName names);

/*
 * Does the calendar arithmetic on a single count of ticks in UTC. Wall time exists only in
 * passing: ticks() adds a zone's offset, fromWallTicks() takes it away, and the calendar methods
 * work between the two. Both keep results from 0 to kMax, the values that stand for "unset" and
 * "no end".
 */
#include "engine/time/date_time.h"

#include <algorithm>
#include <chrono>

#include "engine/time/device_clock.h"

namespace {
constexpr int64_t kUnixDays = 719162;  // from 0001-01-01 to 1970-01-01
constexpr int64_t kUnixTicks = kUnixDays * TimeSpan::kDay;

// Rounds down for a positive b, also before 1970: -1 / 1000 gives -1, where plain division gives
// 0.
int64_t floorDiv(int64_t a, int64_t b) { return a / b - (a % b < 0); }
int64_t unixSeconds(int64_t ticks) { return floorDiv(ticks - kUnixTicks, TimeSpan::kSecond); }

int64_t daysSinceYearOne(int year, int month, int day) {
    using namespace std::chrono;
    const int months = month - 1;
    // Month 13 is 12 months on, so one year over and January; month 0 becomes December of the year
    // before. The day is added as a plain count and so may pass the month's end.
    const int yearsOver = int(floorDiv(months, 12));
    const year_month_day first{std::chrono::year(year + yearsOver),
                               std::chrono::month(unsigned(months - yearsOver * 12) + 1), std::chrono::day(1)};
    return sys_days(first).time_since_epoch().count() + kUnixDays + day - 1;
}
}  // namespace

DateTime DateTime::now() { return DeviceClock::now(); }

DateTime DateTime::of(int year, int month, int day, int hour, int minute, int second, Zone zone) {
    return fromWallTicks(daysSinceYearOne(year, month, day) * TimeSpan::kDay + hour * TimeSpan::kHour +
                             minute * TimeSpan::kMinute + second * TimeSpan::kSecond,
                         zone);
}

DateTime DateTime::fromUnixMilliseconds(int64_t milliseconds) {
    constexpr int64_t perTick = TimeSpan::kSecond / 1000;
    // Clamped before multiplying, since a huge number of milliseconds would overflow.
    return DateTime(kUnixTicks +
                    std::clamp(milliseconds, -kUnixTicks / perTick, (kMax - kUnixTicks) / perTick) * perTick);
}

int64_t DateTime::unixMilliseconds() const { return floorDiv(utc_ - kUnixTicks, TimeSpan::kSecond / 1000); }

int64_t DateTime::ticks(Zone zone) const {
    if (isUnset() || isNoEnd()) return utc_;
    return std::clamp<int64_t>(utc_ + zone.offsetAtUtc(unixSeconds(utc_)) * TimeSpan::kMinute, 0, kMax);
}

DateTime DateTime::fromWallTicks(int64_t ticks, Zone zone) {
    if (ticks <= 0) return unset();
    if (ticks >= kMax) return noEnd();
    const int64_t utc = ticks - zone.offsetAtWallTime(unixSeconds(ticks)) * TimeSpan::kMinute;
    // The offset can push a time close to either end out of range.
    return DateTime(std::clamp<int64_t>(utc, 0, kMax));
}

DateParts DateTime::parts(Zone zone) const {
    using namespace std::chrono;
    const int64_t wall = ticks(zone);
    const int64_t days = wall / TimeSpan::kDay;
    const year_month_day date{sys_days(std::chrono::days(days - kUnixDays))};
    const TimeSpan time = TimeSpan::ofTicks(wall % TimeSpan::kDay);
    // Day 0, the first of January of year 1, was a Monday, hence the 1 added for a week that
    // starts with Sunday.
    return {int(date.year()), int(unsigned(date.month())),   int(unsigned(date.day())), time.hours(), time.minutes(),
            time.seconds(),   int(wall % TimeSpan::kSecond), int((days + 1) % 7)};
}

DateTime DateTime::startOfDay(Zone zone) const {
    const int64_t wall = ticks(zone);
    // The offset is looked up again for midnight, which may differ from the one now if the clocks
    // change that day.
    return fromWallTicks(wall - wall % TimeSpan::kDay, zone);
}

DateTime DateTime::addDays(int days, Zone zone) const {
    return fromWallTicks(ticks(zone) + days * TimeSpan::kDay, zone);
}

DateTime operator+(DateTime d, TimeSpan span) {
    const int64_t ticks = span.ticks();
    // Compares with the room left instead of the sum, which could overflow.
    if (ticks > DateTime::kMax - d.utc_) return DateTime::noEnd();
    return DateTime(std::max<int64_t>(d.utc_ + ticks, 0));
}

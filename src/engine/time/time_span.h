/*
 * Keeps a length of time as one signed 64-bit count of ticks, so that sums and comparisons are
 * plain integer work. Fractions come in by way of scaled(), which rounds and bounds them, and go
 * out as doubles through the totals. The components cut the same count into whole days, hours and
 * smaller parts.
 */
#pragma once
#include <compare>
#include <cstdint>

// A length of time in ticks of 100 ns; may be negative.
class TimeSpan {
public:
    static constexpr int64_t kSecond = 10'000'000;
    static constexpr int64_t kMinute = 60 * kSecond;
    static constexpr int64_t kHour = 60 * kMinute;
    static constexpr int64_t kDay = 24 * kHour;

    constexpr TimeSpan() = default;
    static constexpr TimeSpan ofTicks(int64_t ticks) { return TimeSpan(ticks); }
    static constexpr TimeSpan ofMilliseconds(double n) { return scaled(n, kSecond / 1000); }
    static constexpr TimeSpan ofSeconds(double n) { return scaled(n, kSecond); }
    static constexpr TimeSpan ofMinutes(double n) { return scaled(n, kMinute); }
    static constexpr TimeSpan ofHours(double n) { return scaled(n, kHour); }
    static constexpr TimeSpan ofDays(double n) { return scaled(n, kDay); }

    constexpr int64_t ticks() const { return ticks_; }
    constexpr double totalMilliseconds() const { return double(ticks_) / double(kSecond / 1000); }
    constexpr double totalSeconds() const { return double(ticks_) / double(kSecond); }
    constexpr double totalMinutes() const { return double(ticks_) / double(kMinute); }
    constexpr double totalHours() const { return double(ticks_) / double(kHour); }
    constexpr double totalDays() const { return double(ticks_) / double(kDay); }

    // The components of "2 days, 3 hours, 4 minutes ..."; all carry the span's sign.
    constexpr int days() const { return int(ticks_ / kDay); }
    // Whole hours, less those that fill days: 26 hours give 2 here and 1 in days(). Division cuts
    // towards zero, so -90 minutes are -1 hour and -30 minutes.
    constexpr int hours() const { return int(ticks_ / kHour % 24); }
    constexpr int minutes() const { return int(ticks_ / kMinute % 60); }
    constexpr int seconds() const { return int(ticks_ / kSecond % 60); }
    constexpr int milliseconds() const { return int(ticks_ / (kSecond / 1000) % 1000); }

    constexpr TimeSpan operator-() const { return TimeSpan(-ticks_); }
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(a.ticks_ + b.ticks_); }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(a.ticks_ - b.ticks_); }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

private:
    explicit constexpr TimeSpan(int64_t ticks) : ticks_(ticks) {}
    // Rounded to a tick; what is too long becomes the longest span, not-a-number none.
    static constexpr TimeSpan scaled(double n, int64_t unit) {
        const double ticks = n * double(unit);
        // Only not-a-number differs from itself.
        if (ticks != ticks) return TimeSpan();
        // Just inside the 64-bit range, since casting a double beyond it is undefined.
        if (ticks >= 9.2e18) return TimeSpan(INT64_MAX);
        // Not INT64_MIN, which has no positive counterpart for the unary minus to return.
        if (ticks <= -9.2e18) return TimeSpan(-INT64_MAX);
        // The cast cuts towards zero, so half a tick is added away from it: 2.5 becomes 3, and
        // -2.5 becomes -3.
        return TimeSpan(int64_t(ticks + (ticks < 0 ? -0.5 : 0.5)));
    }
    int64_t ticks_ = 0;
};

/*
 * Checks how dates are read and written, how wall time follows the zone, how sums and spans
 * behave, and which clock now() reads. A date stands for an instant; its day, hour and text are
 * worked out from the device's zone when they are asked for, which the tests show by switching
 * zones. Zone and clock are shared state, so the fixture sets Taipei (UTC+8) before a test and
 * resets after it, also when an ASSERT ends the test early.
 */
#include "engine/time/date_time.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/time/device_clock.h"

namespace {
struct DateTimeTest : testing::Test {
    DateTimeTest() { setDeviceZone("Asia/Taipei"); }
    ~DateTimeTest() { resetAll(); }
};

TEST_F(DateTimeTest, readsDateTexts) {
    // What each text means, in milliseconds since 1970 (from python's datetime).
    const struct {
        const char* text;
        int64_t unixMilliseconds;
    } cases[] = {
        {"2021/12/1 0:00+08:00", 1638288000000},
        {"2024-01-31T08:00:00Z", 1706688000000},
        {"2024-01-31T08:00:00+08:00", 1706659200000},
        {"2024-01-31 08:00:00.5-0530", 1706707800500},
        {"2024/1/31", 1706630400000},
        {"2024/1/31 +08:00", 1706630400000},
        {" 2024/01/31 08:00 ", 1706659200000},
        {"2024-02-29T23:59:59.1234567891Z", 1709251199123},
        {"1969-12-31T23:59:59.999Z", -1},
    };
    // A text without an offset is read in the device's zone: midnight of 2024/1/31 in Taipei is 8
    // hours, or 28800000 ms, before midnight UTC, hence 1706630400000. Digits past the millisecond
    // are cut here, .1234567891 giving 123.
    for (const auto& c : cases) {
        DateTime date;
        ASSERT_TRUE(DateTime::parse(c.text, date)) << c.text;
        EXPECT_EQ(date.unixMilliseconds(), c.unixMilliseconds) << c.text;
    }
}

TEST_F(DateTimeTest, refusesWhatIsNoDate) {
    for (const char* text :
         {"", "soon", "2024", "2024/13/1", "2023/2/29", "2024/1-31", "24/1/31", "2024/1/31 24:00", "2024/1/31 8",
          "2024/1/31 8:00 pm", "2024/1/31T", "2024/1/31 8:00+8", "2024/1/31 8:00+08:0"}) {
        // parse leaves its target alone when it returns false. Starting from noEnd shows this, as
        // a partly written date would no longer be it.
        DateTime date = DateTime::noEnd();
        EXPECT_FALSE(DateTime::parse(text, date)) << text;
        EXPECT_TRUE(date.isNoEnd()) << text;
    }
    EXPECT_THROW(DateTime::fromText("soon"), FormatError);
}

TEST_F(DateTimeTest, writesPatterns) {
    // Hour 0 and one-digit parts tell the fields apart: hh writes 12 where HH writes 00, and M
    // writes 3 where MM writes 03.
    const DateTime morning = DateTime::of(2024, 3, 7, 0, 5, 9), evening = DateTime::of(2024, 3, 10, 18, 0, 0);
    const struct {
        DateTime date;
        const char* pattern;
        const char* text;
    } cases[] = {
        {morning, "yyyy/M/d HH:mm:ss", "2024/3/7 00:05:09"},
        {morning, "yyyy/MM/dd HH:mm:ss", "2024/03/07 00:05:09"},
        {morning, "M/y H:mm", "3/24 0:05"},
        {morning, "yyMMddhhmmss", "240307120509"},
        {evening, "tt h:mm (ddd)", "下午 6:00 (週日)"},
        {morning, "yyyy年M月d日 tt", "2024年3月7日 上午"},
        {DateTime::unset(), "yyyy/M/d HH:mm:ss", "0001/1/1 00:00:00"},
        {DateTime::noEnd(), "yyyy/M/d HH:mm:ss", "9999/12/31 23:59:59"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.date.toText(c.pattern), c.text);
    EXPECT_EQ(evening.toText("d HH", Zone::utc()), "10 10");

    setDayNames([](int weekday) { return "day " + std::to_string(weekday); });
    EXPECT_EQ(morning.toText("ddd"), "day 4");
}

TEST_F(DateTimeTest, isoTextsReadBackEqual) {
    EXPECT_EQ(DateTime::of(2024, 1, 31, 8).toIso(), "2024-01-31T08:00:00+08:00");
    // St. John's is half an hour off the full hour, and in 1850 zones still ran on local mean
    // time.
    for (const char* zone : {"Asia/Taipei", "America/St_Johns", "+00:00"}) {
        setDeviceZone(zone);
        // 1230 ticks of 100 ns are 123 µs, so the text has to carry more than milliseconds.
        for (const DateTime date : {DateTime::unset(), DateTime::noEnd(),
                                    DateTime::of(2024, 7, 1, 3) + TimeSpan::ofTicks(1230), DateTime::of(1850, 1, 1)})
            EXPECT_EQ(DateTime::fromText(date.toIso()), date) << zone << " " << date.toIso();
    }
}

TEST_F(DateTimeTest, comparesInstantsAndShowsWallTime) {
    const DateTime here = DateTime::fromText("2024-06-01T02:00:00+08:00");
    EXPECT_EQ(here, DateTime::fromText("2024-05-31T18:00:00Z"));
    EXPECT_EQ(here.day(), 1);
    EXPECT_EQ(here.weekday(), 6);
    EXPECT_EQ(here.ticks(), 638528040000000000);  // python: (date - date(1, 1, 1)) in 100 ns
    EXPECT_EQ(here.startOfDay(Zone::utc()), DateTime::fromText("2024-05-31T00:00:00Z"));
    // 18:00 UTC is 14:00 in New York's summer time, still on 31 May; the instant itself stays.
    setDeviceZone("America/New_York");
    EXPECT_EQ(here.day(), 31);
    EXPECT_EQ(here.hour(), 14);
}

TEST_F(DateTimeTest, keepsWallTimeWhenClocksChange) {
    setDeviceZone("America/New_York");
    // addDays keeps noon as noon. As the clocks go forward on 10 March, just 23 hours lie between
    // the two.
    const DateTime eve = DateTime::of(2024, 3, 9, 12);
    EXPECT_EQ(eve.addDays(1) - eve, TimeSpan::ofHours(23));
    EXPECT_EQ(DateTime::of(2024, 3, 10, 2, 30).hour(), 3);                                         // skipped hour
    // 1:30 comes twice that night; of() takes the first, still at -04:00.
    EXPECT_EQ(DateTime::of(2024, 11, 3, 1, 30), DateTime::fromText("2024-11-03T01:30:00-04:00"));  // repeated hour
}

TEST_F(DateTimeTest, partsCarryOnAndSumsStayInRange) {
    EXPECT_EQ(DateTime::of(2024, 13, 1), DateTime::of(2025, 1, 1));
    EXPECT_EQ(DateTime::of(2024, 0, 1), DateTime::of(2023, 12, 1));
    // 2024 has a 29 February, so the 30th is 1 March, and hour 24 moves on to the 2nd.
    EXPECT_EQ(DateTime::of(2024, 2, 30, 24), DateTime::of(2024, 3, 2));
    // Sums past either end stop there instead of overflowing.
    EXPECT_TRUE((DateTime::of(9999, 12, 1) + TimeSpan::ofDays(400)).isNoEnd());
    EXPECT_TRUE((DateTime::of(1, 1, 5) - TimeSpan::ofDays(400)).isUnset());
}

TEST(TimeSpanTest, givesTotalsAndComponents) {
    const TimeSpan span =
        TimeSpan::ofDays(2) + TimeSpan::ofHours(3) + TimeSpan::ofMinutes(4) + TimeSpan::ofSeconds(5.25);
    EXPECT_EQ(span.days(), 2);
    EXPECT_EQ(span.hours(), 3);
    EXPECT_EQ(span.minutes(), 4);
    EXPECT_EQ(span.seconds(), 5);
    EXPECT_EQ(span.milliseconds(), 250);
    EXPECT_DOUBLE_EQ(span.totalSeconds(), 183845.25);
    EXPECT_EQ((-span).hours(), -3);
    EXPECT_EQ(TimeSpan::ofDays(1e300), TimeSpan::ofTicks(INT64_MAX));
}

TEST_F(DateTimeTest, oneClockGivesNow) {
    const DateTime before = DateTime::now();
    DeviceClock::set(DateTime::of(2030, 5, 6, 7));
    DeviceClock::hold();
    const DateTime start = DateTime::now();
    // Some real time may pass between set and hold, hence a bound and not equality.
    EXPECT_LT(start - DateTime::of(2030, 5, 6, 7), TimeSpan::ofMinutes(1));
    EXPECT_EQ(DateTime::now(), start);
    runFrame(1.5);
    EXPECT_EQ(DateTime::now() - start, TimeSpan::ofSeconds(1.5));
    resetAll();
    EXPECT_LT(DateTime::now() - before, TimeSpan::ofMinutes(1)) << "as the machine's";
}

TEST(ZoneTest, refusesUnknownZones) {
    // An offset used as a zone needs the long form: +00:00 is taken above, +8 is not.
    for (const char* zone : {"Asia/Nowhere", "../../etc/passwd", "+8"})
        EXPECT_THROW(setDeviceZone(zone), FormatError) << zone;
}
}  // namespace

/*
 * Checks when a TimePeriod is open, when it has expired and how its dates and remaining time are
 * written. A period combines a date window or duration with weekdays and hours of the day. The
 * fixture fixes the device's zone, the server's clock and the captions, because the expected texts
 * depend on all three. The last tests cover the day check, the short form of a time and the widget
 * that shows a period.
 */
#include "core/time_period.h"

#include <gtest/gtest.h>

#include "core/misc_utilities.h"
#include "core/ui_time_period.h"
#include "engine/records/json.h"
#include "engine/time/device_clock.h"
#include "net/server_clock.h"
#include "tests/support/captions.h"

namespace {

using Rest = TimePeriod::RestTimeType;
const char *const kBegin = "2024/1/1 0:00+08:00", *const kEnd = "2024/1/31 0:00+08:00";
constexpr TimeSpan kTick = TimeSpan::ofTicks(1);

class TimeWindows : public testing::Test {
protected:
    // The zone has to come first: the server time below names none and is read on the device's
    // clock. Remaining times in the tests count from this Wednesday noon.
    TimeWindows() {
        setDeviceZone("+08:00");
        serverTime("2024/1/17 12:00");  // a Wednesday
    }
    ~TimeWindows() override { setDeviceZone(""); }
    static void serverTime(const char* text) {
        ServerClock::SetServerTime(DateTime::fromText(text).unixMilliseconds());
    }
    // GetTC_RestTime returns the text and reports its kind through the argument; this checks the
    // kind and hands on the text, so one line of a test covers both.
    static std::string rest(const TimePeriod& period, Rest expected) {
        Rest type{};
        const std::string text = period.GetTC_RestTime(type);
        EXPECT_EQ(type, expected);
        return text;
    }

    const CaptionWorld world{{"ui_time_hourBegin", "from {0}"},     {"ui_time_hourEnd", "to {0}"},
                             {"ui_time_hourEnd_24", "to midnight"}, {"ui_time_dateBegin", "{0:yyyy/M/d HH:mm}"},
                             {"ui_time_dateBegin_empty", "always"}, {"ui_time_dateEnd_m", "{0:M/d}"},
                             {"ui_time_dateEnd_y", "{0:yyyy/M/d}"}, {"ui_time_dateEnd_empty_2", "open end"},
                             {"ui_time_dateEnd_tooLong", "long"},   {"ui_passed_expired", "over"},
                             {"shop_until", "until {0}"},           {"ui_passed_noLimit", "no limit"},
                             {"ui_passed_year", "a year"},          {"ui_passed_days", "{0} d"},
                             {"ui_passed_hours", "{0} h"},          {"ui_passed_minutes", "{0} min"},
                             {"ui_passed_notEnoughMins", "soon"}};
};

}  // namespace

TEST_F(TimeWindows, OpenAfterTheBeginUpToTheEnd) {
    // The begin itself is outside and the end itself inside, each exact to one tick.
    const TimePeriod january(kBegin, kEnd, 0);
    const DateTime begin = january.GetBeginTime(), end = january.GetEndTime();
    EXPECT_FALSE(january.IsInTime(begin));
    EXPECT_TRUE(january.IsInTime(begin + kTick));
    EXPECT_TRUE(january.IsInTime(end));
    EXPECT_FALSE(january.IsInTime(end + kTick));

    // Without a begin the end does not close the window: one tick later IsInTime still holds,
    // although IsExpiredTime already reports the period as over. Callers that care about the end
    // must ask both.
    const TimePeriod onlyEnd("", kEnd, 0);
    EXPECT_TRUE(onlyEnd.IsInTime(end + kTick));
    EXPECT_TRUE(onlyEnd.IsExpiredTime(end + kTick));
}

TEST_F(TimeWindows, ADurationGivesTheEndButExpiresNothing) {
    // The 3600 seconds are added to the begin, but only GetEndTime knows of them: expiry and
    // remaining time act as if the period had no end.
    const TimePeriod hour(kBegin, "", 3600);
    EXPECT_EQ(hour.GetEndTime() - hour.GetBeginTime(), TimeSpan::ofHours(1));
    EXPECT_FALSE(hour.IsExpiredTime(DateTime::noEnd()));
    EXPECT_EQ(hour.GetRestTime(), 0);
    // A duration without a begin has nothing to start from, and the written end does not step in
    // for it.
    EXPECT_TRUE(TimePeriod("", kEnd, 3600).GetEndTime().isNoEnd());
}

TEST_F(TimeWindows, HoursAndWeekdaysAreReadOnTheDevicesClock) {
    const auto isOpen = [](const TimePeriod& period, const char* now) {
        return period.IsInTime(DateTime::fromText(now));
    };
    // Hours include their begin and exclude their end, unlike dates. Weekday 0 is Sunday, hours of
    // 0 and 0 set no limit, and a begin of 24 with an end of 0 is open all day.
    const TimePeriod morning("", "", nullptr, 10, 12, 0), sundays("", "", {0}, 0, 0, 0),
        always("", "", nullptr, 24, 0, 0);
    EXPECT_FALSE(isOpen(morning, "2024/1/17 9:59:59"));
    EXPECT_TRUE(isOpen(morning, "2024/1/17 10:00"));
    // 3:59:59Z is 11:59:59 at +08:00, the last second of the morning.
    EXPECT_TRUE(isOpen(morning, "2024/1/17 3:59:59Z"));
    EXPECT_FALSE(isOpen(morning, "2024/1/17 12:00"));
    // 17:00Z on Saturday is already 1:00 on Sunday at +08:00, while 15:00Z is still 23:00 on
    // Saturday.
    EXPECT_TRUE(isOpen(sundays, "2024/1/20 17:00Z"));
    EXPECT_FALSE(isOpen(sundays, "2024/1/20 15:00Z"));
    // With true as second argument the weekday is not asked, so a Wednesday passes.
    EXPECT_TRUE(sundays.IsInTime(DateTime::fromText("2024/1/17"), true));
    EXPECT_TRUE(isOpen(always, "2024/1/17 0:00"));
    EXPECT_TRUE(isOpen(always, "2024/1/17 23:59"));
}

TEST_F(TimeWindows, AreReadFromJson) {
    const auto period = json::read<TimePeriod>("{'dateBegin':'2024/1/1','weekdays':[1,5],'hourEnd':12}");
    EXPECT_EQ(period.weekdays.size(), 2u);
    EXPECT_EQ(period.hourEnd, 12);
    // A key that the JSON leaves out reads as empty text, the same as no end given to the
    // constructor.
    EXPECT_EQ(period.dateEnd, "");
}

TEST_F(TimeWindows, TextsOfDates) {
    // GetTC_DateEnd names the year when the period began in another one: 1/31 for january,
    // 2024/1/31 for sinceLastYear. GetTC_Until leaves the year out for both. The end of years lies
    // too far off, so a fixed text replaces the date in either.
    const TimePeriod january(kBegin, kEnd, 0), none, sinceLastYear("2023/12/1", kEnd, 0), years(kBegin, "2025/1/17", 0);
    EXPECT_EQ(january.GetTC_DateBegin(), "2024/1/1 00:00");
    EXPECT_EQ(january.GetTC_DateEnd(), "1/31");
    EXPECT_EQ(january.GetTC_DateEnd("until {0:dd}"), "until 31");
    EXPECT_EQ(sinceLastYear.GetTC_DateEnd(), "2024/1/31");
    EXPECT_EQ(years.GetTC_DateEnd(), "long");
    EXPECT_EQ(january.GetTC_Until("shop_until"), "until 1/31");
    EXPECT_EQ(sinceLastYear.GetTC_Until("shop_until"), "until 1/31") << "one end, one way to write it";
    EXPECT_EQ(TimePeriod("", kEnd, 0).GetTC_Until("shop_until"), "until 1/31");
    EXPECT_EQ(years.GetTC_Until("shop_until"), "long") << "no date to name";
    EXPECT_EQ(none.GetTC_DateBegin(), "always");
    // The number picks among the captions for a missing end, here the one ending in _2.
    EXPECT_EQ(none.GetTC_DateEnd("", 2), "open end");
    EXPECT_EQ(none.GetTC_HourEnd(), "to midnight");
    EXPECT_EQ(TimePeriod("", "", nullptr, 9, 17, 0).GetTC_HourEnd(), "to 17");
}

TEST_F(TimeWindows, RestOfDateWindows) {
    // Only the largest unit is written, rounded down. From noon, 12:00 on the next day is a full
    // day, while 11:59 is 23 hours and 59 minutes and reads "23 h". Less than a minute has a text
    // of its own.
    const std::pair<const char*, const char*> cases[] = {{"2025/1/17 18:00", "a year"}, {"2025/1/16 18:00", "365 d"},
                                                         {"2024/1/18 12:00", "1 d"},    {"2024/1/18 11:59", "23 h"},
                                                         {"2024/1/17 12:59", "59 min"}, {"2024/1/17 12:00:30", "soon"}};
    for (const auto& [end, expected] : cases)
        EXPECT_EQ(rest(TimePeriod(kBegin, end, 0), Rest::NORMAL), expected) << end;
    EXPECT_EQ(rest(TimePeriod(kBegin, "2024/1/17 11:00", 0), Rest::IS_EXPIRED), "over");
    EXPECT_EQ(rest(TimePeriod("", "2024/1/17 11:00", 0), Rest::IS_EXPIRED), "over") << "as of gifts";
    EXPECT_EQ(rest(TimePeriod(kBegin, "", 0), Rest::NO_LIMIT), "no limit");
}

TEST_F(TimeWindows, RestOfHoursAndWeekdays) {
    // These windows report IS_NOT_ARRIVED even while they are open, as at noon between 9 and 17,
    // and also once their hours have passed. Noon to 17 is written as 4 h, not 5.
    EXPECT_EQ(rest(TimePeriod("", "", nullptr, 9, 17, 0), Rest::IS_NOT_ARRIVED), "4 h");
    EXPECT_EQ(rest(TimePeriod("", "", nullptr, 9, 11, 0), Rest::IS_NOT_ARRIVED), "over");
    // Wednesday noon to the end of Sunday is four and a half days, rounded down.
    EXPECT_EQ(rest(TimePeriod("", "", {3}, 0, 0, 0), Rest::IS_NOT_ARRIVED), "4 d") << "up to Sunday's end";
}

TEST_F(TimeWindows, Today) {
    EXPECT_TRUE(TimePeriod::IsToday(DateTime::fromText("2024/1/17 0:00")));
    EXPECT_TRUE(TimePeriod::IsToday(DateTime::fromText("2024/1/17 23:59:59.999")));
    // The day ends with its last whole millisecond, so half a millisecond more no longer counts as
    // today.
    EXPECT_FALSE(TimePeriod::IsToday(DateTime::fromText("2024/1/17 23:59:59.9995")));
    // ShowRestTime compares with the device's clock, not the server's, so that clock is held at a
    // known day. A time on the same day shows as hours and minutes even if it has passed; another
    // day shows as a date.
    DeviceClock::hold();
    DeviceClock::set(DateTime::fromText("2024/3/7 20:00"));
    EXPECT_EQ(MiscUtilities::ShowRestTime(DateTime::fromText("2024/3/7 9:05")), "09:05");
    EXPECT_EQ(MiscUtilities::ShowRestTime(DateTime::fromText("2024/3/8 9:05")), "3/8");
}

TEST_F(TimeWindows, WidgetShowsBothDatesOrHides) {
    Object& object = Object::make("period");
    auto& widget = object.add<UITimePeriod>();
    auto& end = Object::make("end").add<UILabel>();
    widget.dateEnd = &end;
    // Setup writes into the linked label, which sits on an object of its own, and switches the
    // widget's object on or, without a period, off.
    widget.Setup(New<TimePeriod>(kBegin, kEnd, 0));
    EXPECT_EQ(end.text(), "1/31");
    EXPECT_TRUE(object.active());
    widget.Setup(nullptr);
    EXPECT_FALSE(object.active());
}

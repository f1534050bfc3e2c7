/*
 * Compares captured log lines with exact texts, for silencing, control characters, the stopwatch
 * and the panel. The tests begin with a reset, because the log handler and the clock outlive a
 * single test.
 */
#include <gtest/gtest.h>

#include "core/disable_engine_log.h"
#include "core/log_system.h"
#include "core/test_time_span.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/time/device_clock.h"

TEST(Logging, ASceneCanSilenceTheLog) {
    resetAll();
    int heard = 0;
    setLogHandler([&](LogLevel, std::string_view) { heard++; });
    logWarning("one");
    Object::make("silence").add<DisableEngineLog>();
    // Begun after "one", so it holds two lines, while heard stays at the 1 counted before the
    // silence.
    const LogCapture log;
    logWarning("two");
    logException("three");
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(log.lines.size(), 2u) << "tests still see them";
    resetAll();
}

TEST(Logging, WhatComesFromOutsideIsNoLineOfItsOwn) {
    resetAll();
    const LogCapture log;
    // The literal is split because a hex escape takes in every hex digit after it, so \x9B and the
    // 2 would become one number. CR, escape and U+009B each turn into a question mark, and the
    // text after the line break is indented.
    logWarning(
        "no date: 2024\r\nerror: all is lost \x1B[2J\xC2\x9B"
        "2J é");
    EXPECT_EQ(log.lines[0].text, "no date: 2024?\n    error: all is lost ?[2J?2J é");
}

TEST(Logging, TheStopwatchTellsEachStep) {
    resetAll();
    const LogCapture log;
    DeviceClock::hold();
    DeviceClock::set(DateTime::of(2024, 3, 7, 8, 9, 10));
    TestTimeSpan::SetPoint("early");
    TestTimeSpan::SetStart();
    for (const double ms : {1500.0, 250.7}) {
        DeviceClock::advance(TimeSpan::ofMilliseconds(ms));
        TestTimeSpan::SetPoint("load");
    }
    // Fractions are cut, not rounded: 10 s plus 1500 ms reads 11, another 250.7 ms makes 11.7507
    // and still reads 11, and the step is told as 250.
    const char* const expected[] = {"Plz set start first.", "Start at 3/24 08:09:10 [TestTimeSpan]",
                                    "Point at 3/24 08:09:11, last to this passed: 1500(ms) [load]",
                                    "Point at 3/24 08:09:11, last to this passed: 250(ms) [load]"};
    ASSERT_EQ(log.lines.size(), std::size(expected));
    for (size_t i = 0; i < std::size(expected); i++) EXPECT_EQ(log.lines[i].text, expected[i]);
}

TEST(Logging, ThePanelJoinsLines) {
    resetAll();
    Object& object = Object::make("log");
    Object& root = Object::make("root", object);
    auto& label = root.add<UILabel>();
    auto& panel = object.add<LogSystem>();
    panel.uiRoot = &root;
    panel.logLabel = &label;
    root.active(false);
    LogSystem::Msg("nobody listens");
    // A space goes before a message unless it starts with a line break: " a", " a b", " a b\nc".
    panel.LogMsg("a");
    panel.LogMsg("b");
    panel.LogMsg("\nc");
    EXPECT_EQ(label.text(), " a b\nc");
    EXPECT_TRUE(root.active());
}

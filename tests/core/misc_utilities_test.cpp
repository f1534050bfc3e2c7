/*
 * Checks a collection of independent helpers: number wrapping, Chinese numerals, lists of enum
 * members, fades, saving of pictures and a stopwatch. The pure functions are tried on tables of
 * edge values. The fades and the stopwatch depend on shared clocks, so their tests reset the state
 * first and then advance time by hand.
 */
#include "core/misc_utilities.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/draw/texture.h"
#include "engine/files/files.h"
#include "engine/files/temp_folder.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/sound/master_volume.h"
#include "engine/task/tasks.h"
#include "engine/time/device_clock.h"
#include "tests/support/pictures.h"

using Misc = MiscUtilities;

TEST(MiscUtilities, Numbers) {
    // The bounds may come in either order, and a value outside them is given back unchanged, like
    // 7 for 0 to 2.
    EXPECT_EQ(Misc::SnapToStep(0.25f, 0, 1, 2), 0);
    EXPECT_EQ(Misc::SnapToStep(0.75f, 1, 0, 2), 1);
    EXPECT_EQ(Misc::SnapToStep(7, 0, 2, 2), 7);
    // Results lie above -180 and up to 180, so -180 itself becomes 180 and 181 becomes -179.
    for (const auto& [angle, expected] : std::initializer_list<std::pair<float, float>>{
             {540, 180}, {-190, 170}, {180, 180}, {181, -179}, {-180, 180}, {0, 0}})
        EXPECT_EQ(Misc::WrapDegree(angle), expected) << angle;
    // Negative values wrap upwards, -7 in 5 giving 3 where the % of C++ gives -2. A max of 0
    // leaves the value as it is, and -1 gives 0.
    for (const auto& [value, max, expected] : std::initializer_list<std::array<int, 3>>{
             {-1, 5, 4}, {-7, 5, 3}, {-5, 5, 0}, {12, 5, 2}, {3, 0, 3}, {3, -1, 0}})
        EXPECT_EQ(Misc::WrapInt(value, max), expected) << value << " " << max;
    // The sign is kept, and between equal sizes the first argument wins.
    EXPECT_EQ(Misc::AbsMax(-3, 3), -3);
    EXPECT_EQ(Misc::AbsMin(-3.0f, 3.0f), -3);
    EXPECT_EQ(Misc::AbsMax(1, -2), -2);
    // 0.5 of 255 is 127.5 and is cut to 7F, -1 is clamped to 00, and alpha does not appear.
    EXPECT_EQ(Misc::ToRGBHex({1, 0.5f, -1, 0}), "FF7F00");
}

TEST(MiscUtilities, FinancialNumerals) {
    for (const auto& [n, expected] : std::initializer_list<std::pair<int, const char*>>{
             {7, "柒"}, {10, "拾"}, {15, "拾伍"}, {21, "貳拾壹"}, {30, "參拾"}, {105, "壹佰拾伍"}})
        EXPECT_EQ(Misc::GetCountRefundInfoInChinese(n), expected) << n;
}

namespace {
enum class Where : int { Phone, Tablet, Desktop };
}

TEST(MiscUtilities, ListsOfMembersSkipWhatIsNone) {
    // Names must match in case, so "tablet" is skipped like the empty entry, while "0" is taken as
    // the number of Phone.
    EXPECT_EQ(Misc::AnalysisDeviceConfigr<Where>("Desktop,tablet,,0").items(),
              (std::vector{Where::Desktop, Where::Phone}));
    EXPECT_TRUE(Misc::AnalysisDeviceConfigr<Where>("").empty());
}

TEST(MiscUtilities, FadesFollowRealTimeAndReachTheirEnd) {
    resetAll();
    NEEDS_SCREEN(8, 8);
    // With game time standing still, the fades can only advance by real time.
    GameClock::timeScale(0);
    int ended = 0;
    Tasks::start(nullptr, Misc::Fade([&] { ended++; }, 1, kTransparent, kWhite));
    Tasks::start(nullptr, Misc::FadeGlobalSound(1, 1, 0, [&] { ended++; }));
    // The expected values belong to 0.4 s: the volume has fallen from 1 to 0.6 and white has come
    // in to 0.4. The tolerance of 0.1 is one frame. Seven more frames pass the full second.
    for (int i = 0; i < 5; i++) runFrame(0.1);
    EXPECT_NEAR(MasterVolume::get(), 0.6f, 0.1f);
    EXPECT_NEAR(colorAt(takePicture("fade"), 4, 4).r, 0.4f, 0.1f);
    EXPECT_EQ(ended, 0);
    for (int i = 0; i < 7; i++) runFrame(0.1);
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(MasterVolume::get(), 0);
}

TEST(MiscUtilities, ASavedPictureReplacesALongerOne) {
    const TempFolder folder;
    const auto save = [](int width) { return Misc::SaveTextureToFile(New<Texture>(width, 1), "shots/one.png"); };
    // The long file comes first, since bytes left over from it would show after the short one.
    EXPECT_TRUE(save(900));
    EXPECT_TRUE(save(2));
    const std::string file = files::read(files::folders().applicationData + "/shots/one.png");
    EXPECT_EQ(file, Pixels(2, 1).png());
    EXPECT_FALSE(Misc::SaveTextureToFile(nullptr, "one.png"));
    const LogCapture log;
    // "shots" is a folder by now, so the writing fails and is logged.
    EXPECT_FALSE(Misc::SaveTextureToFile(New<Texture>(1, 1), "shots"));
    EXPECT_EQ(log.count(LogLevel::Error), 1);
}

TEST(MiscUtilities, StopwatchMarks) {
    resetAll();
    const LogCapture log;
    DeviceClock::hold();
    Misc::TimePassEvent("early", Misc::TimePassEventType::SinceBeginning);
    Misc::TimePassStart();
    // The marks fall 300, 600 and 900 ms after the start. SinceBeginning tells the time since the
    // mark before, 300 twice, and SinceLastTime the time since TimePassStart, 900.
    for (const auto type : {Misc::TimePassEventType::SinceBeginning, Misc::TimePassEventType::SinceBeginning,
                            Misc::TimePassEventType::SinceLastTime}) {
        DeviceClock::advance(TimeSpan::ofMilliseconds(300));
        Misc::TimePassEvent("load", type);
    }
    EXPECT_EQ(log.lines[0].text, "[TimePass] Must Start First.");
    EXPECT_EQ(log.lines[2].text, "[TimePass] load: 300(ms)");
    EXPECT_EQ(log.lines[3].text, "[TimePass] load: 300(ms)");
    EXPECT_EQ(log.lines[4].text, "[TimePass] load: 900(ms)");
}

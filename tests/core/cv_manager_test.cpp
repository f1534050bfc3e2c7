/*
 * Checks which line a card speaks, by kind, hour and period, and how its voice is played. A test
 * fills the table of lines, sets the server's clock and asks CVManager, either for random picks or
 * for a line by its index. Random picks are repeated and gathered into a sorted list, so that a
 * test can compare everything that may be heard with one string.
 */
#include "core/cv_manager.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/archive/zip_writer.h"
#include "engine/base/log.h"
#include "engine/bundle/bundle.h"
#include "engine/random/random.h"
#include "engine/sound/master_volume.h"
#include "engine/text/text_tools.h"
#include "engine/time/device_clock.h"
#include "masterdata/card_information.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/config_data.h"
#include "net/server_clock.h"
#include "tests/support/captions.h"
#include "tests/support/sounds.h"

namespace {

// Zone, seed and clock are fixed so that picks repeat from run to run. The card's dialog 7 is the
// id that the rows of the tests carry.
struct VoiceTest : testing::Test {
    VoiceTest() {
        setDeviceZone("+08:00");
        Random::seed(1);
        serverHour(12, 0);
        card->dialog = 7;
    }
    ~VoiceTest() override { setDeviceZone(""); }

    static void serverHour(int hour, int minute) {
        ServerClock::SetServerTime(DateTime::of(2024, 5, 29, hour, minute).unixMilliseconds());
    }
    // "home", "home_time 6", ...: each line says its own name.
    static void lines(std::initializer_list<std::string> names) {
        // The word before the blank selects the type and the number behind it becomes param1:
        // "home_time 6" gives type 4 with param1 6, "home" gives type 3 with 0.
        static const Map<Text, int> types{{"stage", 1}, {"attack", 2}, {"home", 3}, {"home_time", 4}, {"home_sp", 5}};
        std::string rows;
        for (const std::string& name : names) {
            const List<Text> parts = split(name, " ");
            rows += (rows.empty() ? "" : ",") + format("{'id':7,'type':{0},'lines':{'en':'{1}'},'param1':{2}}",
                                                       types.get(parts[0]), name,
                                                       parts.size() > 1 ? std::string(parts[1]) : "0");
        }
        CharLinesData::GetInstance()->SetDataInfo("[" + rows + "]");
    }
    // All lines that may be heard now.
    std::string candidates(CVType type = CVType::home) {
        // An index of -1 leaves the choice to chance, and sixty picks make it very unlikely that a
        // possible line is missed. The set drops repeats and sorts.
        std::set<std::string> heard;
        for (int i = 0; i < 60; i++) heard.insert(CVManager::GetManager()->PlayCV(0, type, -1, card).text);
        std::string all;
        for (const std::string& text : heard) all += (all.empty() ? "" : ", ") + text;
        return all;
    }

    const CaptionWorld world;
    const CardData::Row card = New<CardData::Information>();
};

}  // namespace

TEST_F(VoiceTest, LinesOfTheHourCountUntilTheNextOne) {
    lines({"home", "home_time 6", "home_time 12", "home_time 18"});
    // A line of the hour joins the plain ones from its hour on and gives way to the next: 6 still
    // counts at 11:59 but not at 12:00. Before the first hour there is none, not even that of last
    // evening.
    const std::tuple<int, int, const char*> cases[] = {{5, 59, "home"},
                                                       {6, 0, "home, home_time 6"},
                                                       {11, 59, "home, home_time 6"},
                                                       {12, 0, "home, home_time 12"},
                                                       {23, 0, "home, home_time 18"}};
    for (const auto& [hour, minute, expected] : cases) {
        serverHour(hour, minute);
        EXPECT_EQ(candidates(), expected) << hour << ":" << minute;
    }
    // The clock still stands at 23:00 from the last case. Both hours have passed, and the later
    // row wins although its hour is smaller.
    lines({"home", "home_time 12", "home_time 6"});
    EXPECT_EQ(candidates(), "home, home_time 6") << "in descending order the earlier ones never come";
}

TEST_F(VoiceTest, SpecialLinesComeInTheirPeriod) {
    lines({"home", "home_sp"});
    const auto period = [](const char* json) {
        ConfigStringData::GetInstance()->SetDataInfo(
            format("[{'key':'2_lobby_cv_home_sp_time','content':\"{0}\"}]", json));
        // The manager is destroyed after the entry has changed, so that the next call builds one
        // that works with the new period.
        CVManager::GetManager()->object().destroyNow();
    };
    EXPECT_EQ(candidates(), "home");
    period("{'dateBegin':'2024/5/1','dateEnd':'2024/6/1'}");
    EXPECT_EQ(candidates(), "home, home_sp");
    // 29 May 2024 was a Wednesday, so it lies within the dates but is not weekday 0.
    period("{'dateBegin':'2024/5/1','dateEnd':'2024/6/1','weekdays':[0]}");
    EXPECT_EQ(candidates(), "home");
    // A period without an end does not count as open; the special line stays away.
    period("{'dateBegin':'2024/5/1'}");
    EXPECT_EQ(candidates(), "home");
    const LogCapture log;
    period("tomorrow");
    EXPECT_EQ(candidates(), "home");
    EXPECT_TRUE(log.contains("home sp time parse error: "));
}

// Lines of the hour and special ones do not count as words at home: hour 0 has passed by noon, yet
// "attack" is spoken. Only home falls back like this, and not for a card with isMain set.
TEST_F(VoiceTest, WhoHasNoWordsAtHomeSpeaksAsInBattle) {
    lines({"attack", "home_time 0", "home_sp"});
    EXPECT_EQ(candidates(), "attack");
    const LogCapture log;
    EXPECT_EQ(candidates(CVType::stage), "");
    EXPECT_TRUE(log.contains("Didn't match any type at stage."));
    card->isMain = true;
    EXPECT_EQ(candidates(), "");
}

TEST_F(VoiceTest, AVoiceIsHeardAtItsOwnVolumeAndCutsOffTheLast) {
    const std::string path = world / "cv_pip";
    {
        ZipWriter file(path);
        file.add("home_0.wav", soundFile(2));
        file.add("hello.wav", soundFile(3));
        file.save();
    }
    const Bundle bundle("cv_pip", path);
    card->cv = "cv_pip";
    CharLinesData::GetInstance()->SetDataInfo(
        "[{'id':7,'type':3,'lines':{'en':'Hm'}},"
        "{'id':7,'type':3,'lines':{'en':'Hello'},'voice':'hello','face':'happy','faceanimate':['nod']},"
        "{'id':7,'type':3,'lines':{'en':'...'},'voice':'missing'}]");
    CVManager& voices = *CVManager::GetManager();
    voices.SetVolume(0.5f);
    MasterVolume::set(0);
    // A line without a voice of its own plays the sound named after its type and index, "home_0".
    // Its two seconds become endSec.
    EXPECT_EQ(voices.PlayCV(0, CVType::home, 0, card).endSec, 2);
    // The master volume is 0, yet the voice is heard at the 0.5 of its manager.
    EXPECT_EQ(heard(), "home_0 0.5");
    const CVManager::Line hello = voices.PlayCV(0, CVType::home, 1, card);
    EXPECT_EQ(heard(), "hello 0.5");
    EXPECT_EQ(hello.endSec, 3);
    EXPECT_EQ(hello.faceID, "happy");
    EXPECT_EQ(hello.faceAnimation.items(), std::vector<Text>{"nod"});
    // A sound that cannot be found costs only the sound: the text still comes, with endSec 0.
    const CVManager::Line silent = voices.PlayCV(0, CVType::home, 2, card);
    EXPECT_EQ(silent.text, "...");
    EXPECT_EQ(silent.endSec, 0);
}

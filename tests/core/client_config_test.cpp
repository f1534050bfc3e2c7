/*
 * Checks settings that are kept by key in three files, one each for texts, numbers and switches,
 * and custom ones that have files of their own. The tests set values through ClientConfig and read
 * them back either there or from the files. In between, resetAll stands for a restart: it drops
 * what is in memory, while the files in the temporary folder stay.
 */
#include "core/client_config.h"

#include <gtest/gtest.h>

#include "core/local_file_handler.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/files/temp_folder.h"
#include "engine/time/zone.h"
#include "masterdata/config_data.h"
#include "net/new_day.h"
#include "net/server_clock.h"
#include "tests/support/full_disk.h"

// The members exist before the constructor's body and outlast the destructor's, so both resets run
// while the temporary folder is there.
class ClientConfigTest : public testing::Test {
protected:
    ClientConfigTest() { resetAll(); }
    ~ClientConfigTest() override { resetAll(); }

    // The flag has to suit the file: texts and custom settings are stored plainly, numbers and
    // switches enciphered.
    static Text fileOf(std::string_view name, bool enciphered) {
        return LocalFileHandler::instance->Load(name, enciphered);
    }
    const TempFolder folder;
};

TEST_F(ClientConfigTest, AFreshDeviceGetsTheDefaultsInThreeFiles) {
    EXPECT_FLOAT_EQ(ClientConfig::Get<float>("volumn_bgm"), 0.8f);
    EXPECT_TRUE(ClientConfig::Get<bool>("system_playEventWhenMainStory"));
    EXPECT_EQ(fileOf("clientSetting_string", false),
              R"({"lastUpdate_announcement":"","lastUpdate_lobbyPopUp":"","pointHintList":""})");
    const Text numbers = fileOf("clientSetting_number", true);
    // 0.8f is not exactly 0.8, and it is written with the digits of a double, hence
    // 0.800000011920929. The value 1 is exact and stays short.
    EXPECT_TRUE(numbers.ends_with(R"("volumn_bgm":0.800000011920929,"volumn_sfx":0.800000011920929,"volumn_cv":1})"))
        << numbers;
    EXPECT_TRUE(fileOf("clientSetting_bool", true).starts_with(R"({"battle_autoNextQuest":false,)"));
}

// The 0 from the first read does not stick: once the list of languages exists, the next start
// picks 3 from it.
TEST_F(ClientConfigTest, ALanguageIsChosenOnceThereAreSome) {
    EXPECT_EQ(ClientConfig::Get<int>("system_language"), 0);
    files::write(files::folders().shipped + "/StaticData/LangMaintain.json", "[{'id':3,'tag':'en'}]");
    resetAll();
    EXPECT_EQ(ClientConfig::Get<int>("system_language"), 3);
}

// One key holds a number, a switch and a text side by side, and the type asked for decides which
// is read. 2.5 read as int gives 2.
TEST_F(ClientConfigTest, KindsAreApartAndConvert) {
    EXPECT_TRUE(ClientConfig::Set("k", 2.5f));
    EXPECT_TRUE(ClientConfig::Set("k", true));
    EXPECT_TRUE(ClientConfig::Set("k", "x"));
    EXPECT_EQ(ClientConfig::Get<int>("k"), 2);
    EXPECT_EQ(ClientConfig::Get<double>("k"), 2.5);
    EXPECT_TRUE(ClientConfig::Get<bool>("k"));
    EXPECT_EQ(ClientConfig::Get<Text>("k"), "x");
    EXPECT_EQ(ClientConfig::Get<int>("absent"), 0);

    const LogCapture log;
    // A 64-bit integer is refused with false and a log line instead of being narrowed.
    EXPECT_FALSE(ClientConfig::Set("k", int64_t(3)));
    EXPECT_TRUE(log.contains("Non-implement type, Type(long), Name(long)"));
}

TEST_F(ClientConfigTest, WhatIsSetIsThereInTheNextRun) {
    ClientConfig::Set("a", 1);
    // With true as the third argument the value waits in memory for the next ordinary Set. So "b"
    // is saved along with "c", but "d" has no successor and reads as 0 after the restart.
    ClientConfig::Set("b", 2, true);  // with the next one
    ClientConfig::Set("c", 3);
    ClientConfig::Set("d", 4, true);  // too late
    resetAll();
    for (const auto& [key, value] : Map<Text, int>{{"a", 1}, {"b", 2}, {"c", 3}, {"d", 0}})
        EXPECT_EQ(ClientConfig::Get<int>(key), value) << key;
}

TEST_F(ClientConfigTest, WhatTheDiskDoesNotTakeHoldsUntilTheEnd) {
    // Has to exist before Set, so that the save fails while the value in memory still changes.
    const FullDisk full;
    ClientConfig::Set("volumn_bgm", 0.5f);
    EXPECT_EQ(ClientConfig::Get<float>("volumn_bgm"), 0.5f);
    EXPECT_TRUE(ClientConfig::Get<bool>("system_playEventWhenMainStory"));
}

TEST_F(ClientConfigTest, DamagedFilesCountAsMissing) {
    // Text that is no Base64, text that merely has its form, and JSON with something behind it.
    // Each goes into all three files.
    for (const char* damage : {"no cipher text!", "QUJD", "{}x"}) {
        for (const auto file :
             {ClientConfig::FILE_PATH_FOR_STRING, ClientConfig::FILE_PATH_FOR_BOOL, ClientConfig::FILE_PATH_FOR_NUMBER})
            LocalFileHandler::instance->Save(damage, file, false);
        // Without this the values in memory would answer and the damaged files would not be read.
        resetAll();
        EXPECT_EQ(ClientConfig::Get<double>("volumn_cv"), 1) << damage;
        EXPECT_EQ(ClientConfig::Get<Text>("pointHintList"), "") << damage;
    }
}

TEST_F(ClientConfigTest, FilesWrittenByHandAreEmptiedAtTheStart) {
    LocalFileHandler::instance->Save(R"({"battle_autoMode":true})", "clientSetting_bool", false);
    ClientConfig::PreCheckFile();
    EXPECT_FALSE(ClientConfig::Get<bool>("battle_autoMode"));
}

TEST_F(ClientConfigTest, KnowsWhatWasWatchedToday) {
    // It is 23:00 in the east, where the server is, and morning for the player.
    constexpr int64_t kLate = 1'772'463'600'000, kHour = 3'600'000;
    // The server's day is 2 March 2026 here: 15:00 UTC is 23:00 at +8 and 10:00 in New York.
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key": "_timeZone", "content": 8}])");
    setDeviceZone("America/New_York");
    ServerClock::SetServerTime(kLate);
    const auto watched = [] { return ClientConfig::AlreadyWatched("lastUpdate_announcement"); };
    EXPECT_FALSE(watched());
    ClientConfig::Set("lastUpdate_announcement", "2026/03/01");
    EXPECT_FALSE(watched());
    ClientConfig::Set("lastUpdate_announcement", serverDay());
    EXPECT_TRUE(watched());
    ClientConfig::Set("lastUpdate_announcement", "2026/04/01");
    EXPECT_FALSE(watched()) << "the server's clock was ahead once";
    ClientConfig::Set("lastUpdate_announcement", serverDay());
    // Now it is 01:00 on 3 March for the server but noon on 2 March in New York, so the device's
    // day would give the wrong answer.
    ServerClock::SetServerTime(kLate + 2 * kHour);
    EXPECT_FALSE(watched()) << "the server's next day has begun";
    setDeviceZone("");
}

TEST_F(ClientConfigTest, CustomSettingsLiveInAFileOfTheirOwn) {
    Map<Text, int> teams;
    EXPECT_EQ(ClientConfig::CustomGet(teams, "teamTypeIndex", "normal"), 0);
    ClientConfig::CustomSet(teams, "teamTypeIndex", "normal", 3);
    // An empty map, as after a restart, so the 3 can only come from the file.
    Map<Text, int> later;
    EXPECT_EQ(ClientConfig::CustomGet(later, "teamTypeIndex", "normal"), 3);
    EXPECT_EQ(fileOf("clientSetting_teamTypeIndex", false), R"({"normal":3})");
}

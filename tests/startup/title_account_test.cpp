/*
 * Follows a player's account through unreadable and damaged cache files, a move to another device
 * and a clearing of downloads. The tests play through the title by clicks and then compare the
 * cached account id with the one noted before. The cache lies on the disk in two copies, so a test
 * that wants it gone or broken has to treat both. An account id is known once the lobby has been
 * reached, which is why each test goes there first.
 */
#include <filesystem>

#include "core/system_config.h"
#include "engine/device/device.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/user_info.h"
#include "startup/title_mode.h"
#include "tests/support/road.h"

class TitleAccountTest : public RoadTest {
protected:
    // Returns a reference into the present cache, so the tests copy it into a Text of their own
    // before they restart.
    static const Text& account() { return ClientData::instance->myLocalDataCache->seqID; }
    static void openSettings(const char* button) {
        player::click("menuButton");
        player::click(button);
    }
    // A failed ASSERT leaves only this helper: the button is not clicked, but the calling test
    // goes on.
    static void answer(const char* button, const char* expected) {
        ASSERT_TRUE(player::waitFor([&] { return message() == expected; })) << message();
        player::click(std::string("MsgBox/") + button);
    }
};

TEST_F(TitleAccountTest, NoNewOneBeginsWithoutAWord) {
    launch(), reachStart(), reachLobby();
    const Text mine = account();
    const std::string file = files::folders().persistent + "/userDataCache";
    const std::string whole = files::read(file);
    const auto isTold = [](const char* words) {
        return player::waitFor([&] { return message().find(words) != std::string::npos; });
    };
    // The disk gives neither copy for a while.
    for (const char* copy : {"", "_copy"}) {
        files::remove(file + copy);
        // A link to itself exists but cannot be opened, so the file is unreadable rather than
        // missing. A missing file would look like a new player's device.
        std::filesystem::create_symlink(file + copy, file + copy);
    }
    restart();
    ASSERT_TRUE(isTold("cannot be read at the moment")) << message();
    player::click("MsgBox/ButtonOK");
    // The first OK tries again while the links are still there, so the same message has to return.
    // The second OK comes after the files are restored and leads on to the start.
    ASSERT_TRUE(isTold("cannot be read at the moment")) << message();
    for (const char* copy : {"", "_copy"}) {
        files::remove(file + copy);
        files::write(file + copy, whole);
    }
    player::click("MsgBox/ButtonOK");
    reachStart();
    EXPECT_EQ(account(), mine);

    std::string damaged = whole;
    // One flipped bit keeps the length the same, so the damage shows in the content alone.
    damaged[5] ^= 1;
    for (const char* copy : {"", "_copy"}) files::write(file + copy, damaged);
    // The second start must tell the same again, since the first one was left without an answer
    // and may not have replaced anything.
    for (int start = 0; start < 2; start++) {
        restart();
        ASSERT_TRUE(isTold("Move my account")) << message();
    }
    EXPECT_EQ(files::read(file), damaged) << "nothing new before the player knows";
    player::click("MsgBox/ButtonOK");
    reachStart();
    // After the OK the player stands at the start without an account, and the damaged bytes are
    // kept beside the cache.
    EXPECT_EQ(account(), "");
    EXPECT_EQ(files::read(file + ".damaged"), damaged);
}

TEST_F(TitleAccountTest, AnotherDeviceTakesTheAccountOver) {
    launch();
    reachStart();
    reachLobby();
    const Text mine = account();
    call("GetTransferID");

    // With both copies gone and another device id, nothing local leads back to the old account.
    // Only the transfer code can.
    for (const char* copy : {"/userDataCache", "/userDataCache_copy"})
        files::remove(files::folders().persistent + copy);
    device().id = "another device";
    restart();
    reachStart();
    openSettings("transferBtn");
    player::click("InputBox/ButtonYes");
    answer("ButtonYes", "The transfer code is missing. Enter it again?");
    const auto enter = [](const std::string& code) {
        player::click("Input");
        player::type(code);
        player::click("InputBox/ButtonYes");
    };
    enter("WISP0");
    answer("ButtonOK", "This transfer code does not work.\nNobody knows this transfer code.");
    EXPECT_TRUE(isShown("StartButton"));
    EXPECT_EQ(account(), "");

    // The request breaks off with a connection message and no account is taken over. The same code
    // must still work on the next try.
    server.faults.add("half@UseTransferID");
    openSettings("transferBtn");
    enter("WISP" + mine);
    ASSERT_TRUE(player::waitFor([] { return message().find("check your connection") != std::string::npos; }));
    player::click("MsgBox/ButtonOK");
    EXPECT_EQ(account(), "");

    openSettings("transferBtn");
    enter("WISP" + mine);
    answer("ButtonOK", "Welcome back!\nYour account is now on this device.");
    reachStart();
    EXPECT_EQ(TitleMode::instance->PublicID->text(), "Player ID: P" + mine);
    reachLobby();
    EXPECT_EQ(account(), mine);
    EXPECT_EQ(ClientData::instance->myProfile->name, "Player");
}

TEST_F(TitleAccountTest, DamagedDownloadsCanBeClearedAway) {
    launch();
    reachStart();
    reachLobby();
    const Text mine = account();
    const std::string bundles = files::folders().persistent + "/bundles",
                      banners = files::folders().persistent + "/banner";
    EXPECT_TRUE(std::filesystem::exists(bundles));
    files::write(banners + "/old", "picture");

    restart();
    SystemConfig::instance->UseServer("127.0.0.1", std::to_string(server.port()));  // what a real one would begin with
    reachStart();
    openSettings("clearCache");
    player::click("ButtonYes");
    answer("ButtonOK", "The downloaded files have been deleted.");
    // The bundle folder itself is gone, while for banners just the old picture is checked. The
    // account has to outlive both.
    EXPECT_FALSE(std::filesystem::exists(bundles));
    EXPECT_FALSE(files::exists(banners + "/old"));
    reachStart();
    reachLobby();
    EXPECT_EQ(account(), mine);
}

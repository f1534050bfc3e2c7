/*
 * Fills the disk while the game runs and frees it again, to check that the player is told, that a
 * retry goes on and that nothing saved is lost. The shortage lasts as long as a FullDisk object
 * lives: the fixture keeps one in an optional, between fill() and makeRoom(), and the test without
 * the fixture keeps a local one. The tests with the fixture walk the game from launch to lobby and
 * compare the account's ID.
 */
#include "tests/support/full_disk.h"

#include <filesystem>
#include <optional>

#include "app/steps.h"
#include "engine/base/error.h"
#include "engine/bundle/bundle_cache.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "tests/support/road.h"

class FullDiskTest : public RoadTest {
protected:
    void fill() { full.emplace(); }
    void makeRoom() { full.reset(); }
    static const Text& account() { return ClientData::instance->myLocalDataCache->seqID; }
    // The message comes some frames after its cause, so this polls for it; a false result means
    // that the time ran out.
    static bool isTold(const char* words) {
        return player::waitFor([&] { return message().find(words) != std::string::npos; }, 60);
    }

private:
    std::optional<FullDisk> full;
};

TEST_F(FullDiskTest, EachStepOfTheFirstStartSaysSoAndGoesOnWhenThereIsRoom) {
    fill();
    launch();
    player::click("done");
    ASSERT_TRUE(isTold("could not be saved")) << message();
    player::click("ButtonNo");
    makeRoom();
    player::click("RetryButton");
    ASSERT_TRUE(player::waitFor([] { return isShown("StartButton"); })) << message();

    fill();
    player::click("StartButton");
    ASSERT_TRUE(isTold("storage is full")) << message();
    EXPECT_EQ(account(), "") << "the next start would make another account";
    player::click("ButtonOK");
    makeRoom();
    player::click("StartButton");
    ASSERT_TRUE(player::waitFor([] { return isIn("1_Download_Avatar"); })) << message();

    fill();
    player::click("ButtonOK");  // to the size of the download
    ASSERT_TRUE(isTold("storage is full")) << message();
    makeRoom();
    // The predicate acts as well as asks: each poll closes the message, if it is still there, and
    // taps through whatever lies between here and the lobby.
    ASSERT_TRUE(player::waitFor([] {
        tapThroughStory();
        player::tryClick("ButtonOK");
        player::tryClick("GoNextSceneButton");
        return isIn("2_Lobby");
    })) << message();

    // This has to be a copy, as account() returns a reference into the state of the running game
    // and restart() comes before the comparison.
    const Text mine = account();
    fill();
    restart();
    reachStart();
    makeRoom();  // for the server, which shares this program's disk
    reachLobby();
    EXPECT_EQ(account(), mine);
}

TEST(FullDisk, LeavesTheBundlesThatAreThere) {
    const TempFolder folder;
    bundleCache::store("icon", "", "bytes");
    const FullDisk full;
    // The same bytes again are no error on a full disk. Other bytes throw, and the old ones must
    // still be readable afterwards.
    bundleCache::store("icon", "", "bytes");
    EXPECT_THROW(bundleCache::store("icon", "", "newer"), GameError);
    EXPECT_EQ(files::read(bundleCache::path("icon", "")), "bytes");
}

TEST_F(FullDiskTest, ATransferCodeIsNotSpentInVain) {
    launch();
    reachStart();
    reachLobby();
    const Text mine = account();
    call("GetTransferID");
    // With both copies gone the device no longer knows the account, so only the transfer code
    // leads back to it.
    for (const char* copy : {"/userDataCache", "/userDataCache_copy"})
        files::remove(files::folders().persistent + copy);
    restart();
    reachStart();

    const auto enterCode = [&] {
        player::click("menuButton");
        player::click("transferBtn");
        player::click("Input");
        player::type("WISP" + mine);
        player::click("InputBox/ButtonYes");
    };
    fill();
    enterCode();
    ASSERT_TRUE(isTold("storage is full")) << message();
    player::click("ButtonOK");
    makeRoom();

    const auto inTheWay = [](const char* copy) { return files::folders().persistent + copy; };
    for (const char* copy : {"/userDataCache", "/userDataCache_copy"}) {
        files::remove(inTheWay(copy));
        // A folder that is not empty stands where the file belongs, so saving fails although the
        // disk has room.
        std::filesystem::create_directories(inTheWay(copy) + "/x");
    }
    enterCode();
    ASSERT_TRUE(isTold("could not be saved on this device")) << message();
    for (const char* copy : {"/userDataCache", "/userDataCache_copy"}) std::filesystem::remove_all(inTheWay(copy));
    player::click("ButtonYes");
    ASSERT_TRUE(isTold("Welcome back!")) << message();
    EXPECT_EQ(account(), mine);
}

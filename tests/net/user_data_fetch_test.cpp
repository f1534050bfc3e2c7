/*
 * Runs GetUserData against a test server and checks which collections a request names, when
 * requests may overlap and how failures end. The fixture logs in and adds a dialog; the tests then
 * send fetches whose callback raises one shared counter. They wait for that counter, for the
 * number of requests the server received, or for a dialog text. Faults are added before the fetch
 * they are meant to disturb.
 */
#include "core/caption.h"
#include "core/client_config.h"
#include "core/my_scene_manager.h"
#include "engine/records/json.h"
#include "engine/scene/scene.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/server_api.h"
#include "tests/support/dialog.h"
#include "tests/support/online.h"

class UserDataFetchTest : public OnlineTest {
protected:
    UserDataFetchTest() {
        ClientData::instance->UpdateLocalDataCache(server.join("device").id, "", "device");
        call("Login");
        addDialog();
    }
    void fetch(List<Text> collections, bool retries = false, bool forced = true) {
        ServerAPI::GetUserData(collections, retries, false, [this] { arrived++; }, forced);
    }
    size_t sent() const { return server.received("GetUserData").size(); }
    std::string asked() const { return json::write(server.received("GetUserData").back().param["collectionList"]); }

    int arrived = 0;
};

TEST_F(UserDataFetchTest, AsksForTheDailySetUntilTheDaysNewsWereSeen) {
    fetch({"Item", "Shop"});
    EXPECT_TRUE(player::waitFor([&] { return arrived == 1; }));
    EXPECT_EQ(asked(), R"(["Item","Shop","UserData","Card","Asset","Qualify","Support","LoginBonus","Flag","PlayLog",)"
                       R"("Benefit","Cashier","campaign","Preset"])");
    EXPECT_TRUE(ClientData::instance->myProfile);

    // Storing the server's current day marks the news as seen. From here the daily set is left
    // out, and the added "campaign" goes along once: the third fetch asks for nothing.
    ClientConfig::Set(ofPlayer("lastUpdate_announcement"), Text(serverDay()));
    ServerAPI::UserDataAdditionUpdateList.add("campaign");
    fetch({"Item"});
    EXPECT_TRUE(player::waitFor([&] { return arrived == 2; }));
    EXPECT_EQ(asked(), R"(["Item","campaign"])");
    fetch(nullptr);
    EXPECT_TRUE(player::waitFor([&] { return arrived == 3; }));
    EXPECT_EQ(asked(), "[]");
}

TEST_F(UserDataFetchTest, OnlyForcedFetchesOverlap) {
    server.faults.add("slow=0.2@GetUserData");
    fetch({"Item"}, false, false);
    fetch({"Card"}, false, false);
    // The first fetch is still under way, so the unforced second one is dropped while this forced
    // one goes out: two requests, two arrivals.
    fetch({"Card"}, false, true);
    EXPECT_TRUE(player::waitFor([&] { return arrived == 2; }));
    player::frames(5);
    EXPECT_EQ(sent(), 2u);
    fetch({"Card"}, false, false);
    EXPECT_TRUE(player::waitFor([&] { return arrived == 3; }));
}

TEST_F(UserDataFetchTest, GivesUpAfterSomeRetries) {
    server.faults.add("refuse=-9:no@GetUserData*0");
    fetch({"Item"}, true);
    EXPECT_TRUE(player::waitFor([&] { return !dialogMessage().empty(); }, 60));
    // One first attempt and three retries.
    EXPECT_EQ(sent(), 4u);
    EXPECT_TRUE(dialogMessage().starts_with(Caption::Get("2_lobby_getUserData_tooManyTimes")));
    EXPECT_EQ(arrived, 0);

    // From then on it counts anew.
    server.faults.clear();
    fetch({"Item"}, true);
    EXPECT_TRUE(player::waitFor([&] { return arrived == 1; }));
}

TEST_F(UserDataFetchTest, HiccupsOfALongPlayDoNotAddUp) {
    // Six failures are more than one fetch survives, so this passes only if a success resets the
    // count.
    for (int i = 1; i <= 6; i++) {
        server.faults.add("status=500@GetUserData");
        fetch({"Item"}, true);
        EXPECT_TRUE(player::waitFor([&] { return arrived == i; })) << dialogMessage();
    }
}

TEST_F(UserDataFetchTest, OnTheTitleNobodyWaitsForWhatWasAskedBefore) {
    Scene::define("0_Title", [] {});
    server.faults.add("status=500@GetUserData*0");
    fetch({"Item"}, true);
    EXPECT_TRUE(player::waitFor([&] { return sent() == 1; }));
    server.faults.add("slow=0.3@GetUserData");
    fetch({"Card"}, true);
    MySceneManager::SwitchScene(MySceneManager::TITLE);
    // Two requests went out before the switch, so a third would be a retry that outlived it.
    EXPECT_FALSE(player::waitFor([&] { return arrived > 0 || sent() > 2; }, 20));
}

TEST_F(UserDataFetchTest, WithoutRetriesAFailureIsShown) {
    server.faults.add("refuse=-9:no@GetUserData");
    fetch({"Item"});
    EXPECT_TRUE(player::waitFor([&] { return !dialogMessage().empty(); }));
    EXPECT_EQ(dialogMessage().substr(0, 3), "no\n");
    EXPECT_EQ(arrived, 0);
}

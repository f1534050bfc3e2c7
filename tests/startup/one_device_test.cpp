/*
 * Lets two accounts take turns on one device and checks that greetings, team and favourite cards
 * stay with the account they belong to. The constructor plays the first account into the lobby and
 * registers the second on the server. hand() then changes the account by transfer code, and
 * found() closes the greeting pages and sums up what is left as one line of text. As found() uses
 * up the greetings, its order among the calls matters.
 */
#include "cards/chara_profile.h"
#include "core/client_config.h"
#include "core/local_file_handler.h"
#include "engine/base/reset.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_data.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/new_day.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_pop_manager.h"

// Two people play on one device, each with an account of his own.
struct OneDeviceTest : RoadTest {
    OneDeviceTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby(false);
        first = LocalDataCacheObject::account();
        second = server.join("another device").id;
        // Sets the codes on the server directly, in the form that hand() types, so no player has
        // to ask for one first.
        for (const Text& id : {first, second}) server.findPlayer(id)->data.set("transferID", "WISP" + id);
    }
    // The other one takes the device and opens his account by its code.
    void hand(const Text& player) {
        restart(), reachStart();
        player::click("menuButton");
        player::click("transferBtn");
        player::click("Input"), player::type("WISP" + player);
        player::click("InputBox/ButtonYes");
        ASSERT_TRUE(player::waitFor([] { return message().starts_with("Welcome back"); })) << message();
        player::click("MsgBox/ButtonOK");
        reachStart(), reachLobby(false);
        ASSERT_EQ(LocalDataCacheObject::account(), player);
    }
    // What greets the player, and then what he finds.
    static std::string found() {
        std::string all;
        // Each round notes the page on top and closes it with Escape; the 60 frames let the next
        // one open. A page that comes twice is therefore listed twice.
        for (player::frames(60); UIPopManager::GetInstance()->IsPopping(); player::frames(60)) {
            for (const char* page : {"OshirasePanel", "UILoginBonus", "UIPopupBanner"})
                if (isShown("prefab_" + std::string(page))) all += page + std::string(" ");
            player::key(Key::Escape);
        }
        // The stored index starts at 0: index 2 gives "team 3".
        all += "team " + std::to_string(ClientData::instance->GetTeamStatus("normal") + 1);
        for (const int card : CardData::GetFavoriteList()) all += " heart " + std::to_string(card);
        return all;
    }
    static constexpr const char* kAllNew = "OshirasePanel UILoginBonus UIPopupBanner UIPopupBanner team 1";

    Text first, second;
};

TEST_F(OneDeviceTest, EachIsGreetedAndHasHisOwnTeamAndHearts) {
    EXPECT_EQ(found(), kAllNew);
    player::click("team");
    // Two clicks lead from team 1 to team 3.
    for (int i = 0; i < 2; i++) player::click("changeTeamUIRoot/more"), player::frames(60);
    player::key(Key::Escape), player::frames(60);
    player::click("companions");
    player::click("00000001.00_00001004"), player::frames(60);
    player::click("favoriteBtn");

    hand(second);
    EXPECT_EQ(found(), kAllNew);
    hand(first);
    // No page is named, because this account has already been greeted today.
    EXPECT_EQ(found(), "team 3 heart 1004");
}

// Until then the device kept one choice for all.
TEST_F(OneDeviceTest, WhoHadTheDeviceBeforeAnUpdateKeepsWhatHeHasChosen) {
    const std::string today = serverDay();
    // Drops the state of the running game, so that the next start reads the files written below.
    resetAll();
    const auto& files = *LocalFileHandler::instance;
    // These files name no account. Their content must go to the first account, which had the
    // device, although the second one is the next to log in.
    files.Save(R"({"favoriteCardList":"[1004]","lastUpdate_announcement":")" + today + R"("})",
               ClientConfig::FILE_PATH_FOR_STRING, false);
    files.Save(R"({"normal":2})", "clientSetting_teamTypeIndex", false);
    hand(second);
    EXPECT_EQ(found(), kAllNew);
    hand(first);
    EXPECT_EQ(found(), "UIPopupBanner UIPopupBanner team 3 heart 1004");
}

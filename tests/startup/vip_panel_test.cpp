/*
 * Opens the VIP panel in the lobby and leafs from the player's level 0 up to level 3 and back,
 * comparing privileges, title and gift hint at each stop.
 */
#include "startup/vip_panel.h"

#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/road.h"

using VIPPanelTest = RoadTest;

TEST_F(VIPPanelTest, ShowsWhatEachLevelBringsFromThePlayersOwnOn) {
    launch();
    reachStart();
    reachLobby();
    // Marks the gift of level 2 as taken before the panel opens, so the hint must show at that
    // level and at no other visited here.
    ClientData::instance->myProfile->vipLevelGiftsLog = {2};
    const Ref<Object> page = LobbyMode::OpenUI("prefab", "VIPPanel", true, true);
    const VIPPanel& panel = *page->get<VIPPanel>();
    const auto shows = [&](const char* level, int privileges, bool hasTitle, bool isReceived) {
        EXPECT_TRUE(player::waitFor([&] { return panel.conditionTable->counter() == privileges; }, 5)) << level;
        EXPECT_EQ(panel.vipLevel_preview->text(), level);
        EXPECT_EQ(panel.titleObject->object().active(), hasTitle) << level;
        EXPECT_EQ(panel.alreadyReceivedRewardHint->active(), isReceived) << level;
    };
    shows("Level 0", 4, false, false);
    player::click("btn_next");
    shows("Level 1", 4, false, false);
    player::click("btn_next");
    shows("Level 2", 5, false, true);
    player::click("btn_next");
    shows("Level 3", 5, true, false);
    EXPECT_TRUE(player::waitFor([&] { return panel.rewardTable->counter() == 1; }, 5));
    // Three clicks lead from level 3 back to 0, and the other two must not go below it.
    for (int i = 0; i < 5; i++) player::tryClick("btn_prev"), player::frames(20);
    shows("Level 0", 4, false, false);
}

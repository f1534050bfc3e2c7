#include "story/memory_panel.h"

#include "core/client_config.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "story/event_mode.h"
#include "story/memory_panel_quest.h"
#include "tests/support/road.h"

namespace {

// Somebody who has passed the first six quests but the fifth.
struct MemoryPanelTest : RoadTest {
    void open() {
        launch(), reachStart(), reachLobby();
        ClientData::instance->myQuestProgress = {{"1", {{"1", {0}}, {"2", {0}}, {"3", {0}}, {"4", {0}}, {"6", {0}}}}};
        player::clickWhenShown("stories");
        ASSERT_TRUE(player::waitFor([] { return isShown("questScrollView"); }));
        player::frames(30);
    }
    static void watch() {
        ASSERT_TRUE(player::waitFor([] { return EventMode::eventRunning(); }));
        player::frames(40);
    }
};

}  // namespace

TEST_F(MemoryPanelTest, OnlyWhatThePlayerHasSeenIsThere) {
    open();
    std::string quests;
    LobbyMode::instance->object().eachInChildren<MemoryPanelQuest>([&](MemoryPanelQuest& row) {
        if (row.object().isActiveInScene()) quests += row.questNameLabel->text() + "/";
    });
    EXPECT_EQ(quests, "Lamp shed/Long stairs/Juniper's rock/Murk's tower/");
}

TEST_F(MemoryPanelTest, StoriesFollowEachOtherUntilOneIsSkipped) {
    open();
    player::click("autoPlayStoryMode");
    EXPECT_TRUE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto));
    player::click("1_002");
    player::clickWhenShown("ButtonOK");
    for (int story = 0; story < 2; story++) {
        watch();
        EXPECT_TRUE(player::waitFor([] { return !EventMode::eventRunning(); }, 60)) << "by itself";
    }
    watch();
    player::click("skipBtn");
    player::frames(200);
    EXPECT_FALSE(EventMode::eventRunning());
    player::clickWhenShown("back");
    EXPECT_TRUE(player::waitFor([] { return !isShown("questScrollView"); }));
}

/*
 * Walks through the lobby's page of stories as a player does: which quests it lists, how stories
 * follow each other or are skipped, and how an old battle is fought again. The tests start the
 * program, reach the lobby and then click by object name, waiting for pages and stories in
 * between. The first fixture sets the player's progress by hand, while the second begins with the
 * belongings of a veteran.
 */
#include "story/memory_panel.h"

#include "cards/teams/ui_member.h"
#include "cards/teams/ui_team.h"
#include "core/client_config.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_area_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "story/event_mode.h"
#include "story/memory_panel_quest.h"
#include "tests/support/road.h"

namespace {

// Somebody who has passed the first six quests but the fifth.
struct MemoryPanelTest : RoadTest {
    void open() {
        launch(), reachStart(), reachLobby();
        // Quests 1, 2, 3, 4 and 6 of area 1. This has to be in place before the page is opened,
        // since the list is made from it.
        ClientData::instance->myQuestProgress = {{"1", {{"1", {0}}, {"2", {0}}, {"3", {0}}, {"4", {0}}, {"6", {0}}}}};
        ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto, true);
        player::click("stories");
        ASSERT_TRUE(player::waitFor([] { return isShown("questScrollView"); }));
        player::frames(30);
    }
    static void watch() {
        // A failed ASSERT leaves only this function, not the test that called it.
        ASSERT_TRUE(player::waitFor([] { return EventMode::eventRunning(); }));
        player::frames(40);
    }
};

}  // namespace

TEST_F(MemoryPanelTest, OnlyWhatThePlayerHasSeenIsThere) {
    open();
    std::string quests;
    LobbyMode::instance->object().eachInChildren<MemoryPanelQuest>([&](MemoryPanelQuest& row) {
        // Rows that are not shown are among the children too and must not count.
        if (row.object().isActiveInScene()) quests += row.questNameLabel->text() + "/";
    });
    EXPECT_EQ(quests, "Lamp shed/Long stairs/Juniper's rock/Murk's tower/");
    EXPECT_TRUE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto)) << "nobody has switched it off";
}

TEST_F(MemoryPanelTest, StoriesFollowEachOtherUntilOneIsSkipped) {
    open();
    player::click("autoPlayStoryMode");
    EXPECT_TRUE(ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto));
    player::click("1_002");
    player::click("ButtonOK");
    // Two stories run to their end and the next begins without a click. The third is skipped, and
    // 200 frames later no fourth may have begun.
    for (int story = 0; story < 2; story++) {
        watch();
        EXPECT_TRUE(player::waitFor([] { return !EventMode::eventRunning(); }, 60)) << "by itself";
    }
    watch();
    player::click("skipBtn");
    player::frames(200);
    EXPECT_FALSE(EventMode::eventRunning());
    player::click("back");
    EXPECT_TRUE(player::waitFor([] { return !isShown("questScrollView"); }));
}

TEST_F(MemoryPanelTest, AStoryThatBeginsCannotBeTappedAway) {
    open();
    player::click("1_002");
    // The click may find nothing to hit, which is fine here, so its result does not matter.
    player::tryClick("000001_000001");  // another area, in the very next frame
    watch();
    player::click("skipBtn");
    player::click("back");
    EXPECT_TRUE(player::waitFor([] { return !isShown("questScrollView"); }));
}

TEST_F(MemoryPanelTest, ACommandLeadsToItsArea) {
    launch(), reachStart(), reachLobby();
    // Changes the loaded table before the command runs, so that area 8 has a place among the
    // memories.
    BattleAreaData::GetInstance()->GetDataInfo(8)->memoryCategory = 1;
    CommandManager::Execute(CommandData(CommandType::MEMORY_STORY, 8, -1));
    EXPECT_TRUE(player::waitFor([] { return isShown("8_000"); })) << "as after a battle there";
}

struct MemoryBattleTest : RoadTest {
    MemoryBattleTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
};

// It asks the server nothing, costs nothing, and leads back here.
TEST_F(MemoryBattleTest, CanBeFoughtAgain) {
    player::click("stories");
    // The battle has to fight itself, as the test gives no orders in it.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    const int stamina = ClientData::instance->myProfile->GetActionPoint();
    player::click("1_004");
    player::click("changeTeam");
    ASSERT_TRUE(player::waitFor([] { return isShown("place1"); }));
    player::frames(30);
    const auto member = LobbyMode::OpenTeamUI<UITeam>(false, "team")->Members[0];
    // Holding a member for 90 frames, instead of a short tap, opens the profile.
    Hand::press(Hand::placeOf(member->object()));
    player::frames(90);
    Hand::release();
    player::frames(30);
    EXPECT_TRUE(isShown("prefab_CharaProfile")) << "another page in between";
    // Goes back one page at a time, at most four times, until the button can be clicked.
    for (int pages = 0; pages < 4 && !player::tryClick("goButton"); pages++)
        player::key(Key::Escape), player::frames(60);
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
    // This condition also acts: whenever it is asked, it clicks away what may stand in the way,
    // lets 20 frames pass and only then looks. The order lets ButtonYes confirm a skip from the
    // same round.
    const auto isBack = [] {
        for (const char* button : {"skipBtn", "skip", "ButtonYes"}) player::tryClick(button);
        player::frames(20);
        return isIn("2_Lobby") && isShown("questScrollView");
    };
    ASSERT_TRUE(player::waitFor(isBack, 900)) << Hand::clickable();
    EXPECT_TRUE(server.received("EnterBattle").empty());
    EXPECT_TRUE(server.received("ExitBattle").empty());
    // Not an exact match, which leaves room for points that come back during the battle.
    EXPECT_GE(ClientData::instance->myProfile->GetActionPoint(), stamina);
}

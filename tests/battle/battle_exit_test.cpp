/*
 * Checks what the end of a battle leaves behind: the stars, the hit points in the rest points, the
 * next scene and the report to the server. The fixture puts up one unit with 100 hit points and
 * one with 50; the tests then fight the battle out, call ExitBattle, or hand a reply to
 * ExitBattleCB.
 */
#include "core/my_scene_manager.h"
#include "engine/base/reset.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "tests/support/dialog.h"
#include "tests/support/player.h"
#include "tests/support/small_battle.h"

namespace {

struct BattleExit : SmallBattle {
    void SetUp() override {
        SmallBattle::SetUp();
        unit(0, 100, 20, 1), unit(1, 50, 10, 1);
    }
};

}  // namespace

TEST_F(BattleExit, StarsAreTheConditionsThatWereMet) {
    using Star = BattleMapData::Information::StarCondition;
    map.starType = {Star::Victory, Star::AllTeammateAlive, Star::PassedInTurns};
    map.starParam3 = {1};
    fight();
    EXPECT_EQ(json::write(BattleDataCache::starType), "[0,3]");
    // Three conditions are set; with 100 hit points instead of 50 for the second unit, 3 drops out
    // and 0 is left.
    map.pointObject[1]->hp = 100;
    fight();
    EXPECT_EQ(json::write(BattleDataCache::starType), "[0]");
}

TEST_F(BattleExit, EveryAnswerOfTheServerLeadsOn) {
    struct Case {
        const char* reply;
        const char* fetches;  // collections of the user data
        MySceneManager::Type scene = MySceneManager::LOBBY;
    };
    for (const Case& c : {Case{"{'errorCode':-2}", ""}, Case{"{'errorCode':-9,'result':'Sorry'}", ""},
                          Case{"{'errorCode':0,'updateList':['card']}", "card"},
                          Case{"{'reLogin':true,'result':'Closed'}", "", MySceneManager::TITLE}}) {
        // Clears what the previous case left behind; SetUp then builds the battle anew.
        resetAll();
        SetUp();
        const auto response = New<ServerResponseObject>();
        // The request itself went through; refusals come in the reply's text.
        response->IsFailed = false;
        response->Result = c.reply;
        stand().ExitBattleCB(response);
        EXPECT_EQ(MySceneManager::NextScene, c.scene) << c.reply;
        EXPECT_EQ(BattleDataCache::areaID, -1);
        EXPECT_EQ(ServerAPI::UserDataAdditionUpdateList.contains("card"), *c.fetches != 0);
    }
}

TEST_F(BattleExit, TellsPlacesOfOneWaveFromThoseOfTheNext) {
    Point& later = unit(1, 80, 90, 1);
    later.x = map.pointObject[1]->x = 3, later.y = map.pointObject[1]->y = 1;
    later.wave = 1;
    TurnBaseBattleController& battle = stand();
    battle.whenOver = [] {};
    battle.SortAGI(battle.ListUnitData, false);  // the later one is faster
    battle.ExitBattle(BATTLE_RESULT::RETREAT);
    // 50 belongs to the first wave's unit. A search by place alone would meet the later one,
    // sorted to the front, and give 80.
    EXPECT_EQ(BattleDataCache::restPoint[1]->hp, 50);
}

// One's own companion, who is a guest there as well.
TEST_F(BattleExit, TellsTwoUnitsWithOneIdApart) {
    unit(0, 70, 30, 1);
    TurnBaseBattleController& battle = stand();
    battle.whenOver = [] {};
    // Now the id no longer tells the two units apart, and 100 against 0 hit points shows which was
    // written where.
    standing(2)->assetID = BattleDataCache::restPoint[2]->assetID = standing(0)->assetID;
    standing(2)->hp = 0;
    battle.ExitBattle(BATTLE_RESULT::WIN);
    EXPECT_EQ(BattleDataCache::restPoint[0]->hp, 100);
    EXPECT_EQ(BattleDataCache::restPoint[2]->hp, 0);
}

TEST_F(BattleExit, StoryBattlesAreNotReported) {
    TurnBaseBattleController& battle = stand();
    BattleDataCache::battleMode = BATTLE_MODE::MEMORY;
    battle.ExitBattle(BATTLE_RESULT::WIN);
    EXPECT_EQ(MySceneManager::NextScene, MySceneManager::LOBBY);
    EXPECT_TRUE(BattleDataCache::IsLastBattle(1, 1));
    EXPECT_EQ(BattleDataCache::lastBattleMode, BATTLE_MODE::MEMORY);
    EXPECT_EQ(BattleDataCache::battleMode, BATTLE_MODE::DEFAULT);
}

TEST_F(BattleExit, TheReportWaitsForAnotherRequest) {
    TurnBaseBattleController& battle = stand();
    addDialog();
    // Keeps a request under way when the report is to be sent; without it the test would show
    // nothing, hence ASSERT.
    ASSERT_TRUE(ServerAPI::RareUpCard("card", nullptr));
    battle.ExitBattle(BATTLE_RESULT::LOSE);
    // There is no server, and the player hears of it.
    EXPECT_TRUE(player::waitFor([] { return !dialogMessage().empty(); }));
}

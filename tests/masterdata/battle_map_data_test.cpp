/*
 * Checks how quests are loaded, replaced, described and locked. An area names a map file, and the
 * quests of one file at a time are kept in memory, so asking for an area of another file swaps
 * them. A map sent by the server can stand in for single quests. Conditions, gifts and loot are
 * derived from flat fields by AutoSetup(), and locks are worked out from the client's progress,
 * its cards and the server's time.
 */
#include "masterdata/battle_map_data.h"

#include <gtest/gtest.h>

#include "battle/battle_data_cache.h"
#include "core/time_period.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/master_data_manager.h"
#include "net/battle_replies.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/stuff.h"
#include "tests/support/captions.h"
#include "tests/support/tables.h"

namespace {

using Quest = BattleMapData::Information;

// AutoSetup() fills the lists and parameters that the tests read, so it must follow the reading.
// The assignment replaces the whole quest, so a second call in one test starts afresh.
void setUp(Quest& quest, const char* json) {
    quest = json::read<Quest>(json);
    quest.AutoSetup();
}

class QuestTest : public testing::Test {
protected:
    QuestTest() {
        // A fixed day keeps the date checks stable: the area that opens on 1 July is still closed
        // on 1 June.
        ServerClock::SetServerTime(DateTime::of(2024, 6, 1).unixMilliseconds());
        ConfigIntData::GetInstance()->SetDataInfo("");
        // Areas 1 and 3 share this file, and quest 2 stands before quest 1, so that tests can tell
        // file order from ID order.
        addTable("Map/coast.json",
                 R"([{"areaID":1,"questID":2,"questName":{"en":"Pier"}},{"areaID":1,"questID":1,"filter":3},
                                    {"areaID":3,"questID":1}])");
        addTable("Map/hills.json",
                 R"([{"areaID":2,"questID":1,"questName":{"en":"Mill"},"starType":[0,1],"preBattle":{"1":[2]}}])");
        BattleAreaData::GetInstance()->SetDataInfo(
            R"([{"id":1,"mapName":"coast","name":{"en":"Coast"},"category":101},{"id":2,"mapName":"hills","name":{"en":"Hills"}},
                {"id":3,"mapName":"coast"}])");
    }
    // The server's map is kept in static fields and would otherwise reach the next test.
    ~QuestTest() override { BattleDataCache::ClearSetting(); }

    static void pass(const char* area, int quest) {
        // The list holds the indices of the stars earned, so a quest passed this way has star 0
        // and no other.
        ClientData::instance->myQuestProgress[area].set(std::to_string(quest), {0});
    }
    static std::string lockOf(const Quest& quest) {
        Text reason;
        bool isLock;
        quest.GetLockStatus(reason, isLock);
        // The flag and the text must agree: a locked quest gives a reason, an open one gives none.
        EXPECT_EQ(isLock, !reason.empty());
        return reason;
    }

    const CaptionWorld world{{"2_lobby_areaLock_preBattle", "first {0}: {1}"},
                             {"2_lobby_areaLock_preBattles", "among others {0}: {1}"},
                             {"2_lobby_areaLock_time", "from {0:M/d}"},
                             {"2_lobby_areaLock_level", "level {0}"},
                             {"2_lobby_character_story_cantWatch_cardID", "needs {0} {1}"},
                             {"2_lobby_character_story_cantWatch_lv", "needs level {0}"},
                             {"2_lobby_character_story_cantWatch_rare", "needs {0} stars"},
                             {"2_lobby_btSettle_winCon_0", "win in {0}"},
                             {"2_lobby_btSettle_starCon_3", "within {0}"},
                             {"2_lobby_btSettle_starCon_5", "{1} deals {2}"},
                             {"2_lobby_btSettle_starCon_5_add", " and "}};
    BattleMapData& quests = *BattleMapData::GetInstance();
};

}  // namespace

TEST_F(QuestTest, OneMapFileIsInMemoryAndOldRecordsStayValid) {
    // Holding this record keeps it alive when its table is dropped, which the checks on pier below
    // rely on.
    const auto pier = quests.GetDataInfo(1, 2);
    EXPECT_EQ(quests.GetDataInfo(1, 2), pier) << "asked twice, loaded once";
    EXPECT_EQ(quests.GetDataInfos(3).size(), 1u);
    EXPECT_EQ(quests.GetDataInfo(1, 2), pier) << "another area of the same file";
    // Area 2 lies in the other file, so this call pushes out the quests of the coast.
    EXPECT_EQ(quests.GetQuestName(2, 1), "Mill");
    EXPECT_NE(quests.GetDataInfo(1, 2), pier) << "the file was read again";
    EXPECT_EQ(pier->GetName(), "Pier");
    EXPECT_EQ(quests.GetDataInfos(1)[0]->questID, 2) << "lists keep the order of the file";
    // The first quest is the one with ID 1, although it is second in the file.
    EXPECT_EQ(quests.GetDataInfo_FirstQuest(1)->questID, 1);
    EXPECT_EQ(quests.GetDataInfo(9, 1), nullptr);
}

TEST_F(QuestTest, ANewReleaseOfTheTablesTakesTheirPlace) {
    // This puts the old quests into memory; without it the test could not tell whether the new
    // release drops them.
    EXPECT_EQ(quests.GetQuestName(2, 1), "Mill");
    addTable("Map/BattleArea.json", R"([{"id":2,"mapName":"hills"}])");
    addTable("Map/hills.json", R"([{"areaID":2,"questID":1,"questName":{"en":"Ruin"}}])");
    // Setup() is a routine and does its work in steps, so it has to be run to its end.
    for (Routine setup = MasterDataManager::instance->Setup(); setup.step();) continue;
    EXPECT_EQ(quests.GetQuestName(2, 1), "Ruin");
}

TEST_F(QuestTest, TheServersMapReplacesTheQuestsItNames) {
    BattleDataCache::isOverwriteRes = true;
    BattleDataCache::overwriteRes = New<APIData::OverwriteMapResult>();
    BattleDataCache::overwriteRes->areaID = 1;
    BattleDataCache::overwriteRes->mapData = R"([{"areaID":1,"questID":2,"cost":5},{"areaID":1,"questID":7}])";
    // Quest 2 is replaced, but quest 7 is unknown to the map file and is not added, so the area
    // still has two.
    EXPECT_EQ(quests.GetDataInfos(1).size(), 2u);
    EXPECT_EQ(quests.GetDataInfo(1, 2)->cost, 5);
    // The replacement names no win type and still gets one, so it went through the same setup as a
    // quest from a file.
    EXPECT_EQ(quests.GetDataInfo(1, 2)->winType.size(), 1u);
    EXPECT_EQ(quests.GetDataInfo(1, 7), nullptr);
    EXPECT_EQ(quests.GetQuestName(2, 1), "Mill");

    BattleDataCache::overwriteRes->mapData = "[{";
    LogCapture log;
    // A map that can't be read gives no list for its area, with one warning, rather than falling
    // back to the local quests.
    EXPECT_TRUE(quests.GetDataInfos(1) == nullptr);
    EXPECT_EQ(log.count(LogLevel::Warning), 1);
    BattleDataCache::ClearSetting();
    EXPECT_EQ(quests.GetDataInfo(1, 2)->cost, 0);
}

TEST_F(QuestTest, ABrokenMapFileKeepsTheOldQuests) {
    quests.SetDataInfo(R"([{"areaID":9,"questID":1}])");
    EXPECT_FALSE(quests.SetDataInfo(R"([{"areaID":"x"}])"));
    // The failed call left the one quest that was there before it.
    EXPECT_EQ(quests.GetTable().size(), 1u);
    EXPECT_TRUE(quests.SetDataInfo(""));
    EXPECT_TRUE(quests.GetTable().empty());
    EXPECT_TRUE(quests.IsAvailableQuest(1, 1)) << "without a map every quest counts as available";
}

TEST_F(QuestTest, ConditionsGetTheirParameters) {
    Quest quest;
    LogCapture log;
    setUp(quest, R"({"areaID":4,"questID":5,"maxTurn":12,"winType":[3,5,0,3],"starType":[0,3,5,4],
                     "starParam2":[8],"starParam3":[1,2,3],"id_gift1":1,"amount_gift1":2,"id_gift2":7,"id_gift3":9,"amount_gift3":1,
                     "id_loots6":5,"amount_loots6":3,"limit_loots6":2})");
    // Type 3 stands twice in winType and finds no parameter, so it is reported twice.
    ASSERT_EQ(log.lines.size(), 2u);
    EXPECT_EQ(log.lines[0].text, "[4,5] win type[DefendVIP] didn't initialize any param.");
    // The second win condition, type 5, takes its number from maxTurn.
    EXPECT_EQ(quest._winParam.get(1)[0], 12);
    EXPECT_EQ(quest.GetStarCondition(1)[0], 8);
    EXPECT_EQ(quest.GetStarCondition(3)[0], 1);
    EXPECT_EQ(quest.GetStarCondition(4), nullptr);
    ASSERT_EQ(quest.gift.size(), 2u) << "a slot without an amount gives nothing";
    // Lists close up over unused slots: the third gift is at index 1, and the loot of slot 6 at
    // index 0.
    EXPECT_EQ(quest.gift[1]->id, 9);
    ASSERT_EQ(quest.loots.size(), 1u);
    EXPECT_EQ(quest.loots[0]->limit, 2);
    EXPECT_EQ(quest.GetStarConditionInfo(1), "within 8");

    setUp(quest, R"({"maxTurn":9})");
    // Without a winType there is one condition of type 0, which shows maxTurn.
    EXPECT_EQ(quest.GetWinConditionInfo(0), "win in 9");
    EXPECT_EQ(quest.GetWinConditionInfo(1), "");
}

TEST_F(QuestTest, OpensWhenTheQuestsBeforeArePassed) {
    const auto mill = quests.GetDataInfo(2, 1);
    int area, quest;
    EXPECT_FALSE(mill->CanOpenQuest(nullptr, false));
    mill->GetOneNoPassedID(nullptr, area, quest);
    EXPECT_EQ(std::pair(area, quest), std::pair(1, 2));
    // The reason needs the name of quest 2 in area 1, whose map replaces that of mill; the record
    // held here stays usable.
    EXPECT_EQ(lockOf(*mill), "first Coast: Pier") << "naming it brings the other map into memory";
    pass("1", 2);
    EXPECT_TRUE(mill->CanOpenQuest(nullptr, false));
    EXPECT_EQ(lockOf(*mill), "");
    EXPECT_FALSE(mill->IsPassedThisQuest());
    pass("2", 1);
    EXPECT_TRUE(mill->IsPassedThisQuest());
    EXPECT_TRUE(mill->IsGotStar(0));
    EXPECT_FALSE(mill->IsGotStar(1)) << "each is earned by itself";

    LogCapture log;
    // For a quest an empty list counts as a mistake in the tables and keeps it shut, unlike for an
    // area, where it asks for nothing.
    EXPECT_FALSE(BattleMapData::IsPreBattleeAllPassed({{"1", {}}}));
    EXPECT_TRUE(log.contains("must give questID at area key: 1"));
}

TEST_F(QuestTest, AnAreaOpensByTimeLevelAndQuests) {
    auto& areas = *BattleAreaData::GetInstance();
    EXPECT_TRUE(
        areas.SetDataInfo(R"([{"id":1,"preBattle":{"1":[1,2]}},{"id":2,"preBattle":{"1":[]}},{"id":3,"level":10},
                                      {"id":4,"dateBegin":"2024/7/1","dateEnd":"2024/7/9"}])"));
    // Area 1 asks for quests 1 and 2, so passing one of them is not enough.
    pass("1", 2);
    EXPECT_FALSE(areas.IsAvailableArea(1));
    pass("1", 1);
    EXPECT_TRUE(areas.IsAvailableArea(1));
    EXPECT_TRUE(areas.IsAvailableArea(2)) << "an empty list asks for nothing";
    EXPECT_TRUE(areas.IsAvailableArea(3)) << "the level only locks";
    EXPECT_FALSE(areas.IsAvailableArea(4));
    Text reason;
    bool isLock;
    areas.GetDataInfo(3)->GetLockStatus(reason, isLock);
    EXPECT_EQ(reason, "level 10");
    areas.GetDataInfo(4)->GetLockStatus(reason, isLock);
    EXPECT_EQ(reason, "from 7/1");
    EXPECT_FALSE(areas.SetDataInfo("{"));
    EXPECT_EQ(areas.GetTable().size(), 4u);
}

TEST_F(QuestTest, EachNeedMayBeMetByAnotherCopyOfTheCard) {
    CardData::GetInstance()->SetDataInfo(R"([{"id":700,"expCurve":1,"title":{"en":"Bold"},"name":{"en":"Kip"}}])");
    ExpCurveData::GetInstance()->SetDataInfo(
        R"([{"curve":1,"level":49,"totalExperience":100},{"curve":1,"level":50,"totalExperience":200}])");
    Quest quest;
    setUp(quest, R"({"ownCardID":700,"ownCardLevel":40,"ownCardRare":5})");
    EXPECT_EQ(lockOf(quest), "needs Bold Kip");
    // The experience of 150 is past the 100 of level 49 and within the 200 of level 50, so a
    // level's total marks its end. Level 40 is met, and the stars are what is still missing.
    ClientData::instance->myCards.add(New<Card>("a", 700, 1, 0, 150, 0));  // level 50
    EXPECT_TRUE(quest.CanOpenQuest(nullptr, false));
    EXPECT_EQ(lockOf(quest), "needs 5 stars");
    ClientData::instance->myCards.add(New<Card>("b", 700, 5, 0, 0, 0));
    // Copy a has the level and copy b the stars; no single card meets both needs.
    EXPECT_TRUE(quest.CanOpenQuest(nullptr, true));

    // The numbers are read in pairs of card and damage, so the fifth, which has no partner, is
    // left out.
    setUp(quest, R"({"starType":[5],"starParam1":[700,90,700,80,700]})");
    EXPECT_EQ(quest.GetStarConditionInfo(0), "Kip deals 90 and Kip deals 80");
}

TEST_F(QuestTest, CountsUnitsAndReadsTheGrid) {
    Quest quest;
    setUp(quest,
          R"({"pointObject":[{"x":1,"y":1,"id":5,"_type":1,"wave":1},{"id":-1},{"id":-1,"wave":2},{"battle":0}]})");
    EXPECT_TRUE(quest.IsBattle());
    EXPECT_EQ(quest.BattleCount(), 2);
    EXPECT_TRUE(quest.IsEnemyWave());
    EXPECT_EQ(quest.GetMyTeammateWave()[1], 2);
    EXPECT_FALSE(quest.MyTeamHasMultiWave());
    while (quest.pointObject.size() < 14) quest.pointObject.add(quest.pointObject[1]);
    // The loop has added ten copies of the second point, from 4 to 14, which is more than the
    // player's team can field in one wave.
    EXPECT_TRUE(quest.MyTeamHasMultiWave());
    int x, y;
    // Cells count from 0 with four to a line, so 5 is 1 * 4 + 1, the place of the point with ID 5.
    quest.GetPositionByIdx(5, x, y);
    EXPECT_EQ(std::pair(x, y), std::pair(1, 1));
    EXPECT_EQ(quest.GetPoint(5)->id, 5);
    EXPECT_EQ(quest.GetPointType(6), -1);
    EXPECT_TRUE(quest.HasRoad(1, 1));
    EXPECT_FALSE(quest.HasRoad(12));
    EXPECT_EQ(quest.GetGridTypeID(5, 5), 0);
    EXPECT_EQ(quest.teamType(), "normal");
    EXPECT_FALSE(quest.IsBossQuest());
    quest.setTeamType("raidboss");
    EXPECT_TRUE(quest.IsBossQuest());
}

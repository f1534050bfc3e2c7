/*
 * Fills the client's shared data store and the small JSON tables it consults by hand, then checks
 * the answers it derives from them. Each test starts from the store that the fixture finds, puts
 * in items, cards, benefits or quest progress, and asks one family of questions. No server takes
 * part. The rules checked here are mostly about edges: a missing profile, an unknown ID, a divisor
 * of zero, or a row that is updated while somebody still holds it.
 */
#include "net/client_data.h"

#include "engine/base/log.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/gift_contents.h"
#include "net/benefit.h"
#include "net/card.h"
#include "net/expedition.h"
#include "net/item.h"
#include "net/knight_info.h"
#include "net/stuff.h"
#include "net/team.h"
#include "net/user_info.h"
#include "tests/support/game_test.h"
#include "tests/support/tables.h"

struct ClientDataTest : GameTest {
    // Bound once, after the base fixture has been constructed. A test that replaced the instance
    // would go on looking at the old one through this reference.
    ClientData& data = *ClientData::instance;
};

// Items 5, 8 and 9 are never in myItems. The usage number in their row sends the question on to
// the profile or the knight info, and while those are still null the answer has to be 0.
TEST_F(ClientDataTest, ItemsMayStandForPointsKeptElsewhere) {
    ItemData::GetInstance()->SetDataInfo(
        R"([{"id":1},{"id":5,"usage":995},{"id":8,"usage":998},{"id":9,"usage":999}])");
    data.myItems = {New<Item>(1, 4)};
    for (const int id : {2, 5, 8, 9}) EXPECT_EQ(data.GetItemAmount(id), 0) << id;  // nothing merged yet
    data.myProfile = New<UserInfo>();
    data.myProfile->experience = 77;
    // The fraction is dropped and not rounded, so 12.9 gives an amount of 12.
    data.myProfile->point = {{"ap", 12.9}};
    data.myKnightInfo = New<KnightInfo>();
    data.myKnightInfo->level = 6;
    data.myKnightInfo->knightSkills = {3, 3};
    EXPECT_EQ(data.GetItemAmount(1), 4);
    EXPECT_EQ(data.GetItemAmount(5), 4);
    EXPECT_EQ(data.GetItemAmount(8), 12);
    EXPECT_EQ(data.GetItemAmount(9), 77);
}

// GetGemAmount takes a kind and not an item ID. With 100 free, 20 iOS and 3 Android gems and the
// switch at 0, kind 1 is the total of 100 + 3, kind 2 the free 100, kind 3 the paid 3, and an
// unknown kind gives 0.
TEST_F(ClientDataTest, GemsAreCountedByPlatform) {
    const auto config = [](int separate) {
        ConfigIntData::GetInstance()->SetDataInfo(format(
            R"([{"key":"itemIDForFreeGem","content":1},{"key":"itemIDForiOSGem","content":2},{"key":"itemIDForAndroidGem","content":3},{"key":"gemSeperatePlatform","content":{0}}])",
            separate));
    };
    data.myItems = {New<Item>(1, 100), New<Item>(2, 20), New<Item>(3, 3)};
    config(0);
    EXPECT_EQ(data.GetGemAmount(1), 103);
    EXPECT_EQ(data.GetGemAmount(2), 100);
    EXPECT_EQ(data.GetGemAmount(3), 3);
    EXPECT_EQ(data.GetGemAmount(4), 0);
    // With the switch at 1 the paid gems are 20 + 3 = 23, and the total is 123.
    config(1);
    EXPECT_EQ(data.GetGemAmount(3), 23);
    // GetAmount does take item IDs: the free gem's ID answers with the whole total, the Android
    // gem's ID with the paid gems alone.
    EXPECT_EQ(data.GetAmount(1), 123);
    EXPECT_EQ(data.GetAmount(3), 23);
    // 23 gems pay a price of 10 twice. A price of 0 or no price at all has no such count, which is
    // told by -1.
    EXPECT_EQ(data.CountCanUseMaxTimes(3, 10), 2);
    EXPECT_EQ(data.CountCanUseMaxTimes(3, 0), -1);
    EXPECT_EQ(data.CountCanUseMaxTimes(nullptr), -1);
}

// The sum goes into the first object of its ID, 3 + 4 = 7, and the result holds that very object.
// Whoever passes in stuff that is still used elsewhere must expect its amount to change.
TEST_F(ClientDataTest, EqualRewardsAreAddedUp) {
    const auto first = New<Stuff>(5, 3), other = New<Stuff>(6, 1);
    const auto merged = ClientData::MergeSameContent({first, other, New<Stuff>(5, 4)});
    EXPECT_EQ(merged.items(), std::vector<Shared<Stuff>>({first, other}));
    EXPECT_EQ(first->amount, 7);
    EXPECT_TRUE(ClientData::MergeSameContent(nullptr).isNone());
}

// A -1 in param1 or param2 fits any area or quest, while paramArray1 and paramArray2 list several
// that fit. Both sides must agree: area 10 with quest 5 finds benefits 1 and 2 but not 4, which
// wants quest 6.
TEST_F(ClientDataTest, FindsBenefitsForATarget) {
    const auto add = [&](int id, const char* fields) {
        data.benefit.add(json::read<Shared<Benefit>>(
            format(R"({"id":{0},"condition":"item_gain","paramType":"battle",{1}})", id, fields)));
    };
    add(1, R"("param1":-1,"param2":-1)");
    add(2, R"("param1":10,"param2":-1)");
    add(3, R"("paramArray1":[20,30],"paramArray2":[5])");
    add(4, R"("param1":10,"param2":6,"paramArray4":[77])");
    const auto ids = [&](int area, int quest) {
        std::vector<int> found;
        for (const auto& benefit : data.GetBenefit("item_gain", "battle", area, quest)) found.push_back(benefit->id);
        return found;
    };
    using Ids = std::vector<int>;
    EXPECT_EQ(ids(-1, 999), (Ids{1, 2, 3, 4}));  // for any area the quest does not count
    EXPECT_EQ(ids(10, 6), (Ids{1, 2, 4}));
    EXPECT_EQ(ids(10, 5), (Ids{1, 2}));
    EXPECT_EQ(ids(30, 5), (Ids{1, 3}));
    EXPECT_TRUE(data.GetBenefit("free_times", "battle", -1, -1).empty());
    // Card 77 stands in paramArray4 of benefit 4, which applies to area 10 and quest 6.
    EXPECT_TRUE(data.IsBonusCard(77, 10, 6));
    EXPECT_FALSE(data.IsBonusCard(78, 10, 6));
}

// Column 1 is skipped because its ID is 0, whatever its amount, and the gap at 3 does not end the
// search. A limit of -1 stops before column 11, so it finds two gifts where a limit of 20 finds
// three.
TEST_F(ClientDataTest, ReadsRewardsFromNumberedColumns) {
    const auto row = json::read<Shared<GiftContents>>(
        R"({"id_gift1":0,"amount_gift1":9,"id_gift2":5,"amount_gift2":1,"rare_gift2":3,"id_gift4":6,"amount_gift4":2,
            "id_gift11":7,"amount_gift11":1})");
    const auto gifts = ClientData::GetGifts(row, -1);
    ASSERT_EQ(gifts.count(), 2);
    EXPECT_EQ(gifts[0]->id, 5);
    EXPECT_EQ(gifts[0]->rare, 3);
    EXPECT_EQ(gifts[1]->id, 6);
    EXPECT_EQ(ClientData::GetGifts(row, 3).count(), 1);
    EXPECT_EQ(ClientData::GetGifts(row, 20).count(), 3);
}

// A row that is gone must not leave its rewards to the next one at the same place in memory.
TEST_F(ClientDataTest, KeepsRewardsByRow) {
    // Each row dies at the end of its turn, so the next one may well get the same address. Fifty
    // turns make it likely that rewards remembered by address alone would show up under the wrong
    // ID.
    for (int id = 1; id <= 50; id++) {
        const auto row = New<GiftContents>();
        row->gifts[0].id = id;
        row->gifts[0].amount = 1;
        const auto gifts = ClientData::GetGifts(row, 1, "", "_gift{0}", true);
        ASSERT_EQ(gifts[0]->id, id);
        // While the row lives, asking again with the same arguments gives the same list and not a
        // new one.
        EXPECT_TRUE(gifts.sameAs(ClientData::GetGifts(row, 1, "", "_gift{0}", true)));
    }
}

TEST_F(ClientDataTest, ExpeditionsAreUpdatedInPlace) {
    const auto held = New<Expedition>(1);
    // This handle shares the list with the held expedition. It sees "a" later only if the update
    // refills that list and does not put another in its place.
    const List<Text> cards = held->assetIDs;
    data.UpdateExpeditionList({held}, 5);
    const auto news = New<Expedition>(1);
    news->assetIDs = {"a"};
    news->startTime = "2024/05/01 12:00:00+00:00";
    data.UpdateExpeditionList({news, New<Expedition>(2)}, 9);
    EXPECT_EQ(data.myExpedition.count(), 2);
    EXPECT_EQ(data.myExpedition[0], held);
    EXPECT_EQ(cards.items(), std::vector<Text>({"a"}));
    EXPECT_EQ(held->startDateTime(), DateTime::fromText("2024-05-01T12:00:00Z"));
    // Expeditions were last merged at 9. The smaller 8 also asks for an update, so a difference
    // counts and not only a later time; for items nothing has been noted yet.
    EXPECT_TRUE(data.NeedUpdate("Expedition", 8));
    EXPECT_FALSE(data.NeedUpdate("Expedition", 9));
    EXPECT_TRUE(data.NeedUpdate("Item", 9));
}

// An empty ID means that nothing is equipped or chosen and is answered quietly, while an ID that
// neither collection knows leaves a warning.
TEST_F(ClientDataTest, FindsAssetsAmongCardsAndEquipment) {
    data.myCards = {New<Card>("c", 1, 0, 0, 0, 0)};
    data.myAssets = {{"e", New<Asset>()}};
    EXPECT_EQ(data.GetAsset("c"), data.myCards[0]);
    EXPECT_TRUE(data.GetAsset("e"));
    LogCapture log;
    EXPECT_FALSE(data.GetAsset(""));
    EXPECT_EQ(log.count(LogLevel::Warning), 0);
    EXPECT_FALSE(data.GetAsset("x"));
    EXPECT_TRUE(log.contains("Cannot find assetID: x"));
}

// A bond of 150 has passed the 100 of level 1 but not the 250 of level 2, which makes it level 2,
// as the condition wants; 50 is still level 1. Card 1 also needs quest 1007 in its progress,
// whereas for card 2 the map has no matching quest and the bond alone decides.
TEST_F(ClientDataTest, CardsGainRarityByBondAndQuest) {
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"kizuna_curve","content":0},
        {"key":"2_rareUp_condition_kizunaLv","content":2},{"key":"2_rareUp_condition_questIDsuffix","content":7}])");
    ExpCurveData::GetInstance()->SetDataInfo(
        R"([{"curve":0,"level":1,"totalExperience":100},{"curve":0,"level":2,"totalExperience":250}])");
    BattleAreaData::GetInstance()->SetDataInfo(R"([{"id":1,"mapName":"bonds"},{"id":2,"mapName":"bonds"}])");
    addTable("Map/bonds.json", R"([{"areaID":1,"questID":1007}])");
    const auto canRise = [&](int id, int bond) {
        const auto card = New<Card>("c", id, 0, 0, 0, 0);
        card->attribute = {{"kizuna", bond}};
        return data.CanRareUpCard(card);
    };
    EXPECT_FALSE(canRise(1, 150));
    data.myQuestProgress["1"].set("1007", {0});
    EXPECT_TRUE(canRise(1, 150));
    EXPECT_FALSE(canRise(1, 50));
    EXPECT_TRUE(canRise(2, 150));  // has no such quest
}

// Only rarity above the table's own counts. Card 1 rose from 3 to 5, which is two steps; card 2
// lies below its 4 and takes nothing away. Two steps give 20 points at the default of 10 each, and
// 8 once the config says 4.
TEST_F(ClientDataTest, GainedRarityGivesGuildPoints) {
    CardData::GetInstance()->SetDataInfo(R"([{"id":1,"rare":3},{"id":2,"rare":4}])");
    data.myCards = {New<Card>("a", 1, 5, 0, 0, 0), New<Card>("b", 2, 3, 0, 0, 0)};
    EXPECT_EQ(data.GetCardProvideGuildPoint(), 20);
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"2_rareUp_addGuildPoint_perRare","content":4}])");
    EXPECT_EQ(data.GetCardProvideGuildPoint(), 8);
}

TEST_F(ClientDataTest, TeamsKeepTheirTypeAndCountTheirCost) {
    CardData::GetInstance()->SetDataInfo(R"([{"id":1,"baseCost":5},{"id":2,"baseCost":7}])");
    data.myCards = {New<Card>("a", 1, 0, 0, 0, 0), New<Card>("b", 2, 0, 0, 0, 0)};
    Team team(3, {"a", "", "b", "b", "unknown"});
    // The cost is 5 + 7 + 7: a card that is named twice counts twice, and the empty place and the
    // unknown ID cost nothing.
    EXPECT_EQ(team.GetTotalCost(), 19);
    LogCapture log;
    team.setType("normal");
    // Setting the same type again is allowed. A different one is refused with an error in the log,
    // and the first type stays.
    team.setType("normal");
    EXPECT_EQ(log.count(LogLevel::Error), 0);
    team.setType("worldboss");
    EXPECT_EQ(team.type(), "normal");
    EXPECT_EQ(log.count(LogLevel::Error), 1);
    EXPECT_EQ(data.GetTeam("normal", 3)->id, 3);
}

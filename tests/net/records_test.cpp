/*
 * Reads small server records from JSON and checks what the client derives from them, such as
 * counts, prices, limits, levels, periods and names. Where a result depends on other data, the
 * test first fills the global instance that holds it: the price list, the play logs, the benefits
 * or the config tables. That data has to be in place before the check that uses it.
 */
#include "core/time_period.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "net/battle_result.h"
#include "net/benefit.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/gift.h"
#include "net/knight_info.h"
#include "net/ranking.h"
#include "net/shop_info.h"
#include "net/task_progress.h"
#include "net/team.h"
#include "shop/cashier_data.h"
#include "tests/support/captions.h"
#include "tests/support/game_test.h"

struct ServerRecordsTest : GameTest {
    template <class T>
    static Shared<T> read(const char* json) {
        return json::read<Shared<T>>(json);
    }
};

TEST_F(ServerRecordsTest, TasksCountInAllOrByIndex) {
    const auto task = read<TaskProgress>(R"({"count":9,"countLog":{"2":4}})");
    // Index 2 has an entry of its own in countLog, so its 4 wins over the total of 9. Index 3 has
    // no entry and -1 is no index, so both give the total.
    EXPECT_EQ(task->GetCount(2), 4);
    EXPECT_EQ(task->GetCount(3), 9);
    EXPECT_EQ(task->GetCount(-1), 9);
}

TEST_F(ServerRecordsTest, BattlesMayBringNothing) {
    // An empty loot list, a fulfilled star condition and gains of 2 and -2 are no reward.
    EXPECT_FALSE(
        read<BattleResult>(R"({"loots":[],"experience_card":[2,-2],"starCondition":[true,false]})")->HasReward());
    // Gains of 2 and -2 count as no experience although neither is 0, while a single 3 among zeros
    // does count.
    EXPECT_FALSE(read<BattleResult>(R"({"experience_card":[2,-2]})")->HasAnyExp());
    EXPECT_TRUE(read<BattleResult>(R"({"experience_card":[0,0,3]})")->HasAnyExp());
    EXPECT_TRUE(read<BattleResult>(R"({"gift2":{"id":1,"amount":1}})")->HasReward());
    const auto stars = read<BattleResult>(R"({"starCondition":[true,false]})")->starCondition;
    EXPECT_TRUE(stars[0]);
    EXPECT_FALSE(stars[1]);
}

TEST_F(ServerRecordsTest, DrawsHavePricesAndLimits) {
    // Product a has a price, b is listed without one and c is not listed at all. GetPrice tells
    // them apart as 9.5, -1 and -2, so a negative result is a sign and not an amount.
    CashierData::GetInstance()->cashPriceList =
        json::read<List<Shared<CashierData::Price>>>(R"([{"productID":"a","price":{"Velnor":9.5}},{"productID":"b"}])");
    EXPECT_EQ(read<GachaInfo>(R"({"productID":"a"})")->GetPrice(), 9.5f);
    EXPECT_EQ(read<GachaInfo>(R"({"productID":"b"})")->GetPrice(), -1);
    EXPECT_EQ(read<GachaInfo>(R"({"productID":"c"})")->GetPrice(), -2);

    // An empty name gives the standard animation; a name that is set is kept.
    EXPECT_EQ(read<GachaInfo>(R"({"gachaAnimAsset":""})")->gachaAnimAsset(), "animate_card");
    EXPECT_EQ(read<GachaInfo>(R"({"gachaAnimAsset":"own"})")->gachaAnimAsset(), "own");
    EXPECT_TRUE(read<GachaInfo>("{}")->CanUse());
    ClientData::instance->playLogs = {read<PlayLog>(R"({"key":"k","counter":2})")};
    // The limit is reached as soon as the counter equals it: 2 plays of 2 leave none. The record
    // above without playForGachaLimit is not limited.
    EXPECT_FALSE(read<GachaInfo>(R"({"playForGachaLimit":{"playLogKey":"k","playLogLimit":2}})")->CanUse());
}

TEST_F(ServerRecordsTest, BenefitsAddToAShopsLimit) {
    const auto shop = read<ShopInfo>(R"({"shopID":12,"category":3,"playLogKey":"k","playLogLimit":2})");
    EXPECT_EQ(shop->type(), "tab_3");
    // No play is logged under k here, so the whole limit of 2 is left.
    EXPECT_EQ(shop->RestDailyTimes(-1), 2);
    // This benefit concerns the shop with ID 12 and adds its value to the limit: 2 + 1 = 3.
    ClientData::instance->benefit = {
        read<Benefit>(R"({"condition":"free_times","paramType":"shop","param1":12,"rate":1,"value":1})")};
    EXPECT_EQ(shop->RestDailyTimes(-1), 3);
}

TEST_F(ServerRecordsTest, KnightOrdersGrowByContribution) {
    // The config entry names curve 3, whose steps are at 100 and 250. A contribution of 120 is
    // past the first step, so the level is 2, with 120 - 100 = 20 gained in it and 250 - 100 = 150
    // between the two steps.
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"2_lobby_knight_expCurve","content":3},
        {"key":"rewardPointMax_T","content":500},{"key":"rewardPointMax_T_4","content":40}])");
    ExpCurveData::GetInstance()->SetDataInfo(
        R"([{"curve":3,"level":1,"totalExperience":100},{"curve":3,"level":2,"totalExperience":250}])");
    const auto order = read<KnightInfo>(R"({"contribution":120,"knightSkills":[5,5]})");
    EXPECT_EQ(order->level, 2);
    EXPECT_EQ(order->nowLevelContribution, 20);
    EXPECT_EQ(order->nextLevelContribution, 150);
    // The list names a skill once for each of its levels, so 5 twice means level 2.
    EXPECT_EQ(order->GetKnightSkillLevel(5), 2);
    EXPECT_EQ(order->GetRestKnightPoint(), 0);

    // Type T with ID 3 has no entry of its own and takes the general 500. For ID 4 the more exact
    // key rewardPointMax_T_4 wins.
    EXPECT_EQ(read<Ranking>(R"({"type":"T","id":3})")->GetRewardPointMax(), 500);
    EXPECT_EQ(read<Ranking>(R"({"type":"T","id":4})")->GetRewardPointMax(), 40);
}

TEST_F(ServerRecordsTest, CampaignsAreShownLongerThanTheyRun) {
    const auto campaign = read<CampaignInfo>(R"({"dateBegin":"2024/05/01 00:00:00","dateEnd":"2024/05/02 00:00:00",
        "viewDateEnd":"2024/05/03 00:00:00","weekdays":[0],"hourBegin":10,"hourEnd":12})");
    const DateTime running = DateTime::of(2024, 5, 1, 11), after = DateTime::of(2024, 5, 2, 20);  // no Sundays
    // 11 o'clock on 1 May 2024 is within the dates and hours, but it is a Wednesday and the list
    // of weekdays holds just 0, Sunday. With true as the second argument the weekday no longer
    // counts.
    EXPECT_FALSE(campaign->time()->IsInTime(running));
    EXPECT_TRUE(campaign->time()->IsInTime(running, true));
    // This moment is past dateEnd and outside the hours, yet before viewDateEnd: neither weekdays
    // nor hours narrow the time of viewing.
    EXPECT_TRUE(campaign->viewTime()->IsInTime(after));
    // A cost limit that the JSON does not give reads as -1, which keeps it apart from a limit of
    // 0.
    EXPECT_EQ(campaign->defenceTeamCostMax, -1);
    EXPECT_EQ(CampaignInfo::GetType(CampaignInfo::Type::CASINO), "casino");
    // A number that belongs to no type gives an empty text.
    EXPECT_EQ(CampaignInfo::GetType(22), "");
    EXPECT_TRUE(read<GiftReceived>("{}")->GetReceivedTime().isNoEnd());
}

TEST_F(ServerRecordsTest, PresetsHaveANameFromTheStart) {
    const CaptionWorld captions{{"2_lobby_preset_defaultName", "Set {0}"},
                                {"2_lobby_preset_defaultName_vip", "VIP set {0}"}};
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"preset_vipStartID","content":5}])");
    // IDs count from 0 and names from 1, so ID 2 is Set 3. From preset_vipStartID on the count
    // begins anew: 6 - 5 + 1 = 2.
    EXPECT_EQ(Preset(2).name, "Set 3");
    EXPECT_EQ(Preset(6).name, "VIP set 2");
}

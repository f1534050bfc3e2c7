#include "core/time_period.h"
#include "masterdata/build_data.h"
#include "masterdata/exp_curve_data.h"
#include "net/battle_enemy_data.h"
#include "net/campaign_info.h"
#include "net/gift.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/ranking.h"
#include "net/server_api.h"
#include "net/stuff.h"
#include "net/team.h"
#include "tests/support/sample_world.h"

using Row = JsonValue::Object;

// What the stand-in server sees to, whatever a client says.
class WorldRulesTest : public SampleWorldTest {
protected:
    WorldRulesTest() { player().profile().set("name", "Mira"); }

    // Letters in the gift box whose text has these words.
    int letters(const char* words) {
        // Counts what the client holds after a fresh fetch. The number is a total over the whole
        // box, so a test that expects one more letter after a second event compares with 2, not
        // with 1.
        fetch();
        return int(std::ranges::count_if(
            data.giftList.items(), [&](const auto& gift) { return gift->message.find(words) != std::string::npos; }));
    }
    // To an hour after the next week has begun, in the game's time zone.
    void passWeek() {
        // The weekday has to be read in the same zone as the start of the day, or the sum could
        // land a day off near midnight.
        const DateTime now = DateTime::fromUnixMilliseconds(server.now());
        const int weekday = now.parts(Zone::hours(8)).weekday;
        // Gives the Monday after today, even when today is a Monday. Weekday 1 gives (7 - 1) % 7 +
        // 1 = 7 days, Wednesday gives 4 + 1 = 5, and Sunday as 0 gives 0 + 1 = 1.
        const DateTime monday = now.startOfDay(Zone::hours(8)).addDays((7 - weekday) % 7 + 1, Zone::hours(8));
        // server.now() already contains the earlier shifts, so only the distance from there is
        // added. The division turns milliseconds into seconds, and 3600 is the hour past midnight.
        later += double(monday.unixMilliseconds() - server.now()) / 1000 + 3600;
        server.shiftClock(later);
    }
    // Reports a fight in which the boss lost this much, and returns the result of that fight. The
    // health is asked for first, because the client reports what is left and not what it struck.
    // Striking for the full health leaves 0 and makes the fight a win; anything less is reported
    // as lost.
    int strike(int damage) {
        const auto boss = New<BattleDataCache::PointData>();
        boss->team = 1, boss->maxHP = 2'000'000, boss->hp = health() - damage;
        BattleDataCache::restPoint = {boss};
        return fight(8, 1, boss->hp > 0 ? BATTLE_RESULT::LOSE : BATTLE_RESULT::WIN);
    }
    // Asks the server anew each time, which also refreshes the rest of the campaign's data. Some
    // tests call it only for that and drop the number.
    int health() {
        EXPECT_EQ(ask([](auto cb) { ServerAPI::GetCampaignInfo("worldboss", cb); }), 0);
        return data.GetWBInfo("worldboss")->bossHP;
    }
    // The whole shift in seconds made by passWeek. shiftClock sets the distance from the real
    // start and does not add to the last one, so a second week needs the sum. Calls to shiftClock
    // made by a test are not recorded here, so do not mix them with passWeek in one test.
    double later = 0;
};

// Each number is put close to the end of its curve and then raised once by an ordinary action. The
// level read afterwards has to be the last one, not one beyond the table.
TEST_F(WorldRulesTest, GrowthEndsWithinTheHighestLevel) {
    player().profile().set("experience", 76490);
    player().card(card(1000)->assetID).set("attribute", Row{{"kizuna", 1645}});
    EXPECT_EQ(fight(1, 1), 0);
    fetch();
    EXPECT_EQ(data.myProfile->GetLevel(), data.myProfile->GetLevelMax());
    EXPECT_EQ(data.myProfile->GetMaxActionPoint(), 160);
    EXPECT_EQ(ExpCurveData::GetInstance()->GetLevelByExp(card(1000)->GetAttribute("kizuna"), 2), 10);

    EXPECT_EQ(ask([](auto cb) { ServerAPI::SendKnightApply("K2", "", cb); }), 0);
    // The handle points into the server's own record, so this changes the guild itself. The
    // donation below then adds to 209,999.
    objectOf(server.shared("knights").get("K2")).set("contribution", 209'999);
    EXPECT_EQ(ask(ServerAPI::DonateKnight), 0);
    EXPECT_EQ(data.myKnightInfo->level, 20);
}

// The server has to hand out returned tickets when it is asked, with no action in between.
TEST_F(WorldRulesTest, PointsThatCameBackAreShown) {
    const auto tickets = [&] { return fetch(), data.myProfile->GetPoint("tp_playercpu"); };
    EXPECT_EQ(fight(9, 0), 0);
    EXPECT_EQ(fight(9, 0), 0);
    EXPECT_EQ(tickets(), 3);
    // One ticket takes 7200 seconds. One and a half spans give one whole ticket, 3 + 1 = 4, and
    // the half is not shown.
    server.shiftClock(1.5 * 7200);
    EXPECT_EQ(tickets(), 4);
    // Counted from the start again, not from the last shift: 2.1 spans hold two whole ones, 3 + 2
    // = 5. The half span from before must not have been lost when the first ticket was handed out.
    server.shiftClock(2.1 * 7200);
    EXPECT_EQ(tickets(), 5);
}

TEST_F(WorldRulesTest, ProfilesOfOthersTellWhatTheyHave) {
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetFriendList("mylist", cb); }), 0);
    // The list is filled by the reply above, so that request has to come first.
    const auto& other = data.GetPlayerInfoByType("mylist")[0]->profile;
    for (const char* number : {"cardsize", "cardLevelSummary", "titlesize", "friend"})
        EXPECT_GT(other->GetAttribute(number), 0) << number;
}

TEST_F(WorldRulesTest, TheBossKeepsCountOfWhatEachOneStrikes) {
    const int before = health();
    EXPECT_EQ(ask([](auto cb) { ServerAPI::EnterPVE("worldboss", 2, 1, false, cb); }), 0);
    BattleDataCache::restPoint = {New<BattleDataCache::PointData>()};
    BattleDataCache::restPoint[0]->team = 1;
    // The client knows only the health it saw on entering, so it reports before - 50,000. Were
    // that taken as the new health, the 10,000 struck meanwhile by somebody else would be undone.
    // The server has to work out the 50,000 and add it: 10,000 + 50,000 = 60,000.
    BattleDataCache::restPoint[0]->maxHP = 2'000'000, BattleDataCache::restPoint[0]->hp = before - 50'000;
    server.shared("bossDamage").set("worldboss", 10'000);  // somebody else was faster
    EXPECT_EQ(fight(8, 1, BATTLE_RESULT::LOSE), 0);
    EXPECT_EQ(health(), before - 60'000);
}

TEST_F(WorldRulesTest, TheBossPaysHisFallsOnceASeason) {
    // Enters, strikes the boss down to 0 and returns how many letters of both kinds there are by
    // then.
    const auto fell = [&] {
        ask([](auto cb) { ServerAPI::EnterPVE("worldboss", 2, 1, false, cb); });
        strike(health());
        return std::pair(letters("Old Murk fell"), letters("For the last blow"));
    };
    // health() has to stand on the left, since its reply brings the campaign info that the right
    // side reads.
    const auto isBlowOffered = [&] { return health() > 0 && data.GetWBInfo("worldboss")->id_killerGift > 0; };
    EXPECT_TRUE(isBlowOffered());
    EXPECT_EQ(fell(), std::pair(1, 1)) << "also for whoever had not fought before";
    EXPECT_FALSE(isBlowOffered());
    // A second fall in the same season must add no letter, so both totals stay at 1. After the
    // week has turned, the next fall makes them 2.
    EXPECT_EQ(fell(), std::pair(1, 1));
    passWeek();
    EXPECT_TRUE(isBlowOffered());
    EXPECT_EQ(fell(), std::pair(2, 2));
}

TEST_F(WorldRulesTest, AGuildsMedalIsItsPlaceInTheRanking) {
    EXPECT_EQ(ask([](auto cb) { ServerAPI::SendKnightApply("K3", "", cb); }), 0);
    const auto place = [&] {
        // Called for its reply alone, which brings the ranking that the next line reads.
        health();
        const auto row = ClientData::GetKnightRanking("worldboss", 2, "K3");
        fetch();
        // Two sources are held against each other: the row in the ranking and the rank in the
        // guild's own data. A guild without a row has to show -1.
        EXPECT_EQ(data.myKnightInfo->rank, row ? row->rank : -1);
        return data.myKnightInfo->rank;
    };
    EXPECT_EQ(place(), 3);
    // Only the player's own points are raised, yet the guild climbs from third to first, because
    // its place follows from what its members have earned.
    objectOf(player().object("ranking").get("worldboss")).set("point", 1'000'000);
    EXPECT_EQ(place(), 1);
}

TEST_F(WorldRulesTest, SeasonsTurnWithTheWeek) {
    const auto standing = [&] { return fetch(), ClientData::GetRanking("playercpu", 3); };
    EXPECT_EQ(fight(9, 0), 0);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetMiniGameResult("combocombat", {{"point", 9}, {"combo", 12}}, cb); }), 0);
    EXPECT_EQ(letters("you came in at place"), 0);

    // A battle that runs over the turn counts for the new week.
    EXPECT_EQ(ask([](auto cb) { ServerAPI::EnterBattle(cb); }), 0);
    // The turn falls between entering and leaving, so the server has to close the old season while
    // a battle is open.
    passWeek();
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ExitBattle(cb); }), 0);
    EXPECT_EQ(letters("Rooftop arena: you came in at place"), 2) << "before any ranking is looked at";
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetPVPInfo("playercpu", cb); }), 0);
    // These are the points of the second battle alone. The one fought before the turn belongs to
    // the closed season.
    EXPECT_EQ(standing()->point, 30);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetMiniGameData("combocombat", cb); }), 0);
    // A new season takes back the points but not the record: the combo of 12 from last week stays.
    EXPECT_EQ(ClientData::GetRanking("minigame", 6)->point, 0);
    EXPECT_EQ(ClientData::GetRanking("minigame", 6)->highestCombo, 12);
    const DateTime end = data.GetPVPInfo("playercpu")->time()->GetEndTime();
    // Read in the game's zone, a season ends at Monday, 0:00, the same moment that passWeek steps
    // over.
    EXPECT_EQ(end.parts(Zone::hours(8)).weekday, 1);
    EXPECT_EQ(end.parts(Zone::hours(8)).hour, 0);
}

TEST_F(WorldRulesTest, AGameThatEndsInTheNewWeekCountsForIt) {
    const auto play = [this](int point) {
        ask([&](auto cb) { ServerAPI::GetMiniGameResult("combocombat", {{"point", point}, {"combo", 1}}, cb); });
        return ClientData::GetRanking("minigame", 6)->point;
    };
    EXPECT_EQ(play(900), 900);
    passWeek();
    // A lower score has to show now. Keeping the best would give 900 and adding up would give
    // 1150; both would mean that last week still counts.
    EXPECT_EQ(play(250), 250);
}

// The client names the price it has shown, and the server has to refuse when its own price
// differs, without taking anything.
TEST_F(WorldRulesTest, ADrawCostsWhatThePlayerAgreedTo) {
    const auto draw = [&](int amount, int price) {
        return ask([&](auto cb) {
            ServerAPI::Gacha({{"id", 1}, {"amount", amount}, {"consumeID", 10001}, {"consumeAmount", price}}, cb);
        });
    };
    EXPECT_EQ(draw(1, 0), 0);  // the day's free one
    const int gems = owned(10001);
    // The free draw is used up, so a price of 0 no longer holds. The gems are compared to show
    // that a refusal costs nothing.
    EXPECT_EQ(draw(1, 0), -1);
    EXPECT_EQ(owned(10001), gems);
    EXPECT_EQ(draw(10, 300), 0);
    EXPECT_EQ(owned(10001), gems - 300);

    const auto drawn = data.rewardList;
    EXPECT_EQ(ask([](auto cb) { ServerAPI::QueryLog("gacha", {1}, nullptr, cb); }), 0);
    const JsonValue logged = json::read<JsonValue>(reply)["list"][size_t(0)]["result"];
    // Stops the test if the tenth entry is not the tenth reward, before the loop compares the
    // rest. The log has to keep the order of the draw.
    ASSERT_EQ(logged[size_t(9)]["id"].integer(), drawn[9]->id);
    for (size_t i = 0; i < 10; i++) EXPECT_EQ(logged[i]["id"].integer(), drawn[i]->id) << "as it arrived";

    const auto end = [&] {
        EXPECT_EQ(ask([](auto cb) { ServerAPI::GetGachaList(cb); }), 0);
        return json::read<JsonValue>(reply)["gachaList"][size_t(0)]["dateEnd"].text();
    };
    const Text now = end();
    // The end is a fixed date. If it were reckoned from the time of asking, it would move along by
    // this hour.
    server.shiftClock(3600);
    EXPECT_EQ(end(), now);
}

TEST_F(WorldRulesTest, ARefusedDrawLeavesTheMonthsOne) {
    // A handle to the item in the server's store, so setting the amount changes what the player
    // can pay. 99 is one too few and 100 just enough; the second draw succeeds only if the first
    // did not count against the limit.
    const Row purse = withID(player().list("item"), 10001);
    const auto draw = [&] { return ask("Gacha", {{"id", 3}, {"amount", 10}}); };
    purse.set("amount", 99);
    EXPECT_EQ(draw(), -1);
    purse.set("amount", 100);
    EXPECT_EQ(draw(), 0);
}

TEST_F(WorldRulesTest, APaidDrawLeavesTheDaysFreeOne) {
    constexpr int kForMoney = 4;
    server.tables.find("server/Gacha", kForMoney)
        .set("playForFreeOne", Row{{"playLogType", 0}, {"playLogKey", "free"}, {"playLogLimit", 1}});
    // Two payments are on record, and each verify text below uses one of them. The free draw
    // stands between them to show that the two counts stay apart: the second unpaid draw is
    // refused although a payment is still unused.
    player().object("purchases").set("4", 2);
    EXPECT_EQ(ask("Gacha", {{"id", kForMoney}, {"amount", 1}, {"verify", "GACHA_4_1"}}), 0);
    EXPECT_EQ(ask("Gacha", {{"id", kForMoney}, {"amount", 1}}), 0);
    EXPECT_EQ(ask("Gacha", {{"id", kForMoney}, {"amount", 1}}), -1) << "nor does a free one use up a payment";
    EXPECT_EQ(ask("Gacha", {{"id", kForMoney}, {"amount", 1}, {"verify", "GACHA_4_2"}}), 0);
}

TEST_F(WorldRulesTest, DoorsTellWhatWaitsBehindThem) {
    const auto dot = [&](const char* door) {
        // Emptied first, so that the number can only come from this reply and not from an earlier
        // one.
        data.myHints = kEmpty;
        EXPECT_EQ(ask("GetUserData", {{"collectionList", List<Text>{"UserData", "LoginBonus", "KnightData"}}}), 0);
        return data.myHints.get(door);
    };
    EXPECT_EQ(dot("gift"), 1) << "as at a further start of the day";
    EXPECT_EQ(dot("knight"), 0);
    const auto guild = objectOf(server.shared("knights").get("K2"));
    guild.set("invites", JsonValue::Array{player().id});
    EXPECT_EQ(dot("knight"), 1);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ReplyInvitationOfKnight("K2", true, cb); }), 0);
    guild.set("applies", JsonValue::Array{"100009", "100010"});
    EXPECT_EQ(dot("knight"), 0) << "a member cannot answer them";
    // Position 1 may answer applications, so the two that were waiting all along are counted now.
    player().profile().set("knightPosition", 1);
    EXPECT_EQ(dot("knight"), 2);
}

TEST_F(WorldRulesTest, TheReminderOfMissionsKnowsTheirEndAndWhenNoneIsLeft) {
    const auto left = [&] { return fetch(), data.myHints.get("taskDateEnd"); };
    // From Wednesday, 10:00, it is 14 hours to midnight and then four whole days, Thursday to
    // Sunday: 110 hours. The 60 seconds allow for the time the test itself takes.
    EXPECT_NEAR(left(), (4 * 24 + 14) * 3600, 60) << "from Wednesday, 10:00, to Monday";
    const auto missions = player().list("taskList");
    missions.clear();
    // Every mission of the table is marked as received, for one left out could still count as
    // open.
    for (const Row& row : server.tables.rows("Task")) missions.add(Row{{"id", row.get("id")}, {"received", true}});
    EXPECT_EQ(left(), -1);
}

// --- What a client must not be able to do

TEST_F(WorldRulesTest, RefusesWhatIsClosedFullOrLocked) {
    const Text pieces[] = {"own", "copy"};
    for (const Text& id : pieces)
        player().object("asset").set(id, Row{{"assetID", id}, {"id", 30021}, {"isLocked", id == "copy"}});
    const auto fillStorage = [&] {
        for (int i = 0; i < 300; i++)
            player().object("asset").set("full" + toText(i), Row{{"assetID", "full" + toText(i)}, {"id", 30001}});
    };
    const auto fillFriends = [&] {
        for (int i = 0; i < 40; i++) listOf(player().object("social").get("mylist")).add(toText(i));
    };
    const auto guild = objectOf(server.shared("knights").get("K2"));
    const auto fillGuild = [&] {
        for (int i = 0; i < 10; i++) listOf(guild.get("members")).add(toText(i));
        // The invitation is needed so that the reply is refused for want of room and not for want
        // of an invitation.
        guild.set("invites", JsonValue::Array{player().id});
    };
    const auto closeGuild = [&] {
        objectOf(server.shared("knights").get("K3")["recruitment"]).set("isOpening", false);
    };
    const auto missADay = [&] {
        const Row days{{"20000", 1}};
        player().list("taskList").add(Row{{"id", 81}, {"count", 0}, {"countLog", days}});
    };
    // The list holds the stars earned for quest 6 of area 1. Here one is missing, while earnStars
    // below fills them all.
    const auto passQuest = [&] { player().object("myQuestProgress").set("1", Row{{"6", JsonValue::Array{0, 3}}}); };
    const auto earnStars = [&] { player().object("myQuestProgress").set("1", Row{{"6", JsonValue::Array{0, 1, 3}}}); };
    using Sweep = Map<Text, int>;
    const auto sweep = [](int times) { return Sweep{{"areaID", 1}, {"questID", 6}, {"counter", times}}; };
    // The cases run in order in one and the same world, and what one prepares stays for those
    // after it. The last sweep, for example, needs the stars that the case before it has earned.
    // Put a new case where the leftovers do not give it another reason to be refused.
    const struct {
        const char* reason;
        std::function<void()> prepare;
        const char* function;
        ServerUtil::Parameters param;
    } cases[] = {
        {"This is not for you yet", [] {}, "CashierPreCheck", {{"verify", "9_1"}}},
        {"You do not know each other", [] {}, "EnterBattle", {{"areaID", 1001}, {"questID", 1001001}}},
        {"Nobody has seen this battle", [] {}, "ExitBattle", {{"areaID", 1}, {"questID", 1}, {"result", 2}}},
        {"That one is locked",
         [] {},
         "DoAction",
         {{"assetType", "equip"}, {"action", "limitbreak"}, {"assetID", "own"}, {"targetAssetID", "copy"}}},
        {"You have no room for that", fillStorage, "BuyGoods", {{"shopID", 1}, {"id", 103}, {"quantity", 1}}},
        {"You have no room for more friends", fillFriends, "AddFriend", {{"targetUID", "100009"}}},
        {"They have no room for you", fillGuild, "ReplyInvitationOfKnight", {{"knightUID", "K2"}, {"agree", true}}},
        {"They have no room for you", fillGuild, "SendKnightApply", {{"knightUID", "K2"}}},
        {"They take nobody in", closeGuild, "SendKnightApply", {{"knightUID", "K3"}}},
        {"Earn every star there", passQuest, "MopUpBattle", {{"mopupInfo", List<Sweep>{sweep(1)}}}},
        {"That was all for today", earnStars, "MopUpBattle", {{"mopupInfo", List<Sweep>{sweep(-2)}}}},
        {"That was all for today", [] {}, "MopUpBattle", {{"mopupInfo", List<Sweep>{sweep(2), sweep(2)}}}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.function);
        one.prepare();
        EXPECT_LT(ask(one.function, one.param), 0);
        // A negative result alone would also come from a refusal on other grounds, so the reason
        // is looked for in the reply.
        EXPECT_NE(reply.find(one.reason), reply.npos) << reply.substr(0, 200);
    }
    missADay();
    const int gems = owned(10001);
    ask("RetrieveTaskGift", {{"retrieveList", Map<Text, List<int>>{{"81", {20000}}}}});
    // Only the gems are checked, not the result, so what matters is that nothing was handed out.
    EXPECT_EQ(owned(10001), gems) << "its gifts need a pass";
}

TEST_F(WorldRulesTest, HelpersRestAfterABattle) {
    BattleDataCache::supporterUID = "100001";
    EXPECT_EQ(fight(1, 1), 0);
    EXPECT_EQ(fight(1, 1), 0) << "they stay while a quest is repeated";
    EXPECT_EQ(fight(1, 2), -1);
    // The rest is counted in whole from the first start of the clock: a minute short of four hours
    // is refused, a minute past is accepted.
    server.shiftClock(4 * 3600 - 60);
    EXPECT_EQ(fight(1, 2), -1);
    server.shiftClock(4 * 3600 + 60);
    EXPECT_EQ(fight(1, 2), 0);
}

TEST_F(WorldRulesTest, AGuildTakesAllWhomItHasChosenOrNobody) {
    EXPECT_EQ(ask([](auto cb) { ServerAPI::SendKnightApply("K2", "", cb); }), 0);
    player().profile().set("knightPosition", 1);
    // Both handles point into the stored guild, so the members are filled up to 9 of 10 here and
    // the count below sees whom the server adds.
    const auto guild = objectOf(server.shared("knights").get("K2"));
    const auto members = listOf(guild.get("members"));
    while (members.count() < 9) members.add(toText(members.count()));
    guild.set("applies", JsonValue::Array{"100009", "100010", "100011"});
    const auto accept = [&](const List<Text>& who) {
        return ask([&](auto cb) { ServerAPI::ReplyApplyOfKnight(who, true, cb); });
    };
    // Three would make 12. The one free place must not be given to the first of them either, so
    // the count stays at 9.
    EXPECT_EQ(accept({"100009", "100010", "100011"}), -1);
    EXPECT_EQ(members.count(), 9);
    EXPECT_EQ(accept({"100010"}), 0);
    EXPECT_EQ(members.count(), 10);
}

TEST_F(WorldRulesTest, ACaptainWhoLeavesIsFollowedByTheHighestAndLeavesNoOtherGuild) {
    const auto positionOf = [&](const char* who) {
        return server.findPlayer(who)->profile().get("knightPosition").integer();
    };
    EXPECT_EQ(ask([](auto cb) { ServerAPI::SendKnightApply("K2", "", cb); }), 0);
    player().profile().set("knightPosition", 1);
    // A smaller number is a higher position. With 5 this member stands behind 100006 and must not
    // be the one who follows.
    server.findPlayer("100005")->profile().set("knightPosition", 5);
    // The request names a guild the player is not in. It is answered with 0 but must not take him
    // out of K2.
    EXPECT_EQ(ask("LeaveKnight", {{"knightUID", "K3"}}), 0) << "a page of yesterday";
    EXPECT_EQ(player().profile().get("knightUID").text(), "K2");
    EXPECT_EQ(ask("LeaveKnight", {{"knightUID", "K2"}}), 0);
    EXPECT_EQ(positionOf("100006"), 1) << "he was second to the captain";
    EXPECT_EQ(positionOf("100005"), 5);
}

TEST_F(WorldRulesTest, WhoeverHasSetNoDefenceIsMetAsHeIsAndStaysFreeForOtherThings) {
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetPVPInfo("player3v3", cb); }), 0);
    const Text uid = data.GetBattleList("player3v3")[0]->UID;
    const Player& rival = *server.findPlayer(uid);
    // No defence is stored for this rival, so the one the client sees has been put together by the
    // server.
    EXPECT_EQ(rival.list("team").count(), 1) << "he has never made another one";
    const auto defence = [&] {
        return data.GetPlayerInfo(uid)->teams.find([](const auto& team) { return team->type() == "player3v3defence"; });
    };
    ASSERT_TRUE(defence());
    EXPECT_FALSE(defence()->member.contains("new"));
    // Added only in the server's store. It shows up in the defence if that is made anew for the
    // battle, and not kept from the first time it was shown.
    rival.list("card").add(Row{{"assetID", "new"}, {"id", 1005}, {"rare", 3}, {"experience", 0}, {"cardType", 0}});
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::EnterPVP("player3v3", uid, cb); }), 0);
    EXPECT_TRUE(defence()->member.contains("new"));
    // The team names its members by assetID alone, so the card has to arrive along with it.
    EXPECT_TRUE(data.GetPlayerInfo(uid)->cards.any([](const auto& card) { return card->assetID == "new"; }));
}

TEST_F(WorldRulesTest, StorageGrowsForItsPriceAndTenTimes) {
    for (const JsonValue& item : player().list("item"))
        if (item["id"].integer() == 10001) objectOf(item).set("amount", 1000);
    const auto enlarge = [&] {
        return ask("UseItem", {{"stuffs", List<Shared<Stuff>>{New<Stuff>(10001, 1)}}, {"assetID", ""}});
    };
    for (int times = 0; times < 10; times++) EXPECT_EQ(enlarge(), 0);
    // Refused because of the number of times: 1000 - 750 = 250 gems are still there.
    EXPECT_EQ(enlarge(), -1);
    EXPECT_EQ(owned(10001), 1000 - 750);
}

TEST_F(WorldRulesTest, SoupWaitsUntilThereIsRoomForIt) {
    constexpr int kSoup = 10011, kFeather = 10731, kFeatherSoup = 901, kMost = 999;
    const auto stamina = [&] { return fetch(), data.myProfile->GetActionPoint(); };
    const auto become = [&](int points) { player().profile().set("point", Row{{"ap", points}}); };
    const auto buy = [&] { return ask("BuyGoods", {{"shopID", 2}, {"id", 201}, {"quantity", 2}}); };
    become(900);
    const int gems = owned(10001);
    // Two bowls give 2 * 60 = 120, and 900 + 120 = 1020 is more than 999. The whole purchase is
    // refused and no gems are taken. From 800 the same purchase fits and gives 920.
    EXPECT_EQ(buy(), -1);
    EXPECT_EQ(owned(10001), gems);
    become(800);
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(stamina(), 920);
    // The first recovery goes from 920 to 980. The second would reach 1040, so it is refused.
    EXPECT_EQ(ask([](auto cb) { ServerAPI::RecoverPoint("ap", nullptr, cb); }), 0);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::RecoverPoint("ap", nullptr, cb); }), -1)
        << "nobody holds more than " << kMost;

    player().list("item").add(Row{{"id", kFeather}, {"amount", 300}});
    EXPECT_EQ(ask("Gacha", {{"id", kFeatherSoup}, {"amount", 100}}), 0);
    // At 980 not a single bowl fits, so the soup from the draw waits in the gift box and the
    // stamina stays as it was.
    EXPECT_EQ(stamina(), 980);
    const auto bowls = [&] {
        int64_t sum = 0;
        for (const auto& gift : data.giftList) sum += gift->id == kSoup ? gift->amount : 0;
        return sum;
    };
    const int64_t waiting = bowls();
    EXPECT_GT(waiting, 0);
    const auto eatAll = [&] {
        List<Text> all;
        for (const auto& gift : data.giftList)
            if (gift->id == kSoup) all.add(gift->uuid);
        return ask([&](auto cb) { ServerAPI::ReceiveGifts(all, cb); });
    };
    EXPECT_EQ(eatAll(), -1);
    EXPECT_EQ(bowls(), waiting);
    // Leaves room for exactly two bowls: 999 - 120 = 879. Taking all then succeeds in part, and
    // the others stay in the box. Only when none fits, as above, is the request refused.
    become(kMost - 2 * 60);
    EXPECT_EQ(eatAll(), 0);
    EXPECT_EQ(stamina(), kMost);
    EXPECT_EQ(bowls(), waiting - 2);
}

TEST_F(WorldRulesTest, EveryBlessingIsAnotherOneAndWorks) {
    const Text wand = player().data.get("asset")[player().id + "_e1"]["assetID"].text();
    // Plenty of everything, so that none of the twenty rounds fails for want of material.
    for (const JsonValue& item : player().list("item")) objectOf(item).set("amount", 1000);
    player().list("item").add(Row{{"id", 10032}, {"amount", 1000}});
    const auto blessings = [&] {
        const auto piece = data.myAssets.get(wand);
        return std::pair(piece->GetAttribute("buildID"), piece->GetAttribute("buildID_suffix"));
    };
    // A single round could meet the conditions by luck. The pair as a whole has to change each
    // time, and its two halves have to differ.
    for (int i = 0; i < 20; i++) {
        const auto before = blessings();
        ASSERT_EQ(ask([&](auto cb) { ServerAPI::DoAction("equip", "regacha", wand, "", nullptr, cb); }), 0) << reply;
        const auto [first, second] = blessings();
        EXPECT_NE(blessings(), before);
        EXPECT_NE(first, second) << "the same one twice counts once";
        EXPECT_TRUE(BuildData::GetInstance()->GetDataInfo(second)->buffID.empty()) << "battles know the first one's";
    }
}

TEST_F(WorldRulesTest, EveryPieceOfGearArrives) {
    const int pieces = data.myAssets.count();
    // One gift with an amount of 5. Gear is not stacked, so it has to become five assets of its
    // own.
    player().list("giftList").add(Row{{"uuid", "five"}, {"id", 30001}, {"amount", 5}});
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ReceiveGifts({"five"}, cb); }), 0);
    EXPECT_EQ(data.myAssets.count(), pieces + 5);
}

TEST_F(WorldRulesTest, AClockThatWasAheadOnceHoldsNothingUp) {
    constexpr int kVoyage = 1, kFree = 1;
    const auto draw = [&] { return ask("Gacha", {{"id", kFree}, {"amount", 1}}); };
    const auto steps = [&] { return fetch(), withID(player().list("myExpedition"), kVoyage).get("accumulateCount"); };
    // Acts while the clock is ahead by 0, 3 or 40 days, then sets it back, so that the stored
    // times lie in the future. The round with 0 shows what is normal.
    for (const double ahead : {0., 3. * 86400, 40. * 86400}) {
        server.shiftClock(ahead);
        player().profile().set("point", Row{{"ap", 20}});
        EXPECT_EQ(fight(1, 1), 0);
        EXPECT_EQ(ask([&](auto cb) { ServerAPI::StartExpedition(kVoyage, {card(1001)->assetID}, cb); }), 0);
        draw();
        server.shiftClock(0);
        fetch();
        const double left = data.myProfile->GetNowAPPoint();
        EXPECT_GE(left, 0) << ahead;
        // Today's free draw counts only when it was made today. One dated days ahead must not use
        // it up.
        EXPECT_EQ(data.GetPlayLogCount("gacha_1_free"), ahead == 0) << ahead;
        EXPECT_GE(steps().integer(), 0) << ahead;
        server.shiftClock(3600);
        // An hour gives two steps. Were the time counted from the future date, there would be none
        // for days. The fetch inside steps() also renews the points read below.
        EXPECT_EQ(steps().integer(), 2) << ahead;
        const double most = data.myProfile->GetMaxActionPoint();
        // Points come back at 20 an hour, one every three minutes, and stop at the player's
        // maximum.
        EXPECT_NEAR(data.myProfile->GetNowAPPoint(), std::min(left + 20, most), 0.1) << ahead;
        // The next round needs the voyage free again and no draw in the log.
        player().list("myExpedition").clear();
        player().list("playLogs").clear();
    }
}

TEST_F(WorldRulesTest, AVoyageLeavesWhileItIsItsWeekdayAnywhere) {
    const auto opensOn = [&](int weekday) {
        // The voyage started by the call before would otherwise still be under way.
        player().list("myExpedition").clear();
        const Tables::Row voyage = server.tables.find("Expedition", 1);
        voyage.set("weekdays", JsonValue::Array{weekday});
        return ask([&](auto cb) { ServerAPI::StartExpedition(1, {card(1001)->assetID}, cb); }) == 0;
    };
    const DateTime now = DateTime::fromUnixMilliseconds(server.now());
    // Any zone's weekday is good enough. At 02:00 UTC on a Wednesday, zone -12 still has Tuesday,
    // and a voyage for either day may leave.
    for (const int zone : {-12, -8, 0, 8, 14}) EXPECT_TRUE(opensOn(now.parts(Zone::hours(zone)).weekday)) << zone;
    // No zone is more than one day away from UTC, so three days on is a weekday that nobody has at
    // the moment.
    EXPECT_FALSE(opensOn((now.parts(Zone::utc()).weekday + 3) % 7));
}

TEST_F(WorldRulesTest, WhoeverPlaysPastMidnightIsGreetedWithoutAnotherLogIn) {
    constexpr int kSayHello = 3;
    const auto isGreeted = [&] {
        // Exactly 1 is asked for: 0 would mean that the new day cleared the count without a
        // greeting, and 2 that the old day's was kept.
        return fetch(), withID(player().list("taskList"), kSayHello).get("count").integer() == 1;
    };
    EXPECT_TRUE(isGreeted());
    EXPECT_EQ(ask([](auto cb) { ServerAPI::EnterBattle(cb); }), 0);
    // A full day crosses a midnight whatever the hour, and it does so while the battle is open.
    server.shiftClock(24 * 3600);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ExitBattle(cb); }), 0);
    EXPECT_TRUE(isGreeted());
}

/*
 * Checks the replies of the sample server as the client gets them, from accounts and battles to
 * shops, payments, guilds and games. Requests go through ServerAPI or as raw calls, and what they
 * change is read back from the client's data or from the server's own records. The steps of a test
 * build on each other with one player. The caches for battles and used items have to be filled
 * before the request that reads them, and after a battle fetch brings the winnings into the
 * client's data. Some tests write into the server's records directly to reach a state without
 * playing for it.
 */
#include "battle/battle_data_cache.h"
#include "core/co_routine_hub.h"
#include "engine/device/platform_sdk.h"
#include "engine/records/json.h"
#include "engine/text/text_tools.h"
#include "net/account_replies.h"
#include "net/battle_enemy_data.h"
#include "net/battle_replies.h"
#include "net/battle_result.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/chat_log.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/gacha_info.h"
#include "net/gift.h"
#include "net/history_log.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/player_replies.h"
#include "net/ranking.h"
#include "net/server_api.h"
#include "net/shop_info.h"
#include "net/stuff.h"
#include "net/task_progress.h"
#include "net/team.h"
#include "net/use_item_cache.h"
#include "net/user_data_response.h"
#include "sample/server/quests.h"
#include "tests/support/full_disk.h"
#include "tests/support/sample_world.h"

using StandInServerTest = SampleWorldTest;

TEST_F(StandInServerTest, KeepsAnAccountWithItsAvatarOverARestart) {
    const Text account = data.myLocalDataCache->seqID;
    const auto login = [] { return outcomeOf([](auto cb) { ServerAPI::Login("", cb); })->Result; };
    const auto identity = [&] { return json::read<Shared<APIData::LoginResult>>(login())->userDataCache->seqID; };
    EXPECT_EQ(identity(), account);  // without an avatar, the device gets the same account again

    const ServerUtil::Parameters avatar{
        {"birthMonth", 2}, {"birthDay", 3}, {"gender", 1}, {"hairID", 4}, {"faceID", 5}};
    outcomeOf([&](auto cb) { ServerAPI::CreateAvatar(avatar, "Mira", cb); });
    EXPECT_EQ(fight(1, 1), 0);

    // The first server is still running here, so the second finds just what was already written to
    // the data folder. Progress that was saved only at the end would be missing.
    GameServer restarted({.content = server.options.content, .data = server.options.data});
    const Player* const kept = restarted.findPlayer(account);
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->profile().get("name").text(), "Mira");
    EXPECT_EQ(kept->profile().get("experience").integer(), 20);
    EXPECT_EQ(restarted.players().size(), server.players().size());
}

TEST_F(StandInServerTest, WhatAFullDiskDidNotTakeIsKeptWhenThereIsRoom) {
    {
        // While this object lives the disk takes nothing, and the battle still has to succeed. The
        // block ends before the next request, so that one finds room again.
        const FullDisk full;
        EXPECT_EQ(fight(1, 1), 0);
    }
    // The answer itself does not matter here; the request gives the server an occasion to write
    // what it could not write before.
    EXPECT_EQ(ask(ServerAPI::GetRecommandOfKnightList), 0);
    GameServer restarted({.content = server.options.content, .data = server.options.data});
    EXPECT_EQ(restarted.findPlayer(data.myLocalDataCache->seqID)->profile().get("experience").integer(), 20);
}

TEST_F(StandInServerTest, NewAccountsMayBeginWithMore) {
    // The file adds to the usual beginning and does not replace it: {id} becomes the player's own
    // id, and the cards are there as well.
    files::write(folder / "rich", R"({"flags": ["{id} was here"]})");
    GameServer other({.content = server.options.content, .player = folder / "rich"});
    const Player& player = other.join("device");
    EXPECT_EQ(player.list("flags")[0].text(), player.id + " was here");
    EXPECT_FALSE(player.list("card").empty());
}

TEST_F(StandInServerTest, BattlesCostStrengthAndGiveEachStarsRewardOnce) {
    const int gems = owned(10001), oil = owned(10031);
    const double strength = data.myProfile->GetPoint("ap");
    EXPECT_EQ(fight(1, 1), 0);
    fetch();
    EXPECT_TRUE(data.IsPassedBattle(1, 1));
    EXPECT_NEAR(data.myProfile->GetPoint("ap"), strength - 5, 0.1);
    EXPECT_EQ(owned(10001), gems + 5);
    EXPECT_EQ(owned(10031), oil + 2);
    EXPECT_GT(card(1000)->experience, 0);
    EXPECT_EQ(data.GetTaskProgress(21)->count, 1);

    // The second victory gives the 2 oil again but not the 5 gems of the stars, and the defeat
    // further down gives no oil: 2 + 2 + 0 = 4.
    EXPECT_EQ(fight(1, 1), 0);
    fetch();
    EXPECT_EQ(owned(10001), gems + 5);
    EXPECT_EQ(fight(1, 1, BATTLE_RESULT::LOSE), 0);
    fetch();
    EXPECT_EQ(owned(10031), oil + 4);

    EXPECT_EQ(fight(1, 7), -1) << "the quest before it was not passed";
    // Battles cost strength, so this ends when too little is left. The loop condition does not
    // keep the code of that refusal, so the next line asks once more to see which it was.
    while (fight(1, 2) == 0) {
    }
    EXPECT_EQ(fight(1, 2), ServerAPI::NOT_ENOUGH_DEF_POINT);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::RecoverPoint("ap", nullptr, cb); }), 0);
    EXPECT_EQ(fight(1, 2), 0);
}

TEST_F(StandInServerTest, WhetherEverybodyStandsIsSeenByWhoWasLeft) {
    // A quest opens when the one before it is passed, so five victories lead to the sixth.
    for (int quest = 1; quest <= 5; quest++) EXPECT_EQ(fight(1, quest), 0);
    const auto friendOfMine = New<BattleDataCache::PointData>();
    friendOfMine->team = 0, friendOfMine->maxHP = 500;
    // The list holds the same object that hp is set on below, so the second battle reports a
    // friend with 1 of 500 left. One point is enough to stand and adds the second star.
    BattleDataCache::restPoint = {friendOfMine};
    EXPECT_EQ(fight(1, 6), 0);
    EXPECT_EQ(quests::stars(player(), 1, 6).count(), 1);
    friendOfMine->hp = 1;
    EXPECT_EQ(fight(1, 6), 0);
    EXPECT_EQ(quests::stars(player(), 1, 6).count(), 2);
}

TEST_F(StandInServerTest, AVictoryIsThankedForWithOneLetter) {
    const auto letters = [&] {
        fetch();
        return std::ranges::count_if(data.giftList.items(), [](const auto& gift) { return gift->from == "Bram"; });
    };
    for (int quest = 1; quest <= 3; quest++) EXPECT_EQ(fight(1, quest), 0);
    EXPECT_EQ(letters(), 0);
    // Neither the three quests before nor a defeat here may bring the letter; the first victory
    // does, and the second adds none.
    EXPECT_EQ(fight(1, 4, BATTLE_RESULT::LOSE), 0);
    EXPECT_EQ(letters(), 0);
    EXPECT_EQ(fight(1, 4), 0);
    EXPECT_EQ(fight(1, 4), 0);
    EXPECT_EQ(letters(), 1);
}

TEST_F(StandInServerTest, CardsGrowByWhatThePlayerPays) {
    const Text pip = card(1001)->assetID;
    const auto breakLimit = [&] { return ask([&](auto cb) { ServerAPI::LimitBreakCard(pip, 0, cb); }); };
    EXPECT_EQ(breakLimit(), -1);
    EXPECT_EQ(card(1001)->limit, 0);
    // Put straight into the server's list. The refusal above has to leave the limit at 0 while the
    // item is missing.
    player().list("item").add(JsonValue::Object{{"id", 11001}, {"amount", 500}});
    EXPECT_EQ(breakLimit(), 0);
    EXPECT_EQ(card(1001)->limit, 1);
    EXPECT_LT(owned(11001), 500);

    // ServerAPI::UseItem takes its card and items from this cache, so both have to be set first.
    // The card stays set for the story further down.
    UseItemCache::assetID = pip;
    UseItemCache::stuffs = {New<Stuff>(10012, 2)};
    EXPECT_EQ(ask([](auto cb) { ServerAPI::UseItem("use", cb); }), 0);
    // Two items at 500 each make 1000 experience, 8 of 10 are left, and the mission counts 2
    // items, not one request.
    EXPECT_EQ(card(1001)->experience, 1000);
    EXPECT_EQ(owned(10012), 8);
    EXPECT_EQ(data.GetTaskProgress(4)->count, 2) << "both count as reading";

    UseItemCache::stuffs = {New<Stuff>(10031, 3)};  // the price of a story
    EXPECT_EQ(ask([](auto cb) { ServerAPI::UseItem("use", cb); }), 0);
    EXPECT_EQ(card(1001)->GetAttribute(AttributeKey::Card::memoryStory), 1);

    const Text wand = data.myAssets.entry(0).first;
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::DoAction("equip", "bind", wand, pip, {{wand, 1}}, cb); }), 0);
    EXPECT_EQ(data.myAssets.get(wand)->bindingAssetID, pip);
    EXPECT_EQ(card(1001)->reference.get("weaponslot@1"), wand);
    // The wand is both worn and locked when its sale is refused. Refining it in that state still
    // has to work.
    const auto locked = New<AssetLocker>(wand, true);
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::LockAssets("Asset", {locked}, cb); }), 0);
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::DoAction("equip", "sell", "", "", {{"assetIDs", List<Text>{wand}}}, cb); }),
              -1);
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::DoAction("equip", "refine", wand, nullptr, nullptr, cb); }), 0);
    EXPECT_EQ(data.myAssets.get(wand)->GetAttribute("enhance"), 1);
}

TEST_F(StandInServerTest, WhatIsDrawnBoughtAndGivenArrives) {
    const int gems = owned(10001);
    const auto draw = [&](int amount) {
        return ask([&](auto cb) { ServerAPI::Gacha({{"id", 1}, {"amount", amount}}, cb); });
    };
    EXPECT_EQ(draw(1), 0);  // the first of a day is free
    EXPECT_EQ(owned(10001), gems);
    EXPECT_EQ(draw(10), 0);
    EXPECT_EQ(data.rewardList.count(), 10);
    EXPECT_EQ(owned(10001), gems - 300);
    for (const auto& stuff : data.rewardList)
        if (stuff->originID > 0) EXPECT_TRUE(card(stuff->originID));  // whoever has the card gets fragments
    EXPECT_EQ(draw(10), -1);

    const auto buy = [&] { return ask([](auto cb) { ServerAPI::BuyGoods(1, 103, 1, cb); }); };
    const int copper = owned(10004), pieces = data.myAssets.count();
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(data.myAssets.count(), pieces + 1);
    EXPECT_EQ(owned(10004), copper - 3000);
    EXPECT_EQ(buy(), -1) << "sold out";
    const auto restock = [&] { return ask([](auto cb) { ServerAPI::RecoverPoint("sp_randomgoods", {1}, cb); }); };
    // These 20 are the price of restocking, which leaves 0. New stock does not lift the limit of
    // one in all, so the goods stay refused.
    player().list("item").add(JsonValue::Object{{"id", 10003}, {"amount", 20}});
    EXPECT_EQ(restock(), 0);
    EXPECT_EQ(owned(10003), 0);
    EXPECT_EQ(buy(), -1) << "one in all";
    const auto look = [&] { return ask([](auto cb) { ServerAPI::RecoverPoint("sp_randomgoods", {2}, cb); }); };
    withID(player().list("item"), 10003).set("amount", 240);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::BuyGoods(2, 202, 2, cb); }), 0);
    // Two looks go through and the third is refused. The count of goods 202 is still 2 after the
    // first, so looking does not win back the weekly limit.
    EXPECT_EQ(look(), 0);
    EXPECT_EQ(data.GetPlayLogCount("goods_202"), 2) << "two a week, however often one looks";
    EXPECT_EQ(look(), 0) << "a benefit adds a second free look";
    EXPECT_EQ(look(), -1);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::BuyGoods(2, 204, 1, cb); }), -1) << "other goods are out now";
    EXPECT_EQ(ask([](auto cb) { ServerAPI::BuyGoods(2, 222, 1, cb); }), 0);

    ASSERT_FALSE(data.giftList.empty());  // the log-in bonus of the day
    const Text gift = data.giftList[0]->uuid;
    const auto receive = [&] { return ask([&](auto cb) { ServerAPI::ReceiveGifts({gift}, cb); }); };
    EXPECT_EQ(receive(), 0);
    // In sum 3,100 less than at the beginning. 3,000 of that went for goods 103; the other 100 is
    // what the later purchases and the gift come to together.
    EXPECT_EQ(owned(10004), copper - 600 - 2500);
    EXPECT_EQ(receive(), -1);

    // Sets the gems to 30 in the server's own record, whatever the draws have left, so that the
    // soup can be paid.
    for (const JsonValue& item : player().list("item"))
        if (item["id"].integer() == 10001) objectOf(item).set("amount", 30);
    const double strength = data.myProfile->GetPoint("ap");
    EXPECT_EQ(ask([](auto cb) { ServerAPI::BuyGoods(2, 201, 1, cb); }), 0);
    EXPECT_NEAR(data.myProfile->GetPoint("ap"), strength + 60, 0.1) << "soup is eaten at once";
}

TEST_F(StandInServerTest, APaymentCountsOnceHoweverOftenItIsAskedFor) {
    const auto unpaid = call("Velnor_GetPurchaseResult", {{"paymentId", "wisp.gems60-1"}});
    EXPECT_LT(json::read<Shared<APIData::Response>>(unpaid->Result)->errorCode, 0);
    for (int i = 0; i < 2; i++) {
        // The second round pays and asks again under the same name. The answer still shows the 60,
        // yet the amount owned stays 60 instead of becoming 120.
        PlatformSdk::payInBrowser("wisp.gems60-1", "purchase");
        const auto bought = call("Velnor_GetPurchaseResult", {{"paymentId", "wisp.gems60-1"}});
        EXPECT_EQ(json::read<Shared<APIData::ExitBattleResult>>(bought->Result)->finalRewards->loots[0]->amount, 60);
        ServerAPI::ProcessUpdateUserData(bought, false, nullptr);
        EXPECT_EQ(owned(10003), 60);
    }
}

TEST_F(StandInServerTest, WhatWasPaidIsGivenAlsoBeyondItsLimit) {
    const double now = double(server.now());
    // Two names make two payments, though one pass is already running. The second extends the
    // first: the end is 30 days away, then 60. The tolerance of 0.1 is in days, so 2.4 hours.
    for (const int months : {1, 2}) {  // from two open pages
        const Text payment = "wisp.pass-" + toText(months);
        PlatformSdk::payInBrowser(payment, "purchase");
        ServerAPI::ProcessUpdateUserData(call("Velnor_GetPurchaseResult", {{"paymentId", payment}}), false, nullptr);
        const double end = double(data.myQualifies[0]->GetEndTime().unixMilliseconds());
        EXPECT_NEAR((end - now) / (24 * 3600 * 1000), 30 * months, 0.1);
    }
    // The same with goods limited to one a week: each payment brings 200, so the second makes 400.
    for (const int given : {200, 400}) {
        const Text payment = "wisp.fireflies-" + toText(given);  // one a week
        PlatformSdk::payInBrowser(payment, "purchase");
        ServerAPI::ProcessUpdateUserData(call("Velnor_GetPurchaseResult", {{"paymentId", payment}}), false, nullptr);
        EXPECT_EQ(owned(10003), given);
    }
}

TEST_F(StandInServerTest, ExpeditionsGatherWhileThePlayerIsAway) {
    const List<Text> team{card(1002)->assetID};
    const auto start = [&] { return ask([&](auto cb) { ServerAPI::StartExpedition(2, team, cb); }); };
    EXPECT_EQ(start(), -1) << "they are too weak";
    player().card(team[0]).set("experience", 20'000);
    EXPECT_EQ(start(), 0);
    EXPECT_EQ(start(), -1) << "they are away";
    server.shiftClock(2 * 3600);
    const int copper = owned(10004);
    // Journey 1 is settled here, which gathers without a start in this test. Two hours bring 4
    // times 50, one share for each half hour, and settling sets its count back to 0.
    EXPECT_EQ(ask([](auto cb) { ServerAPI::SettleExpedition(1, true, cb); }), 0);
    EXPECT_EQ(owned(10004), copper + 4 * 50);
    EXPECT_EQ(data.myExpedition[0]->accumulateCount, 0);
}

TEST_F(StandInServerTest, OtherPlayersAnswer) {
    const auto friends = [&] { return data.GetPlayerInfoByType("mylist").count(); };
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetFriendList({"mylist", "recommandlist"}, cb); }), 0);
    const int before = friends();
    const Text other = data.GetPlayerInfoByType("recommandlist")[0]->profile->UID;
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::AddFriend(other, "Hello", "recommandlist", cb); }), 0);
    // The answer takes time: the list is unchanged right after the request, and five seconds later
    // it has to be asked for again to show the friend.
    EXPECT_EQ(friends(), before);
    server.shiftClock(5);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetFriendList("mylist", cb); }), 0);
    EXPECT_EQ(friends(), before + 1);

    BattleDataCache::supporterUID = other;
    EXPECT_EQ(fight(1, 1), 0);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetFriendList("mylist", cb); }), 0);
    EXPECT_GT(data.GetPlayerInfo(other)->GetLastUseTime(SupportTime::represents_battle_normal), 0);

    constexpr int kPersonal = 3;
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::UpdateChat(kPersonal, "all", other, "Are you there?", cb); }), 0);
    // The clock is set by its distance from the start, so this is five seconds after the earlier
    // shift. The update then brings one letter, the other player's answer.
    server.shiftClock(10);
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::UpdateChat(kPersonal, "update", other, "", cb); }), 0);
    ASSERT_EQ(data.chatList.count(), 1);
    EXPECT_EQ(data.chatList[0]->UID, other);

    EXPECT_EQ(ask(ServerAPI::GetRecommandOfKnightList), 0);
    const Text order = data.knightFreeList.get("tab_knight_recommand")[1]->knightUID;
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::SendKnightApply(order, "Hello", cb); }), 0);
    ASSERT_TRUE(data.myKnightInfo);
    const int contribution = data.myKnightInfo->contribution();
    EXPECT_EQ(ask(ServerAPI::DonateKnight), 0);
    EXPECT_GT(data.myKnightInfo->contribution(), contribution);
}

TEST_F(StandInServerTest, AGuildObeysOnlyThoseWhoLeadItAndTalksAmongItself) {
    EXPECT_EQ(ask(ServerAPI::GetRecommandOfKnightList), 0);
    const Text guild = data.knightFreeList.get("tab_knight_recommand")[1]->knightUID;
    constexpr int kKnight = 2;
    const auto listen = [&] { return ask([&](auto cb) { ServerAPI::UpdateChat(kKnight, "all", guild, "", cb); }); };
    EXPECT_EQ(listen(), -2) << "a stranger";
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::SendKnightApply(guild, "Hello", cb); }), 0);
    EXPECT_EQ(listen(), 0);

    const auto members = data.GetPlayerInfoByType("tab_knight_members");
    const auto leader = members.find([](const auto& member) { return int(member->profile->knightPosition) == 1; });
    ASSERT_TRUE(leader);
    const Text president = leader->profile->UID, own = data.myProfile->UID;
    const auto sendAway = [&] { return ask([&](auto cb) { ServerAPI::KickOutFromKnight({president}, cb); }); };
    const auto rank = [&](const Text& who, int position) {
        return ask([&](auto cb) { ServerAPI::ChangePositionOfKnight({who}, position, cb); });
    };
    EXPECT_EQ(sendAway(), -1) << "a member";
    // The rank is written into the server's record. 1 leads and 2 is the vice president, who may
    // neither send away nor demote the president, nor promote himself.
    server.findPlayer(own)->profile().set("knightPosition", 2);
    EXPECT_EQ(sendAway(), -1) << "a vice president";
    EXPECT_EQ(rank(president, 5), -1);
    EXPECT_EQ(rank(own, 1), -1);
    // Now the two change places, so the guild keeps a single president. What is refused from here
    // on is refused to the one who leads, because of the request itself.
    server.findPlayer(own)->profile().set("knightPosition", 1);
    server.findPlayer(president)->profile().set("knightPosition", 2);
    // A raw call sends the values just as they stand here, and the refusal is looked for in the
    // text of the reply.
    const auto refuses = [&](const char* function, ServerCallbacks::Parameters altered) {
        return call(function, altered)->Result.find("\"errorCode\":-1") != std::string::npos;
    };
    Text third;
    for (const auto& member : members)
        if (member->profile->UID != president && member->profile->UID != own) third = member->profile->UID;
    // Naming two members at once would give the guild two presidents, so the whole request has to
    // fail.
    EXPECT_TRUE(
        refuses("ChangePositionOfKnight", {{"changedUIDs", List<Text>{president, third}}, {"knightPosition", 1}}));
    EXPECT_TRUE(refuses("ChangePositionOfKnight", {{"changedUIDs", List<Text>{president}}, {"knightPosition", 9}}));
    EXPECT_TRUE(refuses("ChangeRecruitmentOfKnight", {{"flag", "red"}})) << "no client could read the list of guilds";
    EXPECT_TRUE(refuses("ChangeKnightSkill", {{"changeType", 0}, {"skillID", 88101}})) << "a companion's";
    EXPECT_TRUE(refuses("UpdateChat", {{"chatType", "personal_" + president + "_" + third}}))
        << "other players' letters";
    // Once he has a lower rank the former president can be sent away, and his own record then
    // names no guild.
    EXPECT_EQ(rank(president, 4), 0);
    EXPECT_EQ(sendAway(), 0);
    EXPECT_TRUE(server.findPlayer(president)->profile().get("knightUID").text().empty());
}

TEST_F(StandInServerTest, ArenasAndBossesRemember) {
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetPVPInfo("playercpu", cb); }), 0);
    // The rival is taken from the list that GetPVPInfo has just filled, so that request has to
    // come first.
    const Text rival = data.GetBattleList("playercpu")[0]->UID;
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::EnterPVP("playercpu", rival, cb); }), 0);
    EXPECT_NE(reply.find("mapData"), reply.npos);
    EXPECT_EQ(fight(9, 0), 0);
    EXPECT_EQ(ClientData::GetRanking("playercpu", 3)->point, 30);

    const auto health = [&] { return data.GetWBInfo("worldboss")->bossHP; };
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetCampaignInfo("worldboss", cb); }), 0);
    const int before = health();
    const auto wound = New<BattleDataCache::PointData>();
    // A lost battle still wounds the boss by what its side lost: 5000 - 1000 = 4000.
    wound->team = 1, wound->maxHP = 5000, wound->hp = 1000;
    BattleDataCache::restPoint = {wound};
    EXPECT_EQ(fight(8, 1, BATTLE_RESULT::LOSE), 0);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetCampaignInfo("worldboss", cb); }), 0);
    EXPECT_EQ(health(), before - 4000);
    EXPECT_EQ(fight(8, 1, BATTLE_RESULT::RETREAT), 0);
    EXPECT_EQ(health(), before - 4000) << "old wounds count once";
}

TEST_F(StandInServerTest, GamesTakeTheirStakeAndPayWhatTheyShow) {
    for (const char* game : {"Dice", "Race", "Slot", "Roulette"}) {
        SCOPED_TRACE(game);
        const int chips = owned(10006);
        EXPECT_EQ(ask([&](auto cb) { ServerAPI::GetCasinoData(game, cb); }), 0);
        // Race and Roulette both begin with R, so the second letter tells them apart. Slot and
        // Roulette get no bets.
        const Map<Text, int> bets = *game == 'D'                     ? Map<Text, int>{{"7", 2}}
                                    : *game == 'R' && game[1] == 'a' ? Map<Text, int>{{"1001", 2}}
                                                                     : nullptr;
        EXPECT_EQ(ask([&](auto cb) { ServerAPI::GetCasinoResult(game, bets, cb); }), 0);
        // The outcome is chance, so the expected balance is worked out from the reply. A race won
        // by card 1001 pays for each of the 2 chips: with an amount of 300 that is -200 + 600. If
        // another card wins, share is 0 and the stake is lost. Where no card is named, the amount
        // counts once.
        const auto result = json::read<JsonValue>(reply)[lowerCase(game)];
        const int won = result["id"].integer() == 10006 ? int(result["amount"].integer()) : 0;
        const int share = !result["cardID"].integer() ? 1 : result["cardID"].integer() == 1001 ? 2 : 0;  // paid by chip
        EXPECT_EQ(owned(10006), chips - (bets == nullptr ? 0 : 200) + won * share);  // wheel and slot are free at first
    }
    // The two chips above cost 200, so this stake would be 10,000,000, and it is refused.
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetCasinoResult("Dice", {{"7", 100000}}, cb); }), -1);
}

TEST_F(StandInServerTest, EveryPageGetsItsData) {
    // The row of the new order looks for this name as that of its president, so it has to be set
    // before the requests run.
    player().profile().set("name", "Mira");
    // arrived is called after the request and has to give more than 0; conditions are turned into
    // 0 or 1 for that. The rows run in order and some need earlier ones: the log of gems has
    // something to show because gems were just spent, and the order must exist before it can have
    // guests.
    const struct {
        const char* what;
        std::function<void(ServerAPI::callback_sro)> request;
        std::function<size_t()> arrived;
    } pages[] = {
        {"missions", ServerAPI::GetTaskList, [&] { return data.myTask.size(); }},
        {"draws", [](auto cb) { ServerAPI::GetGachaList(cb); }, [&] { return data.GetGachaInfoByGachaID(1).size(); }},
        {"recipes", [](auto cb) { ServerAPI::GetGachaList(cb, {900}); }, [&] { return data.gachaList.size(); }},
        {"players", [](auto cb) { ServerAPI::GetRankingList("playercpu", 3, true, cb); },
         [&] { return data.GetPlayerInfoByType("playercpu").size(); }},
        {"orders", [](auto cb) { ServerAPI::GetRankingList("worldboss", 2, false, cb); },
         [&] { return data.GetKnightInfoByType("worldboss").size(); }},
        {"fair", [](auto cb) { ServerAPI::GetMiniGameData("combocombat", cb); },
         [&] { return size_t(ClientData::GetRanking("minigame", 6) != nullptr); }},
        {"fair's reward",
         [](auto cb) { ServerAPI::GetMiniGameResult("combocombat", {{"point", 250}, {"combo", 12}, {"kill", 9}}, cb); },
         [&] { return size_t(ClientData::GetRanking("minigame", 6)->highestCombo == 12 && !data.rewardList.empty()); }},
        {"news", [](auto cb) { ServerAPI::GetWebviewContent(0, 0, cb); },
         [&] { return json::read<Shared<APIData::WebviewContentResult>>(reply)->webcontent.size(); }},
        {"gems spent", [](auto cb) { ServerAPI::BuyGoods(2, 201, 1, cb); }, [] { return 1; }},
        {"gems", [](auto cb) { ServerAPI::QueryLog("stuff", {10001}, nullptr, cb); },
         [&] { return json::read<Shared<APIData::LogResult<Log_Stuff>>>(reply)->list.size(); }},
        {"a new order",
         [](auto cb) {
             ServerAPI::CreateKnight("Owls", New<KnightInfo::Recruit>(), New<KnightInfo::Flag>(), "Hoot.", cb);
         },
         [&] { return size_t(data.myKnightInfo && data.myKnightInfo->presidentName == "Mira"); }},
        {"its guests", [](auto cb) { ServerAPI::SendKnightInvitation("100009", cb); },
         [&] { return size_t(data.myKnightInfo->memberCount == 2); }},
        {"its log", ServerAPI::GetActionLogOfKnight, [&] { return data.knightActionLog.size(); }},
    };
    player().profile().set("experience", 200);
    for (const auto& page : pages) {
        SCOPED_TRACE(page.what);
        EXPECT_EQ(ask(page.request), 0) << reply;
        EXPECT_GT(page.arrived(), 0u);
    }
}

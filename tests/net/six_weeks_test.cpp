/*
 * Plays six weeks against the sample server with two players, one who pays nothing and one who
 * buys on the third day, and counts what reached them. Requests go out as raw function calls with
 * the player's id, while letters, items and stamina are read straight from the server's records. A
 * visit logs in, asks for the data and counts the letters; on odd days an evening of battles,
 * games and journeys follows. The clock moves a day after each round, so the order of the checks
 * within a day decides which earnings they can see.
 */
#include "engine/device/platform_sdk.h"
#include "engine/records/json.h"
#include "engine/time/device_clock.h"
#include "engine/time/zone.h"
#include "sample/server/lists.h"
#include "tests/support/online.h"

using Row = JsonValue::Object;
using Array = JsonValue::Array;

// Two players live in the sample world for six weeks, each day as somebody would who likes it. What the pages promise
// has to come, and what is dear has to stay so.
class SixWeeksTest : public OnlineTest {
protected:
    // From a Monday on, so that the eighth day has seen the rewards of one week.
    SixWeeksTest() {
        DeviceClock::beginMachineAt(DateTime::of(2027, 1, 18, 10, 0, 0, Zone::hours(8)));
        signIn();
    }
    enum Item : int { Gems = 10001, Coins = 10004, Beads = 10005, Tickets = 10021, Charts = 10033 };
    enum Mission : int { FirstLight = 41, KeptTheLamp = 42, EarlyBird = 46 };

    struct Person {
        Text id;
        // A Row is a handle to a shared object. The loops over {free, patron} copy each Person,
        // and the counts still reach the original because both copies refer to the same gifts.
        Row gifts = newObject();  // how often each letter came
    };

    Row ask(const Person& who, Text function, const Row& param = newObject()) {
        // This writes into the caller's own row, const or not. Whoever wants to use a row again
        // has to hand over a copy, as fight does.
        param.set("UID", who.id);
        return json::read<Row>(call(function, param)->Result);
    }
    Player& playerOf(const Person& who) { return *server.findPlayer(who.id); }
    int64_t owned(const Person& who, int item) {
        return withID(playerOf(who).list("item"), item).get("amount").integer();
    }
    double stamina(const Person& who) { return playerOf(who).profile().get("point")["ap"].number(); }
    // How many letters have these words.
    int64_t letters(const Person& who, std::string_view words) {
        int64_t sum = 0;
        // Letters may end differently, as with the place reached in an arena, so the counts of the
        // texts that contain the words are added up.
        for (const auto& [text, times] : who.gifts)
            if (std::string_view(text).find(words) != text.npos) sum += times.integer();
        return sum;
    }
    Person arrive(const char* name) {
        const Row userCache{{"seqID", ""}, {"deviceID", name}};
        const auto login = json::read<Row>(call("Login", {{"userCache", userCache}})->Result);
        const Person who{login.get("userDataCache")["seqID"].text()};
        const Row face{{"birthMonth", 2}, {"birthDay", 3}, {"gender", 0}, {"hairID", 1}, {"faceID", 1}};
        ask(who, "CreateAvatar", {{"name", name}, {"avatar", face}});
        return who;
    }

    // Counts what lies in the server's list before ReceiveGifts claims it. A letter still listed
    // at the next visit would be counted a second time.
    void readLetters(const Person& who) {
        const Array ids = newList();
        for (const JsonValue& gift : playerOf(who).list("giftList")) {
            ids.add(gift["uuid"]);
            const Text text = gift["message"].text();
            who.gifts.set(text, who.gifts.get(text).integer() + 1);
        }
        if (!ids.empty()) ask(who, "ReceiveGifts", {{"uuid", ids}});
    }
    void come(const Person& who) {
        ask(who, "Login", {{"userCache", Row{{"seqID", who.id}}}});
        ask(who, "GetUserData", {{"collectionList", Array{"UserData", "LoginBonus", "Qualify", "Expedition"}}});
        readLetters(who);
    }
    // Returns -1 if the server does not let the player in, otherwise the points of the final
    // rewards. Damage is reported as an opponent with that much maxHP and none left: of 150'000
    // all 150'000 are gone.
    int64_t fight(const Person& who, int area, int quest, int result, const char* type = "normal", int damage = 0) {
        const Row battle{{"areaID", area}, {"questID", quest}, {"type", type}, {"teamID", 0}};
        if (const Row entered = ask(who, "EnterBattle", battle.copy()); entered.get("errorCode").integer() < 0)
            return -1;
        const Row ended = battle.copy();
        ended.set("result", result);
        ended.set("starCondition", Array{0, 3});
        ended.set("restPoint", Array{Row{{"team", 1}, {"maxHP", damage}, {"hp", 0}}});
        return ask(who, "ExitBattle", ended).get("finalRewards")["point"].integer();
    }
    // What each of them has to give, by its number.
    Array collect(const Person& who, const Array& missions) {
        return listOf(ask(who, "ReceiveTaskGift", {{"id", missions}}).get("rewards")["loots"]);
    }
    void playAnEvening(const Person& who) {
        constexpr int kLost = 1, kWon = 2;
        ask(who, "Gacha", {{"id", 1}, {"amount", 1}});
        ask(who, "GetCasinoResult", {{"type", "roulette"}});
        ask(who, "GetMiniGameResult", {{"type", "combocombat"}, {"point", 3500}, {"combo", 20}, {"kill", 60}});
        fight(who, 9, 0, kWon, "playercpu");
        fight(who, 8, 1, kLost, "worldboss", 150'000);
        for (const int journey : {2, 5}) {
            ask(who, "SettleExpedition", {{"id", journey}, {"isContinue", true}});
            const JsonValue card = playerOf(who).list("card")[size_t(journey % 3)]["assetID"];
            ask(who, "StartExpedition", {{"id", journey}, {"assetIDs", Array{card}}});
        }
        fight(who, 1, 1, kWon);
        // A battle of this quest costs 5 stamina, so 63 allow int(12.6) = 12 sweeps. With less
        // than 5 the server is still asked for one.
        const Row sweep{{"areaID", 1}, {"questID", 1}, {"counter", std::max(1, int(stamina(who) / 5))}};
        ask(who, "MopUpBattle", {{"type", "normal"}, {"teamID", 0}, {"mopupInfo", Array{sweep}}});
        const Array missions = newList();
        for (const JsonValue& mission : playerOf(who).list("taskList")) missions.add(mission["id"]);
        collect(who, missions);
    }
    void buy(const Person& who, const char* product) {
        // The payment is named after product and player, so the same product bought twice by one
        // player would carry the same name and be no new payment.
        const Text payment = std::string(product) + "-" + std::string(who.id);
        PlatformSdk::payInBrowser(payment, "purchase");
        EXPECT_EQ(ask(who, "Velnor_GetPurchaseResult", {{"paymentId", payment}}).get("errorCode").integer(), 0);
    }
    // shiftClock gets the sum so far, not the step: two calls of pass(24) hand it 86,400 and then
    // 172,800 seconds.
    void pass(double hours) { server.shiftClock(later += hours * 3600); }
    double later = 0;
};

TEST_F(SixWeeksTest, WhatWasPromisedComesAndWhatIsDearStaysDear) {
    const Person free = arrive("Nell"), patron = arrive("Ottoline");
    for (const Person& who : {free, patron}) ask(who, "SendKnightApply", {{"knightUID", "K2"}});
    constexpr int kSayHello = 3, kForGuests = 82, kWalk = 1;
    // Counting claims the rewards as well, so it is done at most once a day for each player. Days
    // 4, 32 and 34 are even, so no evening of the same day is involved.
    const auto greetings = [&](const Person& who) { return collect(who, {kSayHello}).count(); };

    for (int day = 1; day <= 42; day++, pass(24)) {
        SCOPED_TRACE(day);
        for (const Person& who : {free, patron}) come(who);
        if (day == 3) {
            for (const char* product : {"wisp.gems60", "wisp.pass", "wisp.gems2200"}) buy(patron, product);
            EXPECT_EQ(ask(patron, "CashierForNotRealMoney", {{"verify", "12_1"}}).get("errorCode").integer(), 0);
        }
        if (day == 4 || day == 32) EXPECT_EQ(greetings(free), 2);
        if (day == 4) {
            EXPECT_EQ(greetings(patron), 3) << "the pass brings one more";
            EXPECT_EQ(collect(patron, {kForGuests})[size_t(0)]["id"].integer(), Beads);
            EXPECT_LT(ask(patron, "CashierPreCheck", {{"verify", "3_1"}}).get("errorCode").integer(), 0);
        }
        // The pass bought on day 3 lasts thirty days, until day 33. On day 34 the extra reward is
        // gone, and the check that was refused on day 4 goes through.
        if (day == 34) {
            EXPECT_EQ(greetings(patron), 2) << "a month is over";
            EXPECT_EQ(ask(patron, "CashierPreCheck", {{"verify", "3_1"}}).get("errorCode").integer(), 0);
        }
        // Ten draws cost 300 gems, hence 1500 for five times ten. By now the evenings of days 1,
        // 3, 5 and 7 and the visit of the new Monday have gone by.
        if (day == 8) {
            EXPECT_LT(owned(free, Gems), 1500) << "five rides of ten";
            EXPECT_LT(owned(free, Tickets), 10);
            EXPECT_LT(owned(free, Coins), 28'000) << "the hat in the shop";
            EXPECT_LT(owned(free, Charts), 5);
            EXPECT_LT(stamina(free), 120);
        }
        if (day == 2) {  // those who are in the team now learn on its walk
            const JsonValue card = playerOf(free).list("card")[size_t(2)];
            ask(free, "UpdateTeam", {{"team", Row{{"type", "normal"}, {"id", 0}, {"member", Array{card["assetID"]}}}}});
            const int64_t before = card["experience"].integer();
            ask(free, "SettleExpedition", {{"id", kWalk}, {"isContinue", true}});
            EXPECT_GT(playerOf(free).card(card["assetID"].text()).get("experience").integer(), before);
        }
        if (day % 2 == 1)
            for (const Person& who : {free, patron}) playAnEvening(who);
    }
    // One visit more, on day 43, a Monday again. That makes 43 visits, one with a welcome and 42
    // with "Good to see you again.", and it finds what the sixth week still brought.
    for (const Person& who : {free, patron}) come(who);

    const struct {
        const Person& who;
        const char* letter;
        int64_t times;
    } promises[] = {
        {free, "Welcome to the isles!", 1},
        {free, "Good to see you again.", 42},
        {free, "Rooftop arena: you came in at place", 6 * 2},
        {free, "Midnight knockers: you came in at place", 6 * 2},
        {free, "Arena of three: your guild came in at place", 6 * 2},
        {free, "patron", 0},
        {patron, "You are a patron of level 1 now", 1},
        {patron, "You are a patron of level 2 now", 1},
        {patron, "You are a patron of level 3 now", 0},
    };
    for (const auto& [who, letter, times] : promises) EXPECT_EQ(letters(who, letter), times) << letter;
    collect(free, {FirstLight, KeptTheLamp, EarlyBird});
    // An evening may have claimed these missions already; exactly one of each title shows that
    // claiming again adds nothing.
    for (const int title : {10712, 10071, 10715}) EXPECT_EQ(owned(free, title), 1) << title;
}

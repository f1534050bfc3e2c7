// Another device of the same player was faster, or a release came meanwhile: what he still sees is no longer so.
#include "net/stuff.h"
#include "tests/support/sample_world.h"

using Row = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

struct Deal {
    const char* name;
    const char* function;
    ServerUtil::Parameters param;
    std::function<void()> prepare = [] {};
};

// The player begins with 90,000 of nine items, so that an empty purse is not what refuses a deal.
// Cases that need him poor lower the amount with own.
struct StaleDealsTest : SampleWorldTest {
    StaleDealsTest() {
        for (const int item : {10001, 10004, 10006, 10012, 10014, 10031, 10032, 10033, 10731}) own(item, 90'000);
        pip.set("experience", 12'000);
        player().list("card").add(memory);
    }
    // Sets the amount rather than adding to it: the old entry goes first, so own(10031, 3) leaves
    // 3 where 90,000 were.
    void own(int item, int amount) {
        removeID(player().list("item"), item);
        player().list("item").add(Row{{"id", item}, {"amount", amount}});
    }
    // Written out as one text, so that a change in one of these five lists shows, letters and
    // passes included. The profile and playLogs are not compared.
    std::string belongings() {
        std::string all;
        for (const char* part : {"item", "asset", "card", "qualify", "giftList"})
            all += json::write(player().data.get(part));
        return all;
    }
    void expectRefused(const Deal& deal) {
        const std::string before = belongings();
        EXPECT_LT(ask(deal.function, deal.param.copy()), 0) << deal.name;
        EXPECT_EQ(belongings(), before) << deal.name;
    }
    static List<Shared<Stuff>> some(int item, int amount) { return {New<Stuff>(item, amount)}; }
    static ServerUtil::Parameters action(const char* type, const char* what, const Text& asset, const Row& more = {}) {
        return {{"assetType", type}, {"action", what}, {"assetID", asset}, {"json", more}};
    }
    // One less than what leads to the next level.
    int64_t most(const char* highest, int curve) {
        return server.tables.experienceUpTo(server.tables.config(highest, 0), curve) - 1;
    }

    // pip is the card's live record, so setting a value changes the player's own card. Members are
    // initialised in the order they are declared and id reads from pip, so pip has to stay above
    // it.
    const Row pip = player().card(card(1001)->assetID), memory{{"assetID", "m"}, {"id", 2002}, {"cardType", 1}};
    const Text id = pip.get("assetID").text(), wand = player().id + "_e1";
};

}  // namespace

TEST_F(StaleDealsTest, WhatIsDoneIsNotPaidForAgain) {
    const Row wandOfHis = player().equipment(wand), profile = player().profile();
    const int64_t curve = server.tables.find("Card", 1001).get("expCurve").integer();
    const Row missed{{"20000", 1}};
    // The deals run in this order on one player and lean on each other: an engraving is made
    // before it is cleared, forgetting everything needs the skill that is left after 64000, and
    // the wand is sold last because earlier deals use it. For the books, two of item 10012 bring
    // 1,000 experience, so twenty bring 10,000. With room for 9,600 nineteen would fall short and
    // the twentieth fills the card, so the second try finds nothing to raise.
    const Deal deals[] = {
        {"books",
         "UseItem",
         {{"assetID", id}, {"stuffs", some(10012, 20)}},
         [&] { pip.set("experience", most("cardLvMax_limitBreak_defaultLevelMax", int(curve)) - 9'600); }},
        {"cakes",
         "UseItem",
         {{"assetID", id}, {"stuffs", some(10014, 3)}},
         [&] { pip.set("attribute", Row{{"kizuna", most("kizuna_max", 2) - 600}}); }},
        {"a memory's story", "UseItem", {{"assetID", "m"}, {"stuffs", some(10031, 3)}}},
        {"new tries",
         "RecoverPoint",
         {{"key", "sp_battletimes"}, {"paramList", List<int>{1, 6}}},
         [&] {
             // now() counts in milliseconds, so this log runs for one more minute and is still in
             // force when the tries are renewed.
             player()
                 .list("playLogs")
                 .add(Row{{"key", "quest_1_6"}, {"counter", 3}, {"from", 0}, {"until", server.now() + 60'000}});
         }},
        {"goods", "BuyGoods", {{"shopID", 1}, {"id", 103}, {"quantity", 1}}},
        {"a pass", "CashierForNotRealMoney", {{"verify", "12_1"}}},
        {"a free ride", "Gacha", {{"id", 1}, {"amount", 1}, {"consumeID", 10001}, {"consumeAmount", 0}}},
        {"awakening", "DoAction", action("card", "awaken", id, {{"qualify", "awaken"}})},
        {"an engraving", "DoAction", action("equip", "customize", wand, {{"customize_times", 1}})},
        {"no engravings", "DoAction", action("equip", "clearCustomize", wand)},
        {"forgetting",
         "ChangeGuildSkill",
         {{"skillID", 64000}, {"changeType", 1}},
         [&] { profile.set("guildSkills", Array{64000, 64020}); }},
        {"forgetting everything", "ChangeGuildSkill", {{"skillID", -1}, {"changeType", 1}}},
        {"a missed day",
         "RetrieveTaskGift",
         {{"retrieveList", Map<Text, List<int>>{{"3", {20000, 20000}}}}},
         [&] { withID(player().list("taskList"), 3).set("countLog", missed); }},
        {"a sale", "DoAction", action("equip", "sell", "", {{"assetIDs", Array{wand}}})},
    };
    // prepare runs once, before the first try. The second try has to meet what the first left
    // behind; preparing again would make room for it.
    for (const Deal& deal : deals) {
        deal.prepare();
        EXPECT_EQ(ask(deal.function, deal.param.copy()), 0) << deal.name << ": " << reply.substr(0, 200);
        expectRefused(deal);
    }
}

TEST_F(StaleDealsTest, NoNumberBringsSomethingForNothing) {
    using Sweep = Map<Text, int>;
    player().object("myQuestProgress").set("1", Row{{"1", Array{0, 1, 2, 3, 4, 5}}});
    const Array days = player().list("taskList");
    withID(days, 3).set("countLog", Row{{"20000", 0}, {"20001", 0}});
    // Two stacks of 2 each fit into the 3 owned, but together need 4. A count of 2'000'000'000
    // fits an int, yet at 5 stamina a battle it costs 10'000'000'000, more than 32 bits hold. Nine
    // rides without a gem must not pass as the one free ride of the day.
    const Deal deals[] = {
        {"less than nothing", "UseItem", {{"assetID", id}, {"stuffs", some(10012, -5)}}},
        {"the same twice",
         "UseItem",
         {{"assetID", "m"}, {"stuffs", List<Shared<Stuff>>{New<Stuff>(10031, 2), New<Stuff>(10031, 2)}}},
         [&] { own(10031, 3); }},
        {"sweeps without end",
         "MopUpBattle",
         {{"mopupInfo", List<Sweep>{{{"areaID", 1}, {"questID", 1}, {"counter", 2'000'000'000}}}}}},
        {"nine rides on a free one", "Gacha", {{"id", 1}, {"amount", 9}}, [&] { own(10001, 0); }},
        {"a bet on who runs no more", "GetCasinoResult", {{"type", "race"}, {"cardList", Map<Text, int>{{"1099", 1}}}}},
        {"two days for the price of one",
         "RetrieveTaskGift",
         {{"retrieveList", Map<Text, List<int>>{{"3", {20000, 20001}}}}},
         [&] { own(10001, 4); }},
    };
    for (const Deal& deal : deals) deal.prepare(), expectRefused(deal);

    const auto copper = [&] { return withID(player().list("item"), 10004).get("amount").integer(); };
    const int64_t before = copper();
    // The same wand is named twice. It pays for three stars once; a second payment would show as 6
    // instead of 3 times the rate.
    EXPECT_EQ(ask("DoAction", action("equip", "sell", "", {{"assetIDs", Array{wand, wand}}})), 0);
    EXPECT_EQ(copper(), before + 3 * server.tables.config("asset_salePerStar", 0)) << "sold once";
}

TEST_F(StaleDealsTest, WhatASoldCompanionWoreIsFree) {
    player().list("card").add(Row{{"assetID", "guest"}, {"id", 1004}, {"rare", 3}});
    const auto wearer = [&] { return player().equipment(wand).get("bindingAssetID").text(); };
    const auto bind = action("equip", "bind", wand, Row{{wand, 0}});
    bind.set("targetAssetID", "guest");
    EXPECT_EQ(ask("DoAction", bind), 0);
    EXPECT_EQ(wearer(), "guest");
    // The wand has to lose its wearer in the same step, or it would stay bound to a card that is
    // gone.
    EXPECT_EQ(ask("DoAction", action("card", "sell", "guest")), 0) << reply;
    EXPECT_EQ(wearer(), "");
}

TEST_F(StaleDealsTest, NobodyPaysMoreThanHeHasRead) {
    const Row casino = server.tables.find("server/Campaign", 5);
    // look is the page on which the price is read, and its name stays empty because it is not
    // shown. price is the live row of the server's tables, so setting it changes what is charged.
    const struct {
        Deal deal, look;
        Row price;
        const char* amount;
    } cases[] = {
        {{"goods", "BuyGoods", {{"shopID", 1}, {"id", 102}, {"quantity", 1}}},
         {"", "GetShopList", {}},
         server.tables.find("server/Goods", 102),
         "price"},
        {{"a pass", "CashierForNotRealMoney", {{"verify", "12_1"}}},
         {"", "GetUserData", {{"collectionList", List<Text>{"Cashier"}}}},
         objectOf(server.tables.find("server/Product", 12).get("price")),
         "amount"},
        {{"the kettle", "Gacha", {{"id", 901}, {"amount", 2}}},
         {"", "GetGachaList", {{"gachaIDs", List<int>{901}}}},
         server.tables.find("server/Gacha", 901),
         "consumeAmount"},
        {{"dice", "GetCasinoResult", {{"type", "dice"}, {"dice", Map<Text, int>{{"7", 1}}}}},
         {"", "GetCasinoData", {{"type", "dice"}}},
         objectOf(casino.get("dice")),
         "consume"},
    };
    for (const auto& [deal, look, price, amount] : cases) {
        EXPECT_EQ(ask(look.function, look.param.copy()), 0) << deal.name;
        const int64_t before = price.get(amount).integer();
        // Take a price of 100: he has read 100, is asked for 101, and the deal is refused. The
        // second look then lets him read 101.
        price.set(amount, before + 1);
        expectRefused(deal);
        EXPECT_NE(reply.find("The price has changed"), reply.npos) << reply.substr(0, 200);
        EXPECT_EQ(ask(look.function, look.param.copy()), 0) << deal.name;
        // The old price returns without another look: he has read 101 and pays 100, which goes
        // through. It also leaves the tables as they were.
        price.set(amount, before);
        EXPECT_EQ(ask(deal.function, deal.param.copy()), 0) << deal.name << " costs less: " << reply.substr(0, 200);
    }
}

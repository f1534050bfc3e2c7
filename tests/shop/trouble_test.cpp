/*
 * Plays a table of purchases, sales and other deals through the real pages while the test server
 * refuses, breaks off or delays the one request that matters. The fixture logs in once per test
 * and keeps a copy of the player's belongings. A round then runs prepare(), deal(), usually
 * comesHome(), and expectOneTruth(), in that order. What was paid is measured in the server's own
 * record, before and after, so a wrong display cannot hide a double payment. The three tests
 * differ in the trouble: faulty replies, a player who leaves, and a button tapped again and again.
 */
#include <map>

#include "engine/records/json.h"
#include "gacha/gacha_mode.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "sample/server/lists.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

constexpr int kPass = 20002, kGems = 10001, kGold = 10004, kBook = 10012, kFeather = 10731;
constexpr int kOil = 10031, kRecipe = 10032, kChart = 10033, kPipsFragment = 11001, kJunipersFragment = 11003;

using Taps = std::vector<const char*>;
// The left side is taken by value, so a way can be extended without changing the constant it
// starts from. The constants are built in the order they stand here: kWand needs kPip, and kDeals
// needs all of them.
Taps operator+(Taps way, const Taps& on) { return way.insert(way.end(), on.begin(), on.end()), way; }
const Taps kPip{"companions", "companionTab", "00000004.00_00001001"};
const Taps kJuniper{"companions", "companionTab", "00000002.00_00001003"};
const Taps kWand = kPip + Taps{"equipToggle", "000"};
const Taps kKnife{"companions", "companionTab", "00000003.00_00001002", "equipToggle", "000"};

// What a player does to get something, from the hall on. The last tap sends the request.
struct Deal {
    // The tests unpack a Deal by position into six names, so a field added or moved here has to be
    // added or moved there too.
    const char* name;
    const char* request;
    int item, price;  // what one of them costs; less than nothing: what it brings
    Taps taps;
    // With -1 the taps start in the hall. With a product number, deal() first opens the cashier by
    // command and the taps start on that page.
    int product = -1;  // at the counter, in place of the first taps
};
std::ostream& operator<<(std::ostream& out, const Deal& deal) { return out << deal.name; }

// The request has to be the one the last tap sends, because the faults are hung on that name. A
// price of 0 stands for requests that only ask: the amount must then be unchanged whatever
// happens.
const Deal kDeals[] = {
    {"Shops", "GetShopList", kGold, 0, {"shop"}},
    {"Goods", "BuyGoods", kGold, 2400, {"shop", "0_000002_000005", "okBtn"}},
    {"Gifts", "ReceiveGifts", kGold, -100, {"gifts", "receiveAllBtn"}},
    {"Check", "CashierPreCheck", kGems, 0, {"0_004_000012/plate"}, 12},
    {"Pass", "CashierForNotRealMoney", kGems, 150, {"0_004_000012/plate", "ButtonYes"}, 12},
    {"Books", "UseItem", kBook, 1, {"bag", "things", "10012", "useBtn", "1003", "plusBtn", "okBtn"}},
    {"Draws", "Gacha", kGems, 300, {"ferry", "gachaCombo", "ButtonYes"}},
    {"Surprises", "Gacha", kFeather, 3, {"bag", "things", "kettle", "10731", "mergeButton", "ButtonYes"}},
    {"Sales", "DoAction", kGold, -3700, {"bag", "gear", "sellButton", "selectAllButton", "sellOkButton", "ButtonYes"}},
    {"Room", "UseItem", kGems, 30, {"bag", "gear", "addSize", "actionButton"}},
    {"Blessings", "DoAction", kGems, 10, kWand + Taps{"refreshBuildBtn", "okBtn", "ButtonYes"}},
    {"Strength", "DoAction", kOil, 4, kWand + Taps{"refineBtn", "okBtn"}},
    {"Polish", "DoAction", kRecipe, 4, kWand + Taps{"refineBonusBtn", "okBtn"}},
    {"GearStars", "DoAction", kOil, 30, kWand + Taps{"rareUpBtn", "okBtn"}},
    {"GearLimits", "DoAction", kGold, 500, kKnife + Taps{"limitBreakBtn", "emptySelectEquip", "tile", "okBtn"}},
    {"Engravings", "DoAction", kRecipe, 4, kWand + Taps{"customizeBtn", "okBtn", "ButtonYes"}},
    {"Limits", "LimitBreakCard", kPipsFragment, 20, kPip + Taps{"LimitBreakBtn", "okBtn"}},
    {"Stars", "RareUpCard", kJunipersFragment, 40, kJuniper + Taps{"rareUpBtn", "okBtn"}},
    {"Awakening", "DoAction", kChart, 3, kPip + Taps{"awakenBtn", "okBtn"}},
};

// Whatever becomes of a deal, it is made once or not at all, and the player can go on and sees what the server has.
struct TroubleTest : RoadTest, testing::WithParamInterface<Deal> {
    TroubleTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        // Kept as text, so that nothing a deal does to the living record can reach the copy.
        for (const char* const part : {"item", "asset", "card"}) belongings[part] = json::write(book().data.get(part));
    }

    // Looked up on each call by the number the client is logged in under, so no reference has to
    // survive a restart or a new login.
    Player& book() { return *server.findPlayer(ClientData::instance->myLocalDataCache->seqID); }
    int64_t owned(int item) { return withID(book().list("item"), item).get("amount").integer(); }

    // Each deal finds what the first one has found.
    void prepare() {
        for (const auto& [part, content] : belongings) book().data.set(part, json::read<JsonValue>(content));
        // These marks lie outside the three saved parts, so each is taken away by hand. Left
        // standing, they would let an earlier round change what the next one is offered or has to
        // pay.
        objectOf(book().profile().get("attribute")).remove("expandAssetTimes");
        removeID(book().list("qualify"), kPass);
        book().object("purchases").remove(std::to_string(GetParam().product));
        book().list("giftList").clear();
        // The old gifts are cleared first, so exactly one is waiting: its 100 gold is the -100
        // that the Gifts deal expects.
        book()
            .list("giftList")
            .add(JsonValue::Object{{"uuid", "g" + book().newAssetID()}, {"id", kGold}, {"amount", 100}});
        // The record was changed behind the client's back. Without this reading, the client would
        // go on with the amounts of the round before, and expectOneTruth() would compare against
        // stale numbers.
        bool isThere = false;
        ServerAPI::GetUserData(
            {"Qualify", "Gift", "Cashier", "Item", "Asset", "Card", "UserData"}, true, false, [&] { isThere = true; },
            true);
        ASSERT_TRUE(player::waitFor([&] { return isThere; }));
    }
    void deal(bool isHasty) {
        if (GetParam().product != -1)
            CommandManager::Execute(CommandData(CommandType::CASHIER, GetParam().product, -1));
        // The pause lets the page opened by the last tap settle. There is none after the final
        // tap, so the caller gets control while the request is still fresh and can interrupt it.
        for (const char* const tap : GetParam().taps) player::frames(30), player::click(tap);
        // The first tap may already have closed or covered the button, so the second one is only
        // tried.
        if (isHasty) player::tryClick(GetParam().taps.back());
    }
    // Reads on until nothing more comes, and goes back to the hall.
    static bool comesHome() {
        // Counts the checks in a row that found nothing to do; one busy check sets it back to 0.
        int calm = 0;
        return player::waitFor(
            [&] {
                // The chain stops at the first name that can be tapped, so one check taps at most
                // one button, and none while something is loading. ButtonYes is not in the list: a
                // question still open is declined here, not confirmed.
                const bool isBusy = UILoading::counterV0 > 0 || player::tryClick("ButtonOK") ||
                                    player::tryClick("ok") || player::tryClick("closeBtn") ||
                                    player::tryClick("ButtonNo") || player::tryClick("skipBtnObj") ||
                                    (GachaMode::IsOpen() && player::tryClick("back"));
                // Takes 31 quiet checks in a row, because a reply or a follow-up dialog may come
                // shortly after the last one has closed. An open gacha is never quiet, even when
                // its back button cannot be tapped yet.
                return (calm = isBusy || GachaMode::IsOpen() ? 0 : calm + 1) > 30;
            },
            120);
    }
    void expectOneTruth(const char* when) {
        for (const JsonValue& item : book().list("item"))
            EXPECT_EQ(ClientData::instance->GetItemAmount(int(item["id"].integer())), item["amount"].integer())
                << when << ": " << item["id"].text();
        EXPECT_EQ(ClientData::instance->myAssets.count(), int(book().object("asset").size())) << when;
    }

    std::map<std::string, std::string> belongings;
};

}  // namespace

TEST_P(TroubleTest, IsMadeOnceOrNotAtAll) {
    constexpr int kEither = -1;
    // The number says how often the deal must have been made in the end. For Goods at 2400, a
    // refusal demands 2400 * 0 = 0 gold and a reply cut in half 2400 * 1. After an empty reply
    // both are accepted, but nothing in between and nothing twice.
    const std::pair<const char*, int> faults[] = {{"refuse=-1:No.", 0}, {"refuse=-2:No.", 0}, {"refuse=-11", 0},
                                                  {"status=500", 0},    {"empty", kEither},   {"half", 1},
                                                  {"slow=1.5", 1}};
    const auto& [name, request, item, price, taps, product] = GetParam();
    for (const auto& [fault, times] : faults) {
        prepare();
        const int64_t before = owned(item);
        server.faults.add(std::string(fault) + "@" + request);
        // Only the slow reply leaves time for a second tap before the answer, and the deal must
        // still be made just once.
        deal(fault == std::string_view("slow=1.5"));
        EXPECT_TRUE(comesHome()) << fault;
        // A fault that was not used up would otherwise strike in the next round.
        server.faults.clear();
        // Positive for what was spent, negative for what came in: a gift of 100 gives before -
        // (before + 100) = -100, the price in the table.
        const int64_t paid = before - owned(item);
        if (times != kEither)
            EXPECT_EQ(paid, price * times) << fault;
        else
            EXPECT_TRUE(paid == 0 || paid == price) << fault << ": " << paid;
        expectOneTruth(fault);
        // The next round taps its way from the hall, so any page still open is closed and calm
        // awaited once more.
        LobbyMode::instance->CloseAllUI();
        EXPECT_TRUE(comesHome()) << fault;
    }
}

TEST_P(TroubleTest, IsMadeAtMostOnceWhoeverLeaves) {
    const auto& [name, request, item, price, taps, product] = GetParam();
    // Five presses of Escape, because the deal may have left several pages and dialogs on top of
    // each other.
    const auto goBack = [](int frames) {
        player::frames(frames);
        for (int i = 0; i < 5; i++) player::key(Key::Escape), player::frames(5);
        EXPECT_TRUE(comesHome()) << message();
        LobbyMode::instance->CloseAllUI();
        EXPECT_TRUE(comesHome()) << message();
    };
    const auto logInAnew = [this] {
        ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
        player::click("ok");
        reachStart(), reachLobby();
    };
    // A fault ends in "@" and gets the request's name appended; an empty one means that the server
    // behaves. Whether the deal went through before the player left is open, so the check below
    // accepts nothing or the full price.
    const std::tuple<const char*, const char*, std::function<void()>> ways[] = {
        {"back at once", "", [&] { goBack(0); }},
        {"back a little later", "", [&] { goBack(20); }},
        {"back before the reply", "slow=1@", [&] { goBack(10); }},
        {"a new login", "error=800@", logInAnew},
        {"the end of the program", "", [&] { restart(), reachStart(), reachLobby(); }}};
    for (const auto& [way, fault, leave] : ways) {
        prepare();
        const int64_t before = owned(item);
        if (*fault) server.faults.add(std::string(fault) + request);
        deal(false);
        leave();
        const int64_t paid = before - owned(item);
        EXPECT_TRUE(paid == 0 || paid == price) << way << ": " << paid;
        expectOneTruth(way);
    }
}

// The question that follows may ask for as much again, in the same place.
TEST_P(TroubleTest, IsMadeOnceHoweverOftenItIsTapped) {
    const auto& [name, request, item, price, taps, product] = GetParam();
    // Five taps 9 frames apart and three taps 18 apart: both spread over about 36 frames, once
    // densely and once so slowly that a dialog may have changed in between.
    for (const auto& [count, frames] : {std::pair{5, 9}, {3, 18}}) {
        prepare();
        const int64_t before = owned(item);
        deal(false);
        // The place is remembered, not the button, so later taps hit whatever lies there by then.
        const Vec2 place = Input::touches().back().position;
        for (int i = 1; i < count; i++) player::frames(frames - 1), Hand::clickAt(place);
        EXPECT_TRUE(comesHome()) << count << " " << frames;
        // Nothing fails here, so the full price is demanded and zero would be wrong too.
        EXPECT_EQ(before - owned(item), price) << count << " " << frames;
        LobbyMode::instance->CloseAllUI();
        EXPECT_TRUE(comesHome()) << count << " " << frames;
    }
}

// The first field becomes part of the test's name, and GoogleTest wants such names unique and free
// of blanks and punctuation.
INSTANTIATE_TEST_SUITE_P(Deals, TroubleTest, testing::ValuesIn(kDeals),
                         [](const auto& info) { return std::string(info.param.name); });

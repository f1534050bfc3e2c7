/*
 * Changes the server's records behind the client's back and checks that the player can still go
 * on. Some tests edit his book and restart, so that the client loads the new state; others change
 * the tables or repeat an action while the client keeps running. Taps go through tap(), which lets
 * each request finish before the next tap.
 */
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/user_info.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

// The player comes back to a world that is not the one he left.
struct ChangedWorldTest : RoadTest {
    ChangedWorldTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
    // The running client keeps what it has loaded, so edits to the book show only after a new
    // start.
    void comeAgain() { restart(), reachStart(), reachLobby(); }
    // The server's own record of the player, found by the UID the client holds. It needs a
    // finished log-in.
    Player& book() { return *server.findPlayer(ClientData::instance->myProfile->UID); }
    // The first frames give a tap time to raise the loading count; without them a count of 0 could
    // mean that nothing had started yet. The last ones let the page react to the reply.
    static void settle() {
        player::frames(20);
        ASSERT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }, 60));
        player::frames(20);
    }
    static void tap(std::initializer_list<const char*> way) {
        for (const char* const name : way) player::click(name), settle();
    }
};

}  // namespace

TEST_F(ChangedWorldTest, WhoWasOnAVoyageThatIsNoMoreCanSail) {
    const JsonValue::Array crew = newList();
    for (const JsonValue& card : book().list("card")) crew.add(card["assetID"]);
    // Every card is put aboard a voyage with the unknown id 99. If that still bound them, nobody
    // would be free for voyage 3 below.
    book().list("myExpedition").add(JsonValue::Object{{"id", 99}, {"isStarted", true}, {"assetIDs", crew}});
    comeAgain();
    tap({"expeditions", "1_0000003", "bestTeam", "goMissionBtn"});
    EXPECT_TRUE(ClientData::instance->myExpedition.any([](const auto& one) { return one->id == 3 && one->isStarted; }))
        << message();
}

TEST_F(ChangedWorldTest, WhoseGuildIsNoMoreFindsTheOthers) {
    // The player becomes a member of K99, while the guild he can apply to is K1.
    for (const auto& [key, value] : JsonValue::Object{{"knightUID", "K99"}, {"knightPosition", 1}})
        book().profile().set(key, value);
    comeAgain();
    tap({"guild", "applyBtn", "ButtonYes"});
    const JsonValue asked = server.shared("knights").get("K1")["applies"];
    EXPECT_EQ(asked[size_t(0)].text(), book().id) << message();
}

TEST_F(ChangedWorldTest, WhatIsLimitedByTheDayStaysSoldOutHoweverOftenOneLooks) {
    tap({"shop", "0_000002_000004"});
    // Four presses of plus, to buy up what the day allows.
    for (int more = 1; more < 5; more++) player::click("plusBtn"), player::frames(10);
    tap({"okBtn", "closeBtn"});
    // The row's name now begins with 1 instead of 0: this is how the test tells sold out from on
    // sale.
    EXPECT_TRUE(isShown("1_000002_000004"));
    for (int look = 1; look <= 3; look++) tap({"uiRefreshBtn", "yesBtn"});
    EXPECT_TRUE(isShown("1_000002_000004")) << "the first shelf is out again";
    EXPECT_FALSE(isShown("0_000002_000004"));
}

TEST_F(ChangedWorldTest, ADearerPriceIsReadBeforeItIsPaid) {
    // Counts item 10004 in the server's book, so it shows what was really paid.
    const auto coins = [&] { return withID(book().list("item"), 10004).get("amount").integer(); };
    const int64_t before = coins();
    tap({"shop"});
    // Raised after the shop was opened, so the client still offers the old price.
    server.tables.find("server/Goods", 204).set("price", 900);
    tap({"0_000002_000004", "okBtn"});
    EXPECT_NE(message().find("The price has changed"), std::string::npos) << message();
    EXPECT_EQ(coins(), before);
    tap({"ButtonOK"});
    // The shop has to be opened anew to show the new price, and then exactly 900 is taken.
    LobbyMode::instance->CloseAllUI();
    tap({"shop", "0_000002_000004", "okBtn"});
    EXPECT_EQ(coins(), before - 900) << message();
}

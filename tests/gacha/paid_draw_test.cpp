/*
 * Checks that a payment of real money ends in one kept draw, through cancelled payments, lost
 * replies, refusals and restarts of the program. PlatformSdk stands for the payment side and can
 * leave a payment open until payInBrowser settles it. What counts is the server's gachaLog,
 * compared before and after, since the screen can be lost on the way. A restart followed by
 * reachStart and reachLobby gives the client the chance to finish what was left open.
 */
#include "engine/device/platform_sdk.h"
#include "engine/device/system_browser.h"
#include "gacha/gacha_mode.h"
#include "lobby/command_manager.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/local_data_cache_object.h"
#include "net/stuff.h"
#include "shop/cashier/open_payments.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

constexpr int kBanner = 4;

// Draws for real money: one for each payment, whatever happens on the way.
struct PaidDrawTest : RoadTest {
    PaidDrawTest() : RoadTest(veteran()) {
        SystemBrowser::opener([](const std::string&) { return true; });
        enter();
    }
    void enter() { launch(), reachStart(), reachLobby(); }
    static void board() {
        CommandManager::Execute(CommandData(CommandType::GACHA, kBanner, -1));
        ASSERT_TRUE(player::waitFor([] { return GachaMode::IsOpen() && GachaMode::GetInstance()->selectInfo; }))
            << message();
        player::frames(150);
    }
    static void invite() { player::click("gachaOne"), player::click("ButtonYes"); }
    // Leaves a new order open until PlatformSdk::payInBrowser() decides it with "purchase" or
    // "cancel". Tests that do not call this get their draw without that step.
    static void payInBrowser() {
        PlatformSdk::answers().created = [](const auto& order) { return PlatformSdk::beginPayment(order, "flyout"); };
    }
    GameServer::Found book() { return server.findPlayer(ClientData::instance->myLocalDataCache->seqID); }
    int drawn() { return book()->list("gachaLog").count(); }
    // Reads whatever messages come.
    bool comes(int draws) {
        // Each attempt clicks away a message or a reveal if there is one, and the last value
        // decides. It returns as soon as the count fits, so tests that must rule out a draw too
        // many look again after some frames.
        return player::waitFor(
            [&] { return player::tryClick("ButtonOK"), player::tryClick("skipBtnObj"), drawn() == draws; });
    }
    static void readRewards() {
        EXPECT_TRUE(player::waitFor([] { return player::tryClick("skipBtnObj"), player::tryClick("closeBtn"); }));
    }
};

}  // namespace

TEST_F(PaidDrawTest, ComesForMoneyAndNotWithoutIt) {
    board();
    invite();
    player::click("skipBtnObj");
    player::click("ok");
    EXPECT_EQ(drawn(), 1);

    payInBrowser();
    player::frames(60);
    invite();
    player::frames(30);
    // The counter stays up as long as the payment is open; the cancel must bring it back to 0 and
    // leave the log at 1.
    EXPECT_GT(UILoading::counterV0, 0) << "nobody pays twice meanwhile";
    PlatformSdk::payInBrowser("cancel");
    player::click("ButtonOK");
    player::frames(30);
    EXPECT_EQ(UILoading::counterV0, 0);
    EXPECT_EQ(drawn(), 1);
    invite();
    player::frames(30);
    PlatformSdk::payInBrowser("purchase");
    player::click("skipBtnObj");
    EXPECT_EQ(drawn(), 2);
}

TEST_F(PaidDrawTest, ComesByItselfAfterALostConnection) {
    // Breaks three places in turn: the payment's result is lost, the draw fails, or the draw is
    // made and its reply is lost. The money is gone in each case, so the log must grow by one.
    for (const char* fault : {"half@Velnor_GetPurchaseResult", "status=500@Gacha", "half@Gacha"}) {
        const int before = drawn();
        server.faults.add(fault);
        board();
        invite();
        ASSERT_TRUE(player::waitFor([] { return message().find("comes by itself") != std::string::npos; })) << fault;
        player::click("ButtonOK");
        EXPECT_TRUE(comes(before + 1)) << fault;
        readRewards();
        // The draw may be read with the ferry still open or already left, so the way out is taken
        // only where it is needed.
        if (GachaMode::IsOpen()) player::click("back");
        EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen() && isShown("setSail"); })) << fault;
        EXPECT_EQ(UILoading::counterV0, 0) << fault;
    }
}

TEST_F(PaidDrawTest, SurvivesTheEndOfTheProgram) {
    payInBrowser();
    // Each pair holds a name for the failure texts and the steps that bring the client to the
    // moment at which the program ends.
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"the payment's page is open", [] {}},
        {"paid, and not asked for yet",
         [this] {
             server.faults.add("slow=1@Velnor_GetPurchaseResult");
             PlatformSdk::payInBrowser("purchase");
             player::frames(5);
         }},
        {"asked for",
         [this] {
             server.faults.add("slow=1@Gacha");
             PlatformSdk::payInBrowser("purchase");
             player::waitFor([this] { return !server.received("Gacha").empty(); });
         }},
        {"revealed", [] {
             PlatformSdk::payInBrowser("purchase");
             player::waitFor([] { return isShown("skipBtnObj"); });
         }}};
    for (const auto& [moment, play] : moments) {
        const int before = drawn();
        board();
        invite();
        player::frames(30);
        play();
        restart(), reachStart();
        // For the first moment this is the payment itself. For the others it was made already, and
        // the second report must not bring a second draw.
        PlatformSdk::payInBrowser("purchase");  // now, or reported once more
        reachLobby();
        EXPECT_TRUE(comes(before + 1)) << moment;
        // Another restart and 120 frames give a surplus draw the time to appear before the log is
        // counted again.
        restart(), reachStart(), reachLobby();
        player::frames(120);
        EXPECT_EQ(drawn(), before + 1) << moment;
    }
}

// Where the player may ask again, that would cost money again.
TEST_F(PaidDrawTest, IsKeptUntilThePlayerHasPaidForAnother) {
    server.tables.find("server/Gacha", kBanner).set("canRetry", true);
    board();
    invite();
    // Counts the requests for a payment's result: No to the price leaves it at 1, Yes makes it 2.
    // The log is still at 0 after both draws, since neither has been kept.
    const auto payments = [this] { return server.received("Velnor_GetPurchaseResult").size(); };
    player::click("skipBtnObj");
    player::click("again");
    ASSERT_TRUE(player::waitFor([] { return message().find("1.99") != std::string::npos; })) << message();
    player::click("ButtonNo");
    EXPECT_EQ(payments(), 1u);
    player::click("again");
    player::click("ButtonYes");
    player::click("skipBtnObj");
    EXPECT_EQ(payments(), 2u);
    EXPECT_EQ(drawn(), 0);
    restart(), reachStart(), reachLobby();  // before he has decided
    EXPECT_TRUE(comes(1));
    restart(), reachStart(), reachLobby();
    player::frames(120);
    EXPECT_EQ(drawn(), 1);
}

// Nobody can say whose turn it is: another draw would take the place of what he has accepted.
TEST_F(PaidDrawTest, IsHisThoughTheServerDidNotHearThatHeKeepsIt) {
    server.tables.find("server/Gacha", kBanner).set("canRetry", true);
    board();
    invite();
    player::click("skipBtnObj");
    // Strikes the request that "ok" sends. The ferry closes after the message, and the draw must
    // still reach the log.
    server.faults.add("refuse=-1:Not now.@Gacha");
    player::click("ok");
    ASSERT_TRUE(player::waitFor([] { return message().find("Not now.") != std::string::npos; })) << message();
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return !GachaMode::IsOpen(); }));
    EXPECT_TRUE(comes(1));
}

TEST_F(PaidDrawTest, LeavesAloneWhatWasPaidElsewhere) {
    const auto gems = [] { return ClientData::instance->GetItemAmount(10003); };
    const int before = gems();
    const Text elsewhere = "wisp.gems60-elsewhere";
    OpenPayments::paid(elsewhere);  // its money is on the way
    board();
    invite();
    player::click("skipBtnObj");
    player::click("ok");
    // The server learns of the other payment only after the draw is done. The draw must not have
    // used it up: its 60 gems still come after the restart.
    server.payments().set(elsewhere, true);
    restart(), reachStart(), reachLobby();
    EXPECT_TRUE(player::waitFor([&] { return gems() == before + 60; }));
}

// Two payments, and the connection lost in between: the draw on the screen is the one that is kept, and what the other
// payment brings comes as well.
TEST_F(PaidDrawTest, WhatIsKeptIsWhatWasShown) {
    server.tables.find("server/Gacha", kBanner).set("canRetry", true);
    for (const char* fault : {"half@Velnor_GetPurchaseResult", "refuse=-1:Not now.@Gacha"}) {
        const int before = drawn();
        board();
        invite();
        player::click("skipBtnObj");
        ASSERT_TRUE(player::waitFor([] { return isShown("again"); })) << fault;
        // Noted before anything is broken: the kept result must be this card and not what the
        // second payment brings.
        const int shown = ClientData::instance->rewardList[0]->id;
        server.faults.add(fault);
        player::click("again");
        player::click("ButtonYes");
        player::click("ButtonOK");
        player::frames(600);
        EXPECT_EQ(drawn(), before) << fault;
        player::click("ok");
        ASSERT_TRUE(player::waitFor([&] { return drawn() == before + 1; })) << fault;
        const JsonValue kept = book()->list("gachaLog")[0]["result"][size_t(0)];
        // originID, where there is one, tells the card as it was drawn, while id may name what it
        // turned into, such as fragments. So id is only the fallback.
        EXPECT_EQ(kept["originID"].integer(kept["id"].integer()), shown) << fault;
        EXPECT_TRUE(comes(before + 2)) << fault;
        readRewards();
        restart(), reachStart(), reachLobby();
        player::frames(120);
        EXPECT_EQ(drawn(), before + 2) << fault;
    }
}

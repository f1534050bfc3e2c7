/*
 * Buys products through a pretended payment platform and a fake server, and breaks the way between
 * them at different points. An order is created, paid at once or in a browser page, and its goods
 * are fetched with Velnor_GetPurchaseResult. What is still open is kept on the device, and
 * OpenPayments::deliver() or the next entry into the lobby asks for it again. The tests therefore
 * compare the gems before and after, often once more after a restart, since goods must neither be
 * lost nor come twice. The fixture collects the answers to the buyer in outcomes and carries the
 * shifted time across restarts.
 */
#include <optional>
#include <thread>

#include "app/steps.h"
#include "core/caption.h"
#include "engine/base/reset.h"
#include "engine/device/platform_sdk.h"
#include "engine/device/system_browser.h"
#include "engine/input/hand.h"
#include "engine/time/device_clock.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "net/server_clock.h"
#include "net/server_util.h"
#include "net/stuff.h"
#include "shop/cashier/cashier_panel.h"
#include "shop/cashier/iap_manager.h"
#include "shop/cashier/open_payments.h"
#include "startup/ui_system.h"
#include "tests/support/full_disk.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/ui_tab_object.h"

namespace {

// The last two are equal by chance only: kBanner is the id sent with a draw, kCrossing the product
// that pays for it.
constexpr int kGems = 10003, kBanner = 4, kCrossing = 4;

// Money is taken once, and the goods come once, whatever happens on the way.
struct PurchaseTest : RoadTest {
    PurchaseTest() {
        launch(), reachStart(), reachLobby();
        // Reports success without opening anything, so the tests decide for themselves when a page
        // is paid or cancelled.
        SystemBrowser::opener([](const std::string&) { return true; });
    }
    static int gems() { return ClientData::instance->GetItemAmount(kGems); }
    // Counts in the server's log and not on the device, so a draw whose reply was lost is counted
    // too.
    int draws() { return server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->list("gachaLog").count(); }

    Shared<IAP_Param> purchase(int id) {
        const auto product =
            CashierData::GetInstance()->productList.find([id](const auto& product) { return product->id == id; });
        const auto made = New<IAP_Param>(product, toText(id));
        // Each answer adds a word, so the string tells the whole history: a paid purchase and then
        // a refused one read "paid not ". A purchase that answered twice would show up as well.
        made->Callback_PurchaseCallBack = [this](bool isPaid, const Text&) { outcomes += isPaid ? "paid " : "not "; };
        return made;
    }
    void buy(int id) { LobbyMode::instance->iapManager->Purchase(purchase(id)); }
    void payInBrowser() {
        // Has to be set before the purchase. The payment then stays open until the test settles
        // it, and its id is kept in page, where a later purchase overwrites it.
        PlatformSdk::answers().created = [this](const auto& order) {
            const auto reply = PlatformSdk::beginPayment(order, "flyout");
            page = PlatformSdk::readPayment(reply.body).paymentId;
            return reply;
        };
    }
    // Reads whatever messages come.
    bool comes(const std::function<bool()>& condition) {
        // Dismisses messages and skips gains at each attempt before it looks at the condition.
        // Tests that want to read a message must therefore wait without this method.
        return player::waitFor(
            [&] { return player::tryClick("ButtonOK"), player::tryClick("skipBtnObj"), condition(); });
    }
    bool outcome(const char* expected) {
        // Compares all answers since the start of the test, including the space after each, and
        // demands that no loading overlay is left.
        return comes([&] { return outcomes == expected; }) && UILoading::counterV0 == 0;
    }
    void enterAgain(int daysLater = 0) {
        // The leaps add up. Two calls with 40 days put both clocks 80 days ahead, not 40.
        secondsAhead += daysLater * 24 * 3600;
        server.shiftClock(secondsAhead);
        restart();
        // The device's clock is set after the restart and before the log-in, so that the program
        // enters the lobby on the new day.
        DeviceClock::set(DeviceClock::now() + TimeSpan::ofSeconds(secondsAhead));
        reachStart(), reachLobby();
    }
    static void buyAtTheCounter() {
        LobbyMode::OpenUIByConfig("2_lobby_cashier", true, false);
        // The same purchase as buy(1), but through the counter and its question, for tests that
        // need the messages the player reads.
        player::click("0_001_000001/plate");
        player::click("ButtonYes");
    }

    std::string outcomes;
    Text page;  // the payment of the latest one in the browser
    // The sum of all leaps so far, in seconds.
    int secondsAhead = 0;
};

}  // namespace

TEST_F(PurchaseTest, GoodsComeForMoneyAndForItems) {
    const int before = gems();
    buy(1);
    EXPECT_TRUE(outcome("paid "));
    EXPECT_EQ(gems(), before + 60);
    // Product 5 costs items instead of money and may be had once a day, so the second attempt is
    // answered with "not ".
    buy(5);
    EXPECT_TRUE(outcome("paid paid "));
    buy(5);
    EXPECT_TRUE(outcome("paid paid not ")) << "one a day";
}

TEST_F(PurchaseTest, WhoeverCancelsPaysNothing) {
    payInBrowser();
    const int before = gems();
    buy(1);
    player::frames(30);
    // The overlay stays up as long as the page in the browser is undecided.
    EXPECT_GT(UILoading::counterV0, 0);
    PlatformSdk::payInBrowser("cancel");
    EXPECT_TRUE(outcome("not "));
    // Asks once more after the cancelling. Neither the answer nor a later delivery may bring gems.
    OpenPayments::deliver();
    player::frames(60);
    EXPECT_EQ(gems(), before);
}

TEST_F(PurchaseTest, ALostConnectionAfterThePaymentOnlyDelaysTheGoods) {
    const int before = gems();
    // The money is taken, but the replies with the goods break off.
    server.faults.add("half@Velnor_GetPurchaseResult*2");
    buy(1);
    // The buyer hears "not " because the goods are still missing. They come later in the hall
    // without a new purchase.
    EXPECT_TRUE(outcome("not "));
    EXPECT_TRUE(comes([&] { return isShown("prefab_UIGains"); }));
    // A payment that was delivered must be forgotten for good. If it were still on the list, the
    // restart would make it 120.
    enterAgain();
    EXPECT_EQ(gems(), before + 60) << "once";
}

TEST_F(PurchaseTest, AProgramThatEndedWhileThePageWasOpenAsksAtItsNextStart) {
    // Paid between the title and the lobby in one round, and only in the lobby in the other. The
    // second shows that one fruitless question does not give the payment up.
    for (const bool paysMeanwhile : {true, false}) {
        payInBrowser();
        // Taken anew in each round, because the first has already added 60.
        const int before = gems();
        buy(1);
        player::frames(30);
        restart(), reachStart();
        if (paysMeanwhile) PlatformSdk::payInBrowser("purchase");
        reachLobby();
        player::frames(60);
        if (!paysMeanwhile) {
            EXPECT_EQ(gems(), before) << "nothing was paid yet";
            PlatformSdk::payInBrowser("purchase");
        }
        EXPECT_TRUE(comes([&] { return gems() == before + 60; })) << paysMeanwhile;
        // One more start, to see that the delivered payment does not bring its goods again.
        enterAgain();
        player::frames(120);
        EXPECT_EQ(gems(), before + 60);
    }
}

// What came while the player was sent to the log-in is shown to him afterwards, and what waits behind it as well.
TEST_F(PurchaseTest, GainsThatALogInHasClosedComeAgain) {
    server.faults.add("half@Velnor_GetPurchaseResult");
    buy(1);
    ASSERT_TRUE(comes([] { return isShown("prefab_UIGains"); }));
    UIPopManager& queue = *UIPopManager::GetInstance();
    // Waits in the queue behind the gains and must neither be dropped by the log-in nor come
    // before them.
    queue.EnqueueData({.key = "later", .setupFunc = [](const Ref<Object>&) {
                           UIPopUp_::Open("", "One more thing", nullptr);
                           return true;
                       }});
    // Sends the player away while the gains are still open, so they are closed without having been
    // read.
    ServerUtil::forceReLogin("CrossDays");
    player::click("ok");
    reachStart(), reachLobby(false);
    // Leaving the hall for the shop and coming back gives the queue its occasion to go on.
    player::click("shop"), player::frames(60);
    player::key(Key::Escape);
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIGains"); }));
    // A delivery in the meantime must not push the queue forward while the gains are still open.
    OpenPayments::deliver(), player::frames(30);
    EXPECT_EQ(message(), "") << "they are still read";
    player::click("closeBtn");
    EXPECT_TRUE(player::waitFor([] { return message() == "One more thing"; })) << message();
}

TEST_F(PurchaseTest, WhatTwoRepliesBringIsShownOnce) {
    const int before = gems();
    // The slow answer leaves time for a second question about the same payment, so that two
    // replies arrive.
    server.faults.add("slow=0.3@Velnor_GetPurchaseResult");
    buy(1);
    player::frames(5);
    OpenPayments::deliver();
    EXPECT_TRUE(player::waitFor([&] { return !outcomes.empty() && gems() == before + 60; }));
    player::frames(120);
    // Exactly one of the two may be true. Either the purchase itself reports the goods or the
    // gains are shown in the hall. Both would show them twice, and neither would hide them.
    EXPECT_NE(outcomes == "paid ", isShown("prefab_UIGains")) << outcomes;
}

TEST_F(PurchaseTest, MidnightDoesNotComeBetweenThePaymentAndItsGoods) {
    payInBrowser();
    const int before = gems();
    buy(1);
    player::frames(30);
    // Both the server's clock and the device's idea of it move on by 86,400 seconds, so a new day
    // begins while the page is open. The change of day must wait until the purchase has ended.
    server.shiftClock(24 * 3600);
    ServerClock::SetServerTime((ServerClock::serverTime() + TimeSpan::ofSeconds(24 * 3600)).unixMilliseconds());
    PlatformSdk::payInBrowser("purchase");
    EXPECT_TRUE(outcome("paid "));
    EXPECT_EQ(gems(), before + 60);
}

// Whenever the player leaves: what the platform has taken money for comes, and comes once.
TEST_F(PurchaseTest, AProgramThatEndsAtAnyMomentLosesNothing) {
    // Each number is a moment to leave, from the very frame of the purchase to well after the
    // payment.
    for (const int frames : {0, 1, 2, 3, 5, 8, 30}) {
        const int before = gems();
        bool isPaid = false;
        // Called when the platform takes the money, so the test knows on which side of the payment
        // the program ended. It refers to a variable of this round and is therefore set anew each
        // time.
        PlatformSdk::answers().put = [&](const Text&) { return isPaid = true, PlatformSdk::Reply(); };
        buy(1);
        player::frames(frames);
        enterAgain();
        player::frames(120);
        // Paid means that exactly 60 gems come after the restart. Unpaid is acceptable only when
        // no frame has passed at all.
        if (isPaid)
            EXPECT_EQ(gems(), before + 60) << "after " << frames;
        else
            EXPECT_EQ(frames, 0) << "it is paid at once";
    }
}

TEST_F(PurchaseTest, WhoeverHasToLogInAnewFindsTheGoods) {
    const int before = gems();
    // The money is taken, but asking for the goods leads to the log-in instead.
    server.faults.add("error=800@Velnor_GetPurchaseResult");
    buy(1);
    ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("ok"), isIn("0_Title"); })) << Hand::clickable();
    reachLobby();
    EXPECT_TRUE(comes([&] { return gems() == before + 60; }));
    // The interrupted purchase must not leave its overlay behind, or the hall could not be used.
    EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
}

// The device asks for it in every hall; the answer may come when the player has left it.
TEST_F(PurchaseTest, WhatWasNotPaidDisturbsNoBattle) {
    payInBrowser();
    buy(1);
    player::frames(30);
    PlatformSdk::payInBrowser("cancel");
    EXPECT_TRUE(outcome("not "));
    // The question starts in the hall, and its answer takes long enough to arrive on the way to
    // the battle or in it.
    server.faults.add("slow=2@Velnor_GetPurchaseResult");
    OpenPayments::deliver();
    player::frames(5);
    Steps battle({{"fight", "1-1"}});
    battle.go();
    ASSERT_TRUE(player::waitFor([] { return isIn("4_battle"); })) << message();
    // Makes sure that the question was really sent. Without this the missing message would prove
    // nothing.
    EXPECT_TRUE(player::waitFor([&] { return !server.received("Velnor_GetPurchaseResult").empty(); }));
    player::frames(60);
    EXPECT_EQ(message(), "");
}

// The player has read that it comes, so it does, however long the server refuses and wherever he is by then.
TEST_F(PurchaseTest, WhatWasPaidIsAskedForUntilItHasCome) {
    // Each function runs while the page of a fresh purchase is open, and each ends with the
    // payment made. What follows is the same for all of them.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"paid after the program's end, which the device hears of a month later",
         [this] { server.payments().set(page, true), enterAgain(31); }},
        {"refused for days",
         [this] {
             // The refusal lasts over the first leap of 40 days. It is lifted only before the
             // second, when 80 days have passed since the purchase.
             server.faults.add("refuse=-1:The wharf is closed.@Velnor_GetPurchaseResult*0");
             PlatformSdk::payInBrowser("purchase");
             // The promise to the player that the rest of this way holds the program to.
             EXPECT_TRUE(player::waitFor([] { return message().find("comes by itself") != std::string::npos; }));
             player::click("ButtonOK");
             enterAgain(40), player::frames(120);
             server.faults.clear();
             enterAgain(40);
         }},
        {"paid days later",
         [this] {
             // Two days pass with the page unpaid, so the device has asked in vain before the
             // money comes.
             enterAgain(2), player::frames(120);
             PlatformSdk::payInBrowser("purchase");
         }},
        {"paid after all", [] {
             PlatformSdk::payInBrowser("cancel");
             // The player has been told that nothing was paid. The page can still be paid
             // afterwards, and then the goods are due.
             EXPECT_TRUE(player::waitFor([] { return message() == "You have paid nothing."; })) << message();
             player::click("ButtonOK");
             OpenPayments::deliver(), player::frames(120);
             PlatformSdk::payInBrowser("purchase");
         }}};
    for (const auto& [way, play] : ways) {
        payInBrowser();
        const int before = gems();
        buyAtTheCounter();
        player::frames(30);
        play();
        // Messages and gains are read away here, as the ways differ in what they show.
        EXPECT_TRUE(comes([&] { return gems() == before + 60; })) << way;
        // A further start checks again that the goods came once.
        enterAgain(), player::frames(120);
        EXPECT_EQ(gems(), before + 60) << way;
    }
}

// Whose account comes to the device while the goods are asked for.
TEST_F(PurchaseTest, WhatOnePlayerHasPaidIsNotGivenToTheNext) {
    const Text payer = LocalDataCacheObject::account(), other = server.join("another device").id;
    // Moves the device to another account as a player would, with a transfer code typed into the
    // system page. The code is stored with the account first, so that the server accepts it.
    const auto become = [this](const Text& player) {
        server.findPlayer(player)->data.set("transferID", "WISP" + player);
        LobbyMode::OpenUI("prefab", "UISystem", true, false);
        LobbyMode::instance->object().getInChildren<UISystem>()->UseTransferID();
        player::click("Input"), player::type("WISP" + player);
        player::click("ButtonYes");
        ASSERT_TRUE(player::waitFor([] { return message().starts_with("Welcome back"); })) << message();
    };
    const int before = gems();
    payInBrowser();
    List<Text> pages = kEmpty;
    // Both purchases end unpaid, so two payments stay open on the device. The answers add up,
    // hence "not " and then "not not ".
    for (const char* const outcomes : {"not ", "not not "}) {
        buy(1);
        EXPECT_TRUE(outcome(outcomes));
        // The next purchase overwrites the id, so each is put aside.
        pages.add(page);
        player::frames(120);
    }
    for (const Text& paid : pages) server.payments().set(paid, true);
    // Empties the server's record, so that the count below covers only what is asked from here on.
    server.forgetReceived();
    server.faults.add("slow=1@Velnor_GetPurchaseResult*0");
    // The first question is under way when the account changes.
    OpenPayments::deliver(), player::frames(5);
    become(other);
    // Longer than the second by which the answer is held back, so it has surely arrived, now for a
    // player who is gone.
    std::this_thread::sleep_for(std::chrono::milliseconds(1200));
    player::frames(60);
    // Two payments are open, but only the first was asked for. The change of account has to stop
    // the rest.
    EXPECT_EQ(server.received("Velnor_GetPurchaseResult").size(), 1u);
    player::click("ButtonOK");
    reachStart(), reachLobby();
    player::frames(120);
    // The new player has gained nothing from either payment.
    EXPECT_EQ(gems(), before);
    become(payer);
    player::click("ButtonOK");
    reachStart(), reachLobby();
    // Back on the paying account both payments are delivered: 2 × 60 = 120.
    EXPECT_TRUE(comes([&] { return gems() == before + 120; }));
}

TEST_F(PurchaseTest, NobodyPaysOnceAnotherPlayerIsHere) {
    int paid = 0;
    PlatformSdk::answers().put = [&](const Text&) { return paid++, PlatformSdk::Reply(); };
    PlatformSdk::answers().created = [](const auto& order) {  // a log-in ends in another account meanwhile
        // Changes the account between the making of the order and its payment, the last moment at
        // which the purchase can still be stopped without cost.
        ClientData::instance->UpdateLocalDataCache("100999", "P100999", nullptr);
        return PlatformSdk::beginPayment(order, "put");
    };
    buy(1);
    EXPECT_TRUE(outcome("not "));
    // It is not enough that no goods come. The platform must not have been asked for the money at
    // all.
    EXPECT_EQ(paid, 0);
}

TEST_F(PurchaseTest, NothingIsPaidThatTheDeviceCannotKeep) {
    int paid = 0;
    // The storage is full for as long as this holds a value, and reset() makes room again.
    std::optional<FullDisk> disk;
    PlatformSdk::answers().put = [&](const Text&) { return paid++, PlatformSdk::Reply(); };
    player::frames(60);
    // First case: the storage is full before anything begins, so the purchase ends with a message
    // about it.
    disk.emplace();
    buyAtTheCounter();
    EXPECT_TRUE(player::waitFor([] { return message().find("storage is full") != std::string::npos; })) << message();
    player::click("ButtonOK");
    disk.reset();
    PlatformSdk::answers().created = [&](const auto& order) {
        // Second case: the storage fills up once the order exists. The payment cannot be noted
        // down any more, so it must not be made, since a crash would lose it.
        return disk.emplace(), PlatformSdk::beginPayment(order, "put");
    };
    player::click("0_001_000001/plate");
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return message() == "You have paid nothing."; })) << message();
    // Covers both cases, as the counter runs through the whole test.
    EXPECT_EQ(paid, 0);
}

TEST_F(PurchaseTest, ADamagedByteLosesNoPayment) {
    // The list of open payments exists twice on the device. Each round damages one of the two, and
    // the other has to make up for it.
    for (const char* copy : {"/openPayments", "/openPayments_copy"}) {
        payInBrowser();
        const int before = gems();
        buy(1);
        player::frames(30);
        const std::string path = files::folders().persistent + copy;
        std::string bytes = files::read(path);
        // Flips the lowest bit of one byte behind the word, turning a "4" into a "5", for example.
        // The length stays the same, so only a check of the content can notice it. The file must
        // contain the word, or the position would be meaningless.
        bytes[bytes.find("paymentId") + 14] ^= 1;
        resetAll();
        // Written after resetAll(), so that nothing the ending program does can replace the
        // damaged bytes.
        files::write(path, bytes);
        PlatformSdk::payInBrowser("purchase");
        enterAgain();
        // Had the changed id been believed, the server would be asked for a payment that nobody
        // made, and the gems would not come.
        EXPECT_TRUE(comes([&] { return gems() == before + 60; })) << copy;
    }
}

TEST_F(PurchaseTest, ALateWordFromTheBrowserStillBringsTheGoods) {
    payInBrowser();
    Text first;
    PlatformSdk::answers().created = [&](const auto& order) {
        const auto reply = PlatformSdk::beginPayment(order, "flyout");
        // Keeps the id of the first payment only. The second purchase runs through here too and
        // must not replace it.
        if (first.empty()) first = PlatformSdk::readPayment(reply.body).paymentId;
        return reply;
    };
    const int before = gems();
    buy(1);
    EXPECT_TRUE(outcome("not ")) << "nobody has to wait for a page that was closed";
    // The purchase has given up waiting, but the device has asked the server once whether money
    // was taken.
    EXPECT_TRUE(player::waitFor([&] { return server.received("Velnor_GetPurchaseResult").size() == 1; }));
    buy(1);
    player::frames(30);
    // Concerns the second payment. The first stays open and can still be paid.
    PlatformSdk::payInBrowser("cancel");
    EXPECT_TRUE(outcome("not not "));
    EXPECT_EQ(gems(), before);
    // The word names a payment whose purchase has long been answered, so the goods have to find
    // their way without it.
    PlatformSdk::payInBrowser(first, "purchase");
    EXPECT_TRUE(comes([&] { return gems() == before + 60; }));
    // The same word a second time must be ignored. Otherwise the gems would rise to 120.
    PlatformSdk::payInBrowser(first, "purchase");
    player::frames(60);
    EXPECT_EQ(gems(), before + 60);
}

TEST_F(PurchaseTest, APaidDrawComesOnceThoughItsReplyWasLost) {
    const auto crossing = purchase(kCrossing);
    // The draw and the payment carry the same verify, which lets the server recognise a repeated
    // request for a draw it has already made.
    const ServerUtil::Parameters param{{"id", kBanner}, {"amount", 1}, {"verify", crossing->verify}};
    // Stored with the order, so that the draw can be asked for again even if the callback below is
    // not there any more.
    crossing->draw = param;
    int drawn = 0;
    crossing->Callback_PurchaseCallBack = [&](bool, const Text&) {
        // Success adds 1 and failure 100, so exactly 100 means one failed answer and no successful
        // one.
        OpenPayments::Draw(param, [&](const auto& reply) { drawn += reply->IsFailed ? 100 : 1; });
    };
    // The server draws, but its reply breaks off. Asking again must bring that result and not a
    // new draw.
    server.faults.add("half@Gacha");
    LobbyMode::instance->iapManager->Purchase(crossing);
    EXPECT_TRUE(player::waitFor([&] { return drawn == 100; }));
    EXPECT_TRUE(comes([&] { return isShown("prefab_UIGains"); })) << "in the hall, by itself";
    // Read from the server's log: two requests, one draw.
    EXPECT_EQ(draws(), 1);
    enterAgain();
    player::frames(120);
    EXPECT_EQ(draws(), 1);
}

TEST_F(PurchaseTest, APaidDrawIsAskedForAgainAfterANewSeason) {
    const auto crossing = purchase(kCrossing);
    const ServerUtil::Parameters param{{"id", kBanner}, {"amount", 1}, {"verify", crossing->verify}};
    crossing->draw = param;
    bool isAnswered = false;
    crossing->Callback_PurchaseCallBack = [&](bool, const Text&) {
        OpenPayments::Draw(param, [&](const auto&) { isAnswered = true; });
    };
    // The reply neither draws nor refuses but sends the player to the log-in. That must not count
    // as an answer to the paid draw.
    server.replyWith("Gacha", R"({"errorCode":0,"reLogin":true,"result":"A new season has begun."})");
    LobbyMode::instance->iapManager->Purchase(crossing);
    EXPECT_TRUE(player::waitFor([&] { return isAnswered; }));
    OpenPayments::deliver();
    // More than one request shows that the draw was kept and asked for again.
    EXPECT_TRUE(player::waitFor([&] { return server.received("Gacha").size() > 1; }));
}

TEST_F(PurchaseTest, APaidDrawThatIsRefusedMayComeDaysLater) {
    const auto crossing = purchase(kCrossing);
    // Sets the time inside verify back by 3 × 24 × 3600 = 259,200 seconds, as if the draw had been
    // paid three days ago.
    crossing->verify = "GACHA_4_" + toText((DateTime::now() + TimeSpan::ofSeconds(-3 * 24 * 3600)).unixMilliseconds());
    crossing->draw = {{"id", kBanner}, {"amount", 1}, {"verify", crossing->verify}};
    server.faults.add("refuse=-1:No wind.@Gacha*0");
    LobbyMode::instance->iapManager->Purchase(crossing);
    // The payment itself succeeds. No draw follows from the callback here, so it is left to
    // deliver().
    EXPECT_TRUE(outcome("paid "));
    OpenPayments::deliver();
    EXPECT_TRUE(player::waitFor([&] { return server.received("Gacha").size() == 1; }));
    player::frames(60);
    server.faults.clear();
    // The refusal is over, and the restart has to find the draw still on the device's list.
    enterAgain();
    EXPECT_TRUE(comes([&] { return draws() == 1; }));
}

TEST_F(PurchaseTest, APageThatIsPaidMonthsLaterBringsItsDraw) {
    payInBrowser();
    const auto crossing = purchase(kCrossing);
    // The draw is attached before the purchase, because the page is paid long after the callback
    // and its program have ended.
    crossing->draw = {{"id", kBanner}, {"amount", 1}, {"verify", crossing->verify}};
    LobbyMode::instance->iapManager->Purchase(crossing);
    player::frames(30);
    // Two leaps of 40 days, with time in the lobby after each for the device to ask.
    for (int i = 0; i < 2; i++) enterAgain(40), player::frames(120);
    server.forgetReceived();
    enterAgain(), player::frames(120);
    // After 80 days without money the device stops asking at each start. It still keeps the
    // payment, since a word from the browser brings the draw below.
    EXPECT_EQ(server.received("Velnor_GetPurchaseResult").size(), 0u) << "nobody has paid it in a month";
    PlatformSdk::payInBrowser("purchase");
    EXPECT_TRUE(comes([&] { return draws() == 1; }));
}

TEST_F(PurchaseTest, APlayerBuysGemsAtTheCounter) {
    const int before = gems();
    LobbyMode::OpenUIByConfig("2_lobby_cashier", true, false);
    player::click("0_001_000001/plate");
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UIGains"); })) << message();
    EXPECT_EQ(gems(), before + 60);
    player::click("closeBtn");
    // The refusal comes before any payment is made. Its text stands on the last line of the
    // message, under words of the program's own.
    server.faults.add("refuse=-1:Not today@CashierPreCheck");
    player::click("0_001_000001/plate");
    EXPECT_TRUE(player::waitFor([] { return message().ends_with("\nNot today"); })) << message();
}

TEST_F(PurchaseTest, APassIsBoughtWithGemsWhileThePlayerHasNone) {
    constexpr int kPass = 20002, kStarStones = 10001;
    const int before = ClientData::instance->GetItemAmount(kStarStones);
    CommandManager::Execute(CommandData(CommandType::CASHIER, 12, -1));
    // Declining the question first must leave everything as it was. The price of 150 is then taken
    // only once.
    player::click("0_004_000012/plate");
    player::click("ButtonNo");
    player::click("0_004_000012/plate");
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIGains"); })) << message();
    EXPECT_TRUE(ClientData::instance->myQualifies.any([](const auto& pass) { return pass->id == kPass; }));
    EXPECT_EQ(ClientData::instance->GetItemAmount(kStarStones), before - 150);
    player::click("closeBtn");
    // The entry has moved from 0_ to 1_ in its name, because what the player owns already is
    // listed behind the rest.
    player::click("1_004_000012/plate");
    EXPECT_TRUE(player::waitFor([] { return message().ends_with("You have this already."); })) << message();
}

TEST_F(PurchaseTest, WhoeverHasTooFewGemsIsLedToMore) {
    // Takes away gems of each kind, as a remainder of another kind could still pay.
    for (const auto& item : ClientData::instance->myItems)
        if (ItemData::IsGem(item->id)) item->amount = 0;
    CommandManager::Execute(CommandData(CommandType::CASHIER, 12, -1));
    player::click("0_004_000012/plate");
    ASSERT_TRUE(player::waitFor([] { return message() == Caption::Get("2_lobby_recoverPoint_askGems"); })) << message();
    // Agreeing leads to the part of the counter where gems are sold.
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return isShown("0_001_000001"); })) << "the counter's gems";
}

TEST_F(PurchaseTest, TheCounterMarksTheTabOfWhatThePlayerComesFor) {
    const auto isMarked = [](const char* category) {
        // Opening the counter again by its configuration gives access to the page that the command
        // has opened.
        const auto tabs = LobbyMode::OpenUIByConfig<CashierPanel>("2_lobby_cashier", true, false)->uiTab;
        return player::waitFor([&] {
            // The rows may be built some frames later, so they are searched anew at each attempt.
            return tabs->uiTable->GetSortObjects().any([&](const auto& row) {
                const auto* const tab = row->template get<UITabObject>();
                return tab->isThis && tab->key == category;
            });
        });
    };
    CommandManager::Execute(CommandData(CommandType::CASHIER, 1, -1));
    EXPECT_TRUE(isMarked("DEFAULT"));
    // Closes the counter, so that the next command has to choose the tab afresh and cannot just
    // keep the old one.
    player::key(Key::Escape), player::frames(60);
    CommandManager::Execute(CommandData(CommandType::CASHIER, 12, -1));
    EXPECT_TRUE(isMarked("QUALIFY"));
    player::key(Key::Escape), player::frames(60);
    player::click("moreGems");
    EXPECT_TRUE(isMarked("DEFAULT")) << "not what was seen last";
    player::key(Key::Escape), player::frames(60);
    // Changed on the server before the counter asks for its products. The tab then has nothing to
    // show and must give way to the default one.
    server.tables.find("server/Product", 6).set("displayRule", 2);  // the only one of its tab is over
    CommandManager::Execute(CommandData(CommandType::CASHIER, 6, -1));
    EXPECT_TRUE(isMarked("DEFAULT"));
    EXPECT_TRUE(player::waitFor([] { return isShown("0_001_000001"); }));
}

TEST_F(PurchaseTest, TheQuestionNamesWhatIsCharged) {
    // Gives the pass an id at the platform as well, so that it has two prices. The question must
    // name the 150 gems that are charged and no amount with a dollar sign.
    server.tables.find("server/Product", 12).set("productID", "wisp.pass");  // with a price in money, too
    CommandManager::Execute(CommandData(CommandType::CASHIER, 12, -1));
    player::frames(60);
    player::click("0_004_000012/plate");
    ASSERT_TRUE(player::waitFor([] { return message().find("150") != std::string::npos; })) << message();
    EXPECT_EQ(message().find('$'), std::string::npos) << message();
}

TEST_F(PurchaseTest, TheMissionPassOpensTheOtherTrack) {
    CommandManager::Execute(CommandData(CommandType::TASK_GROUP, 1, -1));
    player::click("purchaseButton");
    player::click("card/plate");
    player::click("ButtonYes");
    ASSERT_TRUE(player::waitFor([] { return isShown("prefab_UIGains"); })) << message();
    player::click("closeBtn");
    player::key(Key::Escape);
    // The button disappears only when the page knows about the pass, which may take a request
    // after the gains are closed.
    EXPECT_TRUE(player::waitFor([] { return !isShown("purchaseButton") && UILoading::counterV0 == 0; }));
    // The Escape before must not have closed the missions themselves along with the purchase.
    EXPECT_TRUE(isShown("prefab_UITaskGroup"));
}

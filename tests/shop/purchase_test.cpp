#include "engine/device/platform_sdk.h"
#include "engine/device/system_browser.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/stuff.h"
#include "shop/cashier/iap_manager.h"
#include "shop/cashier/open_payments.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

constexpr int kGems = 10003, kBanner = 4, kCrossing = 4;

// Money is taken once, and the goods come once, whatever happens on the way.
struct PurchaseTest : RoadTest {
    PurchaseTest() {
        launch(), reachStart(), reachLobby();
        SystemBrowser::opener([](const std::string&) { return true; });
    }
    static int gems() { return ClientData::instance->GetItemAmount(kGems); }

    Shared<IAP_Param> purchase(int id) {
        const auto product =
            CashierData::GetInstance()->productList.find([id](const auto& product) { return product->id == id; });
        const auto made = New<IAP_Param>(product, toText(id));
        made->Callback_PurchaseCallBack = [this](bool isPaid, const Text&) { outcomes += isPaid ? "paid " : "not "; };
        return made;
    }
    void buy(int id) { LobbyMode::instance->iapManager->Purchase(purchase(id)); }
    static void payInBrowser() {
        PlatformSdk::answers().created = [](const auto& order) { return PlatformSdk::beginPayment(order, "flyout"); };
    }
    // Reads whatever messages come.
    bool comes(const std::function<bool()>& condition) {
        return player::waitFor(
            [&] { return player::tryClick("ButtonOK"), player::tryClick("skipBtnObj"), condition(); });
    }
    bool outcome(const char* expected) {
        return comes([&] { return outcomes == expected; }) && UILoading::counterV0 == 0;
    }
    void enterAgain() { restart(), reachStart(), reachLobby(); }

    std::string outcomes;
};

}  // namespace

TEST_F(PurchaseTest, GoodsComeForMoneyAndForItems) {
    const int before = gems();
    buy(1);
    EXPECT_TRUE(outcome("paid "));
    EXPECT_EQ(gems(), before + 60);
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
    EXPECT_GT(UILoading::counterV0, 0);
    PlatformSdk::payInBrowser("cancel");
    EXPECT_TRUE(outcome("not "));
    OpenPayments::deliver();
    player::frames(60);
    EXPECT_EQ(gems(), before);
}

TEST_F(PurchaseTest, ALostConnectionAfterThePaymentOnlyDelaysTheGoods) {
    const int before = gems();
    server.faults.add("half@Velnor_GetPurchaseResult*2");
    buy(1);
    EXPECT_TRUE(outcome("not "));
    EXPECT_TRUE(comes([&] { return isShown("prefab_UIBattleRes"); }));
    enterAgain();
    EXPECT_EQ(gems(), before + 60) << "once";
}

TEST_F(PurchaseTest, AProgramThatEndedWhileThePageWasOpenAsksAtItsNextStart) {
    payInBrowser();
    const int before = gems();
    buy(1);
    player::frames(30);
    enterAgain();
    EXPECT_TRUE(comes([&] { return gems() == before + 60; }));
    enterAgain();
    player::frames(120);
    EXPECT_EQ(gems(), before + 60);
}

TEST_F(PurchaseTest, MidnightDoesNotComeBetweenThePaymentAndItsGoods) {
    payInBrowser();
    const int before = gems();
    buy(1);
    player::frames(30);
    server.shiftClock(24 * 3600);
    ServerUtil::SetServerTime((ServerUtil::serverTime() + TimeSpan::ofSeconds(24 * 3600)).unixMilliseconds());
    PlatformSdk::payInBrowser("purchase");
    EXPECT_TRUE(outcome("paid "));
    EXPECT_EQ(gems(), before + 60);
}

TEST_F(PurchaseTest, APaidDrawComesOnceThoughItsReplyWasLost) {
    const auto crossing = purchase(kCrossing);
    const ServerUtil::Parameters param{{"id", kBanner}, {"amount", 1}, {"verify", crossing->verify}};
    crossing->draw = param;
    int drawn = 0;
    crossing->Callback_PurchaseCallBack = [&](bool, const Text&) {
        OpenPayments::Draw(param, [&](const auto& reply) { drawn += reply->IsFailed ? 100 : 1; });
    };
    server.faults.add("half@Gacha");
    const auto log = [this] {
        return server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->list("gachaLog").count();
    };
    LobbyMode::instance->iapManager->Purchase(crossing);
    EXPECT_TRUE(player::waitFor([&] { return drawn == 100; }));
    EXPECT_TRUE(comes([&] { return isShown("prefab_UIBattleRes"); })) << "in the hall, by itself";
    EXPECT_EQ(log(), 1);
    enterAgain();
    player::frames(120);
    EXPECT_EQ(log(), 1);
}

TEST_F(PurchaseTest, APlayerBuysGemsAtTheCounter) {
    const int before = gems();
    LobbyMode::OpenUIByConfig("2_lobby_cashier", true, false);
    player::clickWhenShown("0_001_000001/plate");
    player::clickWhenShown("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_UIBattleRes"); })) << message();
    EXPECT_EQ(gems(), before + 60);
    player::clickWhenShown("closeBtn");
    server.faults.add("refuse=-1:Not today@CashierPreCheck");
    player::clickWhenShown("0_001_000001/plate");
    EXPECT_TRUE(player::waitFor([] { return message().ends_with("\nNot today"); })) << message();
}

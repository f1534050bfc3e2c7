/*
 * Drives the shop, gift and cashier pages through simulated taps and frames, then compares what
 * the client holds and shows with what a purchase, gift or refusal should leave behind. The state
 * is kept twice: ClientData::instance is the client's copy, while server.tables and the player
 * found through server are the other side, and several tests change just one of them to make the
 * two disagree. A tap takes effect over later frames, so checks come after player::frames or
 * player::waitFor. Amounts owned are read before the tap that changes them, because the assertions
 * compare differences, not fixed totals.
 */
#include <gtest/gtest.h>

#include "engine/frame/frame.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "net/gift.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/shop_info.h"
#include "net/stuff.h"
#include "sample/server/player.h"
#include "shop/storage_size.h"
#include "shop/ui_gift.h"
#include "shop/ui_gift_panel.h"
#include "shop/ui_goods.h"
#include "shop/ui_quality_selection.h"
#include "shop/ui_shop_panel.h"
#include "tests/support/road.h"
#include "tests/support/written.h"

namespace {
struct ShopPanelTest : RoadTest {
    // The comma operator runs these strictly left to right, so the lobby is reached before a test
    // body opens a page.
    ShopPanelTest() { launch(), reachStart(), reachLobby(); }
    template <class T>
    static Ref<T> open(const char* key) {
        const auto page = LobbyMode::OpenUIByConfig<T>(key, true, false);
        // The frames run before the page is handed back, so a caller can tap its rows at once.
        // Tests that call LobbyMode::OpenUIByConfig directly have to run frames themselves where
        // they need them.
        player::frames(40);
        return page;
    }
    static int owned(int id) { return ClientData::instance->GetAmount(id); }
};
}  // namespace

TEST_F(ShopPanelTest, WhatIsBoughtIsPaidForOnce) {
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::click("0_000002_000002");
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false);
    // Index 1 is the second entry of list "2", the goods behind the row 0_000002_000002 tapped
    // above.
    const auto goods = ClientData::instance->goodsList.get("2")[1];
    const int money = owned(goods->priceID), things = owned(goods->id_goods);
    // Two limits meet here and the smaller wins. The division is whole: with 100 coins, a price of
    // 30 and 5 purchases left, min(5, 3) gives 3.
    EXPECT_EQ(dialog->most(), std::min(goods->RestDailyTimes(), money / goods->price));
    // One step up from the starting quantity of 1, hence the factor 2 in both checks below.
    dialog->ClickPlus();
    player::click("okBtn");
    // Waits for any change rather than for the expected amount, so that a wrong amount fails in
    // the exact comparison below and not as a timeout.
    ASSERT_TRUE(player::waitFor([&] { return owned(goods->id_goods) != things; })) << message();
    EXPECT_EQ(owned(goods->id_goods), things + 2 * goods->amount_goods);
    EXPECT_EQ(owned(goods->priceID), money - 2 * goods->price);
}

TEST_F(ShopPanelTest, WhatWasBoughtIsShownAlsoWhenTheReplyIsLost) {
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::click("0_000002_000002");
    const auto goods = ClientData::instance->goodsList.get("2")[1];
    const int money = owned(goods->priceID);
    // The fault must be in place before okBtn is tapped, since that tap sends the BuyGoods call it
    // is meant for. The price must still be taken exactly once, with the reward shown and no
    // message left.
    server.faults.add("half@BuyGoods");
    player::click("okBtn");
    player::click("prefab_UIRewardRes/ok");
    EXPECT_EQ(owned(goods->priceID), money - goods->price);
    EXPECT_EQ(message(), "");
    EXPECT_TRUE(isShown("0_000002_000002")) << "the shop is still open";
}

TEST_F(ShopPanelTest, TheNumberStaysWithinItsLimits) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", false, false);
    ASSERT_TRUE(dialog);
    int chosen = 0;
    const auto setup = [&](int max) {
        dialog->Setup(Stuff(10004, 1), New<Stuff>(10004, 1), max, "", "", [&](int n) { chosen = n; }, nullptr, nullptr);
    };
    setup(0);
    // With a maximum of 0 the quantity still reads 1. It is the disabled okBtn, not the number,
    // that keeps the purchase from happening.
    EXPECT_EQ(dialog->quantity(), 1);
    EXPECT_FALSE(dialog->okBtn->isEnabled());
    setup(25);
    player::frames(30);
    player::click("plusBtn");
    EXPECT_EQ(dialog->quantity(), 2) << "a tap is one step";
    // Holding makes one step at first (2 to 3 within 40 frames) and then repeats quickly enough to
    // reach the limit within 60 more.
    Hand::press(Hand::placeOf(dialog->plusBtn->object()));
    player::frames(40);
    EXPECT_EQ(dialog->quantity(), 3) << "held, it takes a while to run on";
    player::frames(60);
    EXPECT_EQ(dialog->quantity(), dialog->most());
    Hand::release(), player::frames(1);
    EXPECT_FALSE(dialog->plusBtn->isEnabled());
    // Stepping back from the limit shows that the callback gets the quantity on display: with a
    // limit of 25, chosen becomes 24.
    dialog->ClickMinus();
    dialog->ClickOk();
    EXPECT_EQ(chosen, dialog->most() - 1);
    setup(5000);
    EXPECT_LE(dialog->most(), 999);
}

TEST_F(ShopPanelTest, TheNumberRunsOnOnlyWhileItIsHeldAndEverywhereAsFast) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", false, false);
    const auto begin = [&] {
        dialog->Setup(Stuff(10004, 1), nullptr, 900, "", "", nullptr, nullptr, nullptr), player::frames(60);
    };
    begin();
    // Two fingers overlap on the same button and the first to press is the first to lift. The
    // repeat must end once both are up, so the number is noted then and compared 120 frames later.
    player::press(1, "plusBtn"), player::frames(30);
    player::press(2, "plusBtn"), player::frames(5);
    player::lift(1), player::frames(5), player::lift(2);
    const int chosen = dialog->quantity();
    player::frames(120);
    EXPECT_EQ(dialog->quantity(), chosen) << "no finger is down";

    // The same three seconds are played as 180, 45 and 15 frames. The repeat has to follow elapsed
    // time, so at 5 frames a second one frame must account for about 12 steps.
    for (const int framesASecond : {60, 15, 5}) {
        begin();
        Hand::press(Hand::placeOf(dialog->plusBtn->object()));
        for (int i = 0; i < 3 * framesASecond; i++) runFrame(1.0 / framesASecond);
        Hand::release(), player::frames(1);
        // The first step makes 2, then after 0.8 seconds come 60 steps a second: 2 + 60 * 2.2 =
        // 134, with 15 either way. The maximum of 900 given to Setup is far above that.
        EXPECT_NEAR(dialog->quantity(), 2 + 60 * (3 - 0.8), 15) << framesASecond;
    }
}

TEST_F(ShopPanelTest, GiftsAreCollectedAllAtOnce) {
    const auto box = open<UIGiftPanel>("2_lobby_gift");
    ASSERT_TRUE(box);
    ASSERT_TRUE(player::waitFor([] { return !ClientData::instance->giftList.empty(); }));
    // The first gift is kept by itself, because the list it came from is empty by the time the
    // amounts are compared.
    const auto gift = ClientData::instance->giftList[0];
    const int before = owned(gift->id);
    player::click("receiveAllBtn");
    ASSERT_TRUE(player::waitFor([&] { return ClientData::instance->giftList.empty(); })) << message();
    // At least, not exactly: another gift collected by the same tap may hold the same item.
    EXPECT_GE(owned(gift->id), before + gift->amount);
    player::click("ok");
    EXPECT_FALSE(box->receiveAllBtn->isEnabled());
    player::click("log");
    EXPECT_TRUE(player::waitFor([&] { return box->logUI->active(); }));
}

TEST_F(ShopPanelTest, AGiftThatComesWhileTheBoxIsOpenStandsOnTop) {
    const auto box = open<UIGiftPanel>("2_lobby_gift");
    ASSERT_TRUE(box);
    Player& player = *server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
    for (const std::string uuid : {"first", "second"}) {
        player.list("giftList")
            .add(JsonValue::Object{{"uuid", uuid}, {"id", 10012}, {"amount", 1}, {"ticks", server.now() + 1}});
        // Moves the server clock on by a minute, past the gift's ticks, which also gives the
        // second gift a later time than the first. The newest must then be at index 0.
        server.shiftClock(60);
        ServerAPI::GetUserData({"Gift"}, true, false, nullptr, true);
        player::frames(40);
        EXPECT_EQ(box->scrollView->GetSortObjects()[0]->get<UIGift>()->gift_uuid, uuid);
    }
}

TEST_F(ShopPanelTest, AListThatDidNotComeIsNotCalledEmpty) {
    struct Case {
        const char *door, *call, *row;
    };
    // The first element names Case because the list's element type is deduced from it; the second
    // can then be bare braces.
    for (const auto& [door, call, row] :
         {Case{"shop", "GetShopList", "0_000002_000002"}, {"gifts", "GetGiftList", "receiveAllBtn"}}) {
        SCOPED_TRACE(door);
        // Added once per door, before the tap that makes the call. The second opening below
        // expects the real row, so it relies on the refusal being used up by the first.
        server.faults.add(std::string("refuse=-1:Not just now.@") + call);
        player::click(door);
        player::click("ButtonOK");
        const auto isSaid = [] { return isWritten("This did not come."); };
        EXPECT_TRUE(player::waitFor(isSaid));
        EXPECT_FALSE(player::tryClick("receiveAllBtn")) << "there is nothing to collect";
        player::key(Key::Escape);
        player::frames(30);
        player::click(door);
        // The init capture copies the pointer under its own name, since capturing a structured
        // binding directly is not accepted by every compiler.
        EXPECT_TRUE(player::waitFor([row = row] { return isShown(row); }));
        EXPECT_TRUE(player::waitFor([isSaid] { return !isSaid(); }));
        player::key(Key::Escape);
        player::frames(30);
    }
}

TEST_F(ShopPanelTest, TheServerSpeaksThePlayersLanguage) {
    const auto answer = [this](const char* function) {
        return std::string(call(function, {{"system_language", "tc"}, {"quantity", 1}})->Result);
    };
    EXPECT_NE(answer("GetGiftList").find("歡迎來到螢燈諸島"), std::string::npos);
    // No goods are named in the request, so the answer is a refusal, and its text must be in the
    // requested language as well.
    EXPECT_NE(answer("BuyGoods").find("商店不賣那個"), std::string::npos);
}

TEST_F(ShopPanelTest, WhatIsSoldOutStandsLastAndCannotBeBought) {
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::click("000001");
    player::click("0_000001_000003");
    player::click("okBtn");
    player::click("closeBtn");  // what came
    // Once sold out, the row's key starts with 1 instead of 0, which puts it behind the unsold
    // rows when keys are compared as text.
    player::click("1_000001_000003");
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false);
    EXPECT_EQ(dialog->most(), 0);
    EXPECT_FALSE(dialog->okBtn->isEnabled());
    EXPECT_TRUE(dialog->msgLabel->text() == "Sold out" || dialog->msgLabel->text() == "Sold out today")
        << dialog->msgLabel->text();
    player::key(Key::Escape);

    // Empties the purses in the client's copy alone, so the message checked below comes from what
    // the client believes it owns.
    for (const auto& purse : ClientData::instance->myItems) purse->amount = 0;
    player::click("000002");
    player::click("0_000002_000001");
    EXPECT_EQ(dialog->msgLabel->text(), "You have too little for that.");
}

TEST_F(ShopPanelTest, WhatEndsWhileThePageIsOpenIsNotSold) {
    constexpr int kMinutes = 10, kMilliseconds = 60'000;
    // The dates are changed before the page opens, so that the client hears of a sale that began a
    // minute ago and ends in ten.
    const auto soup = server.tables.find("server/Goods", 201);
    soup.set("dateBegin", GameServer::textOf(server.now() - kMilliseconds));
    soup.set("dateEnd", GameServer::textOf(server.now() + kMinutes * kMilliseconds));
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::click("0_000002_000001");
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false);
    EXPECT_GT(dialog->most(), 0);
    player::key(Key::Escape);
    // Puts the client's clock eleven minutes ahead, one past the end of the sale, while the
    // server's clock stays where it was.
    ServerClock::SetServerTime(ServerClock::serverTime().unixMilliseconds() + (kMinutes + 1) * kMilliseconds);
    player::click("0_000002_000001");
    EXPECT_EQ(dialog->most(), 0);
    player::key(Key::Escape);
    // At 60 frames a second this is 61 seconds, so a row that looks at the time once a minute has
    // had its turn.
    player::frames(60 * 61);
    const Ref<UIGoods> row = LobbyMode::instance->object().getInChildren<UIGoods>();
    ASSERT_TRUE(row);
    EXPECT_EQ(row->cannotBuyHint->text(), "Over");
}

TEST_F(ShopPanelTest, WhatWasRefusedAsGoneIsGoneFromThePage) {
    Player& account = *server.findPlayer(ClientData::instance->myLocalDataCache->seqID);
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::click("000001");
    player::click("0_000001_000003");
    // Changed after the dialog is open, so the client still offers goods that the server already
    // counts as bought. The gift and cashier parts below follow the same pattern: open, change the
    // server's side, tap, dismiss the refusal, expect the page to catch up.
    account.object("bought").set("103", 1);  // on another device
    player::click("okBtn");
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return isShown("1_000001_000003"); })) << "sold out";
    player::key(Key::Escape), player::frames(40);

    const auto box = open<UIGiftPanel>("2_lobby_gift");
    account.list("giftList").clear();
    player::click("take");
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([&] { return box->scrollView->counter() == 0; })) << message();

    LobbyMode::OpenUIByConfig("2_lobby_cashier", true, false);
    player::frames(40);
    server.tables.find("server/Product", 1).set("id", 77);
    player::click("0_001_000001/plate");
    player::click("ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return !isShown("0_001_000001"); })) << message();
}

TEST_F(ShopPanelTest, APriceThatRisesDuringTheQuestionIsAskedForAnew) {
    const auto hear = [] {  // as after something else was refused
        bool isThere = false;
        ServerAPI::GetUserData({"Shop", "Cashier"}, true, false, [&] { isThere = true; }, true);
        // A failed ASSERT inside a lambda leaves only the lambda; the test itself carries on.
        ASSERT_TRUE(player::waitFor([&] { return isThere; }));
    };
    open<UIShopPanel>("2_lobby_shop");
    player::click("0_000002_000001");
    const JsonValue::Object soup = server.tables.find("server/Goods", 201);
    const int64_t price = soup.get("price").integer();
    // The new price reaches the client while the dialog still shows the old one. The first okBtn
    // must therefore only announce the change, and the second one buys.
    soup.set("price", price + 1), hear();
    player::click("okBtn"), player::frames(30);
    EXPECT_TRUE(isWritten("The price has changed")) << message();
    EXPECT_TRUE(server.received("BuyGoods").empty());
    player::click("okBtn");
    EXPECT_TRUE(player::waitFor([&] { return !server.received("BuyGoods").empty(); }));
    player::click("closeBtn");

    CommandManager::Execute(CommandData(CommandType::CASHIER, 5, -1));
    player::click("0_004_000005/plate");
    ASSERT_TRUE(player::waitFor([] { return message().ends_with("×60?"); })) << message();
    // Same rule for the cashier's question: the amount goes from 60 to 61 while it is open, so
    // answering yes must bring a new question and send no purchase.
    objectOf(server.tables.find("server/Product", 5).get("price")).set("amount", 61), hear();
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return message().ends_with("×61?"); })) << message();
    EXPECT_TRUE(server.received("CashierForNotRealMoney").empty());
}

TEST_F(ShopPanelTest, ASecondLuckyBellIsNotSold) {
    server.findPlayer(ClientData::instance->myLocalDataCache->seqID)
        ->list("item")
        .add(JsonValue::Object{{"id", 10072}, {"amount", 1}});
    CommandManager::Execute(CommandData(CommandType::SHOP, 5, 505));
    EXPECT_TRUE(player::waitFor([] { return isWritten("Yours already"); }, 5));
    player::frames(60);
    // The key still starts with 0: goods already owned keep their place, unlike those sold out.
    player::click("0_000005_000005");
    EXPECT_TRUE(player::waitFor([] { return isShown("okBtn"); }));
    EXPECT_FALSE(
        LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false)->okBtn->isEnabled());
}

TEST_F(ShopPanelTest, EachKindOfGearHasRoomOfItsOwn) {
    constexpr int kSword = 30021, kKeepsake = 30009;
    const auto fill = [](int id, int amount) {
        for (int i = 0; i < amount; i++) {
            const auto piece = New<Asset>();
            // The running number keeps the keys apart (30021_0, 30021_1), as a repeated key would
            // not add to the count.
            piece->id = id, piece->assetID = toText(id) + "_" + toText(i);
            ClientData::instance->myAssets.set(piece->assetID, piece);
        }
    };
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false);
    const auto mostOf = [&](int id) {
        dialog->Setup(Stuff(id, 1), New<Stuff>(10004, 1), 999, "2_lobby_shop_qualitySelectionMsg", "", nullptr, nullptr,
                      nullptr);
        return dialog->most();
    };
    ClientData::instance->myAssets = kEmpty;
    // One place is left for swords and none for keepsakes, so a shared count would give the wrong
    // answer for one of them. The limit of 999 passed to Setup is high enough not to decide the
    // result.
    fill(kSword, StorageSize::maxsize_equip() - 1);
    fill(kKeepsake, StorageSize::maxsize_isntEquip());
    EXPECT_EQ(mostOf(kSword), 1);
    // Has to come before the next mostOf, which sets the same dialog up anew.
    EXPECT_TRUE(dialog->okBtn->isEnabled());
    EXPECT_EQ(mostOf(kKeepsake), 0);
    EXPECT_TRUE(dialog->msgLabel->text().starts_with("Your bag is full. Sell")) << dialog->msgLabel->text();
}

TEST_F(ShopPanelTest, WhatWasSoldOutThisWeekIsThereAgainOnMondayWhileThePageIsOpen) {
    const auto page = open<UIShopPanel>("2_lobby_shop");
    player::click("0_000002_000002");
    LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false)->ClickPlus();
    player::click("okBtn"), player::click("closeBtn"), player::frames(60);
    const int soldOut = ClientData::instance->goodsList.get("2")[1]->id;
    const auto whyNot = [&]() -> std::string {
        // Looks the row up by goods id, since its key changes when it sells out. An empty string
        // means the row is there and can be bought, which "no row" keeps distinct from a missing
        // one.
        for (const auto& row : page->goodsScrollView->GetObjects())
            if (const auto& shown = *row->object().get<UIGoods>(); shown.goods->id == soldOut)
                return shown.cannotBuy->active() ? shown.cannotBuyHint->text() : "";
        return "no row";
    };
    const auto wait = [this](int days) {
        // The server's clock moves first, because the client's is then set from it. Four days are
        // 345,600 seconds.
        server.shiftClock(days * 24 * 3600);
        ServerClock::SetServerTime(server.now());
        player::frames(120);
    };
    EXPECT_EQ(whyNot(), "Sold out this week");
    wait(4);
    EXPECT_EQ(whyNot(), "Sold out this week") << "Sunday";
    // Five days on from Sunday is Friday, so the Monday that renews the weekly limit has passed
    // without the page being reopened.
    wait(5);
    EXPECT_EQ(whyNot(), "");
}

TEST_F(ShopPanelTest, GoodsAreSoldOnOtherPagesToo) {
    LobbyMode::OpenUI("prefab", "BannerGuest", true, false);
    const auto goods = ClientData::instance->goodsList.get("2")[0];
    const int money = owned(goods->priceID), rest = goods->RestDailyTimes();
    player::click("goods");
    player::click("okBtn");
    ASSERT_TRUE(player::waitFor([&] { return owned(goods->priceID) != money; })) << message();
    EXPECT_EQ(owned(goods->priceID), money - goods->price);
    // Looked up afresh, so the count comes from the list as it stands after the purchase and not
    // from the entry kept above.
    EXPECT_EQ(ClientData::instance->goodsList.get("2")[0]->RestDailyTimes(), rest - 1);
}

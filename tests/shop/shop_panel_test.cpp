#include <gtest/gtest.h>

#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/gift.h"
#include "net/shop_info.h"
#include "net/stuff.h"
#include "shop/ui_gift_panel.h"
#include "shop/ui_quality_selection.h"
#include "shop/ui_shop_panel.h"
#include "tests/support/road.h"

namespace {
struct ShopPanelTest : RoadTest {
    ShopPanelTest() { launch(), reachStart(), reachLobby(); }
    template <class T>
    static Ref<T> open(const char* key) {
        const auto page = LobbyMode::OpenUIByConfig<T>(key, true, false);
        player::frames(40);
        return page;
    }
    static int owned(int id) { return ClientData::instance->GetAmount(id); }
};
}  // namespace

TEST_F(ShopPanelTest, WhatIsBoughtIsPaidForOnce) {
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::clickWhenShown("0_000002_000001");
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false);
    const auto goods = ClientData::instance->goodsList.get("2")[0];
    const int money = owned(goods->priceID), things = owned(goods->id_goods);
    EXPECT_EQ(dialog->most(), std::min(goods->RestDailyTimes(), money / goods->price));
    dialog->ClickPlus();
    player::click("okBtn");
    ASSERT_TRUE(player::waitFor([&] { return owned(goods->id_goods) != things; })) << message();
    EXPECT_EQ(owned(goods->id_goods), things + 2 * goods->amount_goods);
    EXPECT_EQ(owned(goods->priceID), money - 2 * goods->price);
}

TEST_F(ShopPanelTest, ALostReplyShowsWhatTheServerHas) {
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::clickWhenShown("0_000002_000001");
    const auto goods = ClientData::instance->goodsList.get("2")[0];
    const int money = owned(goods->priceID);
    server.faults.add("half@BuyGoods");
    player::clickWhenShown("okBtn");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_TRUE(player::waitFor([&] {
        player::tryClick("ButtonOK");
        return owned(goods->priceID) == money - goods->price;
    })) << "bought, though the reply was lost";
}

TEST_F(ShopPanelTest, TheNumberStaysWithinItsLimits) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", false, false);
    ASSERT_TRUE(dialog);
    int chosen = 0;
    const auto setup = [&](int max) {
        dialog->Setup(
            Stuff(10004, 1), New<Stuff>(10004, 1), max, "", "", [&](int n) { chosen = n; }, nullptr, nullptr);
    };
    setup(0);
    EXPECT_EQ(dialog->quantity(), 1);
    EXPECT_FALSE(dialog->okBtn->isEnabled());
    setup(25);
    dialog->PressPlus();
    player::frames(60);
    EXPECT_EQ(dialog->quantity(), dialog->most());
    EXPECT_FALSE(dialog->plusBtn->isEnabled());
    dialog->ClickMinus();
    dialog->ClickOk();
    EXPECT_EQ(chosen, dialog->most() - 1);
    setup(5000);
    EXPECT_LE(dialog->most(), 999);
}

TEST_F(ShopPanelTest, GiftsAreCollectedAllAtOnce) {
    const auto box = open<UIGiftPanel>("2_lobby_gift");
    ASSERT_TRUE(box);
    ASSERT_TRUE(player::waitFor([] { return !ClientData::instance->giftList.empty(); }));
    const auto gift = ClientData::instance->giftList[0];
    const int before = owned(gift->id);
    player::clickWhenShown("receiveAllBtn");
    ASSERT_TRUE(player::waitFor([&] { return ClientData::instance->giftList.empty(); })) << message();
    EXPECT_GE(owned(gift->id), before + gift->amount);
    player::clickWhenShown("ok");
    EXPECT_FALSE(box->receiveAllBtn->isEnabled());
    player::clickWhenShown("log");
    EXPECT_TRUE(player::waitFor([&] { return box->logUI->active(); }));
}

TEST_F(ShopPanelTest, WhatIsSoldOutStandsLastAndCannotBeBought) {
    ASSERT_TRUE(open<UIShopPanel>("2_lobby_shop"));
    player::clickWhenShown("000001");
    player::clickWhenShown("0_000001_000003");
    player::clickWhenShown("okBtn");
    player::clickWhenShown("closeBtn");  // what came
    player::clickWhenShown("1_000001_000003");
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", true, false);
    EXPECT_EQ(dialog->most(), 0);
    EXPECT_FALSE(dialog->okBtn->isEnabled());
}

TEST_F(ShopPanelTest, GoodsAreSoldOnOtherPagesToo) {
    LobbyMode::OpenUI("prefab", "BannerGuest", true, false);
    const auto goods = ClientData::instance->goodsList.get("2")[0];
    const int things = owned(goods->id_goods), rest = goods->RestDailyTimes();
    player::clickWhenShown("goods");
    player::clickWhenShown("okBtn");
    ASSERT_TRUE(player::waitFor([&] { return owned(goods->id_goods) != things; })) << message();
    EXPECT_EQ(ClientData::instance->goodsList.get("2")[0]->RestDailyTimes(), rest - 1);
}

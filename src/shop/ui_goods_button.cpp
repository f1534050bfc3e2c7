/*
 * Shows one article of a shop on another page and starts its purchase. InitializeButton finds the
 * goods in ClientData by shopID and goodsID, both when the component is enabled and when that data
 * changes.
 */
#include "shop/ui_goods_button.h"

#include "engine/text/number.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/shop_info.h"
#include "shop/goods_purchase.h"

DEFINE_COMPONENT(UIGoodsButton)

void UIGoodsButton::onCreated() {
    ClientData::whenChanged(*this, [this] { InitializeButton(); });
}

void UIGoodsButton::InitializeButton() {
    const auto all = ClientData::instance->goodsList.get(toText(shopID));
    const auto goods = all == nullptr ? nullptr : all.find([this](const auto& g) { return g->id == goodsID; });
    // While the list or the article is missing, the button stays as it was.
    if (!goods) return;
    ui->Setup(goods, On(this, [this](int) { ClickGoodsCB(); }));
    ui->object().active(!autoSetActiveState || !UIGoods::isSoldOut(*goods));
}

// As in the shop, also with the scene of whoever joins the player.
void UIGoodsButton::ClickGoodsCB() {
    GoodsPurchase::Ask(*this, ui->goods, On(this, [this] { fetch(); }), nullptr);
}

// No handler for the reply is needed here, since the listener set in onCreated redraws the button
// when the data changes.
void UIGoodsButton::fetch() {
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_shop_getListFailed", .action = "2_lobby_shop_getList", .fetchesNothing = true},
        [](auto reply) { ServerAPI::GetShopList(reply); }, nullptr);
}

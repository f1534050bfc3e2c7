/*
 * Lets the player choose how many of some goods to buy, then sends the order and shows the
 * rewards. ask works out the highest number and the message for the dialog; its answer leads to
 * buy, or back to ask if the terms have become worse meanwhile. The callbacks ended and close are
 * passed on unchanged through every repetition.
 */
#include "shop/goods_purchase.h"

#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/shop_info.h"
#include "net/stuff.h"
#include "shop/ui_goods.h"
#include "shop/ui_quality_selection.h"

// As the server has told them last.
static Shared<GoodsInfo> latest(const GoodsInfo& goods) {
    const auto shelf = ClientData::instance->goodsList.get(toText(goods.shopID));
    // Null when the goods are no longer on their shop's shelf.
    return shelf.find([&](const auto& one) { return one->id == goods.id; });
}

void GoodsPurchase::Ask(const Component& owner, const Shared<GoodsInfo>& goods, Callback<> ended, Callback<> close) {
    ask(owner, goods, "2_lobby_shop_qualitySelectionMsg", ended, close);
}

void GoodsPurchase::ask(const Component& owner, const Shared<GoodsInfo>& goods, const char* hint,
                        const Callback<>& ended, const Callback<>& close) {
    const auto dialog = LobbyMode::OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection", false, false);
    if (!dialog) return;
    const auto cost = New<Stuff>(goods->priceID, goods->price);
    // Ends as the smallest of what the player can afford, what the limit leaves and what the day
    // leaves: 10, 5 and 3 give 3.
    int most = ClientData::instance->CountCanUseMaxTimes(cost);
    if (goods->HasLimit()) most = std::min(most, goods->restLimit);
    if (goods->HasDailyLimit(true)) most = std::min(most, goods->RestDailyTimes());
    const Text whyNot = UIGoods::WhyNot(*goods);
    // A reason from WhyNot comes before a lack of means, and both come before the hint, so the
    // hint about a new price shows only to those who can still buy.
    const Text message = !whyNot.empty() ? whyNot : most < 1 ? "2_lobby_shop_tooFew" : hint;
    if (!whyNot.empty()) most = 0;  // their time may have run out on the open page
    const Stuff stuff(goods->id_goods, goods->amount_goods, goods->rare_goods, goods->limit_goods, goods->buildID_goods,
                      goods->buildID_suffix_goods);
    const auto ok = On(&owner, [&owner, goods, ended, close](int n) {
        const auto now = latest(*goods);
        // Goods that have vanished from the list count as agreed, and the server's answer to the
        // order settles it. From 100 to 90 in the same currency buys at once; 120, or another
        // priceID, opens the dialog again with the new goods.
        const bool isAgreed = !now || (now->priceID == goods->priceID && now->price <= goods->price);
        isAgreed ? buy(owner, *goods, n, ended, close) : ask(owner, now, "2_lobby_shop_newPrice", ended, close);
    });
    dialog->Setup(stuff, cost, most, message, goods->GetInfo(), ok, nullptr, nullptr);
}

void GoodsPurchase::buy(const Component& owner, const GoodsInfo& goods, int quantity, const Callback<>& ended,
                        const Callback<>& close) {
    // The sending lambda holds goods and quantity by reference, so run has to call it before buy
    // returns. ended is given for success and for failure, because the page must catch up either
    // way.
    ServerRequest::run(
        &owner,
        {.failedCaption = "2_lobby_shop_buyGoodsFailed",
         .action = "2_lobby_shop_buyGoods",
         .close = close,
         .alsoFetch = [](auto reply) { ServerAPI::GetShopList(reply); }},
        [&](auto reply) { return ServerAPI::BuyGoods(goods.shopID, goods.id, quantity, reply); },
        [ended](const ServerReply&) {
            LobbyMode::TriggerCardAnimate(
                [] { LobbyMode::ShowRewardResult("2_lobby_resultTitle_buyGoods", 1, nullptr, nullptr, true); });
            ended();
        },
        ended);
}

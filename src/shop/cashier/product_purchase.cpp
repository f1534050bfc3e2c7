/*
 * Leads a purchase from the server's pre-check through the player's consent to the payment and the
 * reward page. One IAP_Param, shared by the callbacks, carries the product and the closing
 * callback through these steps. When the player agrees, the product is looked up once more, and a
 * higher price sends him back to the start with the new product.
 */
#include "shop/cashier/product_purchase.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "masterdata/qualification_data.h"
#include "net/battle_replies.h"
#include "net/server_request.h"
#include "net/user_data_response.h"
#include "shop/cashier/iap_manager.h"
#include "ui/dialogs/ui_pop_up.h"

std::string ProductPurchase::priceOf(const CashierData::Product& product) {
    // True exactly when price is null, so the lines below may read price.
    if (product.IsPaiedByRealMoney())
        return Caption::Get("2_cashier_ui_money", product.GetCurreny(), product.GetPrice());
    // It may have a price in money as well, which nobody is asked for.
    const auto item = ItemData::GetInstance()->GetDataInfo(product.price->id);
    return Caption::Get("2_cashier_ui_prcie_format", item ? item->GetName() : product.GetCurreny(),
                        product.price->amount);
}

// A pass is sold for a time.
static std::string offerOf(const CashierData::Product& product) {
    // This is -1 for a product without a pass. If no content is found, the term stays empty and
    // the name stands alone.
    const int pass = product.ProductsHasQualify();
    const auto content = product.products.find([pass](const auto& content) { return content->id == pass; });
    const Text term = content ? QualificationData::termOf(content->amount) : "";
    return product.GetName() + (term.empty() ? "" : " " + term);
}

// While the player was asked, the server may have told another price.
static Shared<CashierData::Product> dearerNow(const CashierData::Product& asked) {
    // Null lets the purchase go on. It comes out for an equal or lower price, for a product that
    // is no longer listed and for real money. Asked at 100, a price of 120 returns the new product
    // and one of 80 returns null.
    const auto now = CashierData::GetInstance()->GetProduct(asked.id);
    return now && now->price && asked.price && now->price->amount > asked.price->amount ? now : nullptr;
}

void ProductPurchase::Purchase(const Shared<CashierData::Product>& product) {
    const auto purchase = New<IAP_Param>(product, toText(product->id));
    purchase->Callback_PurchaseCallBack = PurchaseCB;
    const auto ask = [purchase](const ServerReply&) {
        const CashierData::Product& product = *purchase->product;
        UIPopUp_::Open(
            Caption::Get("99_purchase_askTitle_cashier"),
            Caption::Get("99_purhcase_askMsg_cashier", offerOf(product), priceOf(product)),
            [purchase] {
                const auto dearer = dearerNow(*purchase->product);
                // The dearer product goes through the pre-check and the question again, so the
                // player sees the new price before he pays.
                dearer ? Purchase(dearer) : LobbyMode::instance->iapManager->Purchase(purchase);
            },
            nullptr, Caption::Get("99_purhcase_askMsg_ok"), Caption::Get("99_purhcase_askMsg_no"));
    };
    // A refusal hints that the shown products are out of date, so they are fetched again; without
    // a connection that would be pointless. Returning false leaves the error to the usual message.
    const auto lookAgain = [](int errorCode) {
        if (errorCode != ServerAPI::CONNECT) ServerRequest::fetchAside({APIData::CollectionName::CASHIER});
        return false;
    };
    ServerRequest::run(
        LobbyMode::instance.get(),
        {.title = "99_purhcase_precheck_title",
         .failedCaption = "99_purhcase_precheckFailed",
         .action = "99_purhcase_precheckFailed",
         .takesOver = lookAgain,
         .fetchesNothing = true,
         .mergesReply = false},
        [&](auto reply) { ServerAPI::CashierPreCheck(purchase->verify, reply); }, ask);
}

void ProductPurchase::PurchaseCB(bool isPaid, const Text& reply) {
    // The reply is read only after a payment, since a purchase that failed may hand over an empty
    // one.
    if (isPaid)
        LobbyMode::OpenRewardSettleUI("2_cashier_ui_cashier_result",
                                      json::read<Shared<APIData::ExitBattleResult>>(reply)->finalRewards, "", nullptr);
}

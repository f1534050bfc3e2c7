#include "shop/cashier/velnor_android_iap.h"

#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "net/server_request.h"
#include "shop/cashier/open_payments.h"
#include "startup/velnor_sdk_bridge.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

void VelnorAndroidIAP::Purchase(const Shared<IAP_Param>& purchase) {
    purchase->product->IsPaiedByRealMoney() ? payWithMoney(purchase) : payWithItems(purchase);
}

void VelnorAndroidIAP::payWithItems(const Shared<IAP_Param>& purchase) {
    const auto end = [purchase](bool isPaid, const Text& reply) { purchase->Callback_PurchaseCallBack(isPaid, reply); };
    const bool isSent = ServerRequest::run(
        LobbyMode::instance.get(), {.failedCaption = "2_cashier_purchaseFailed", .action = "2_cashier_purchaseFailed"},
        [&](auto reply) { return ServerAPI::CashierForNotRealMoney(purchase->verify, reply); },
        [end](const ServerReply& reply) { end(true, reply.json); }, [end] { end(false, ""); });
    if (!isSent) end(false, "");
}

void VelnorAndroidIAP::payWithMoney(const Shared<IAP_Param>& purchase) {
    const auto& order = purchase->product->VelnorPayment;
    if (!order) return EditorIAP().Purchase(purchase);
    UILoading::Open(0);
    const auto whenOver = [purchase, lobby = LobbyMode::instance](int code, const Text& message, const Text& id) {
        const bool isCancelled = message == VelnorSDK_Bridge::kCancelled;
        if (isCancelled) OpenPayments::remove(id);
        if (!lobby) return OpenPayments::deliver();  // a new day has begun meanwhile, or the player has left
        if (code == 0)
            UpdatePurchaseResultData(id, purchase);
        else
            UIPopUp_::Open(Caption::Get("2_cashier_paymentFailed"),
                           Caption::Get(isCancelled ? "2_cashier_paymentCancelled" : "2_cashier_paymentUnsure"),
                           [purchase] { purchase->Callback_PurchaseCallBack(false, ""); });
        UILoading::Close(0);
    };
    VelnorSDK_Bridge::Instance()->StartPayment(
        order->itemId, order->itemName, order->unitPrice, order->imageUrl, order->description, whenOver,
        [purchase](const Text& paymentId) { OpenPayments::add(paymentId, *purchase); });
}

void VelnorAndroidIAP::UpdatePurchaseResultData(const Text& paymentId, const Shared<IAP_Param>& purchase) {
    const auto end = [purchase](bool isPaid, const Text& reply) { purchase->Callback_PurchaseCallBack(isPaid, reply); };
    const auto promise = [end](int errorCode) {
        if (!OpenPayments::isLost(errorCode)) return false;
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_cashier_comesLater"), [end] {
            end(false, "");
            OpenPayments::deliver();
        });
        return true;
    };
    ServerRequest::run(
        LobbyMode::instance.get(),
        {.failedCaption = "2_cashier_purchaseFailed", .takesOver = promise, .changesNothing = true},
        [&](auto reply) { ServerAPI::Velnor_GetPurchaseResult(paymentId, reply); },
        [=](const ServerReply& reply) {
            if (purchase->draw == nullptr) OpenPayments::remove(paymentId);
            end(true, reply.json);
        },
        [end] { end(false, ""); });
}

/*
 * Pays for a product with items, in one request to the game server, or with money, where the
 * platform takes the payment and the server then tells what it brought. The platform's answer and
 * the player's way out share one Attempt, and whichever comes first sets isOver and ends the
 * purchase for the page. A money payment is handed to OpenPayments as soon as its id is known, so
 * goods that do not arrive here can still be delivered later.
 */
#include "shop/cashier/velnor_android_iap.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "lobby/lobby_mode.h"
#include "net/local_data_cache_object.h"
#include "net/server_request.h"
#include "shop/cashier/open_payments.h"
#include "startup/velnor_sdk_bridge.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {

// On the platform's side. Whoever closes its page in the browser is never heard of again.
struct Attempt {
    bool isAsking = false;  // whether the player wants to wait any longer
    bool isOver = false;
    bool isKept = false;  // the device knows of it; without that, nothing is paid
};

// Takes its arguments by value because it outlives the call. The button ends only the waiting, not
// the payment: the page hears false, and deliver goes on asking for the goods.
Routine offerWayOut(Shared<Attempt> attempt, Ref<LobbyMode> lobby, Shared<IAP_Param> purchase) {
    constexpr double kPatience = 10;
    co_await Wait::seconds(kPatience);
    if (attempt->isOver || !lobby) co_return;
    attempt->isAsking = true;
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_cashier_paymentOpen"), [=] {
        // Tests and sets in one step. If whenOver was first, nothing happens here; if this is
        // first, whenOver later leaves the rest to deliver.
        if (std::exchange(attempt->isOver, true)) return;
        UILoading::Close(0);
        purchase->Callback_PurchaseCallBack(false, "");
        OpenPayments::deliver();
    });
}

}  // namespace

void VelnorAndroidIAP::Purchase(const Shared<IAP_Param>& purchase) {
    purchase->product->IsPaiedByRealMoney() ? payWithMoney(purchase) : payWithItems(purchase);
}

void VelnorAndroidIAP::payWithItems(const Shared<IAP_Param>& purchase) {
    const auto end = [purchase](bool isPaid, const Text& reply) { purchase->Callback_PurchaseCallBack(isPaid, reply); };
    const bool isSent = ServerRequest::run(
        LobbyMode::instance.get(), {.failedCaption = "2_cashier_purchaseFailed", .action = "2_cashier_purchaseFailed"},
        [&](auto reply) { return ServerAPI::CashierForNotRealMoney(purchase->verify, reply); },
        [end](const ServerReply& reply) { end(true, reply.json); }, [end] { end(false, ""); });
    // The page waits for its callback on every path, so a request that did not go out has to end
    // the purchase as well.
    if (!isSent) end(false, "");
}

void VelnorAndroidIAP::payWithMoney(const Shared<IAP_Param>& purchase) {
    const auto& order = purchase->product->VelnorPayment;
    // Without the platform's data EditorIAP takes over, so order is not null from here on.
    if (!order) return EditorIAP().Purchase(purchase);
    // Asked before the platform is called: a payment that the device cannot keep could not be
    // followed up after a failure.
    if (!OpenPayments::canKeep())
        return UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("error_storage"),
                              [purchase] { purchase->Callback_PurchaseCallBack(false, ""); });
    UILoading::Open(0);
    const auto attempt = New<Attempt>();
    const Ref<LobbyMode> lobby = LobbyMode::instance;
    const auto whenOver = [=](int code, const Text& message, const Text& id) {
        const bool isCancelled = message == VelnorSDK_Bridge::kCancelled;
        // Nothing is paid before the payment is kept, whatever the message says. Once it is kept,
        // an error other than a cancellation leaves open whether money has gone, and the player is
        // told so.
        const bool isUnpaid = isCancelled || !attempt->isKept;
        // Comes before the test of isOver, so that a payment reported after the player stopped
        // waiting is still noted as paid.
        if (code == 0) OpenPayments::paid(id);
        // A new day has begun meanwhile, or the player has gone on.
        if (!lobby || std::exchange(attempt->isOver, true)) return OpenPayments::deliver();
        // By now another message may lie there, and wait for its answer.
        if (attempt->isAsking && UIPopUp_::ins->Message->text() == Caption::Get("2_cashier_paymentOpen"))
            UIPopUp_::Close();
        if (code == 0)
            UpdatePurchaseResultData(id, purchase);
        else
            UIPopUp_::Open(Caption::Get("2_cashier_paymentFailed"),
                           Caption::Get(isUnpaid ? "2_cashier_paymentCancelled" : "2_cashier_paymentUnsure"),
                           [purchase] { purchase->Callback_PurchaseCallBack(false, ""); });
        UILoading::Close(0);
    };
    VelnorSDK_Bridge::Instance()->StartPayment(
        order->itemId, order->itemName, order->unitPrice, order->imageUrl, order->description, whenOver,
        [=, buyer = LocalDataCacheObject::account()](const Text& paymentId) {
            // A log-in meanwhile may have ended in another account: nobody pays for somebody else's goods.
            if (LocalDataCacheObject::account() != buyer) throw GameError("the buyer does not play any more");
            // The order matters: if add raises an error, isKept stays false, no way out is
            // offered, and whenOver treats the attempt as unpaid.
            OpenPayments::add(paymentId, *purchase);
            attempt->isKept = true;
            CoRoutineHub::GetInstance()->startTask(offerWayOut(attempt, lobby, purchase));
        });
}

void VelnorAndroidIAP::UpdatePurchaseResultData(const Text& paymentId, const Shared<IAP_Param>& purchase) {
    const auto end = [purchase](bool isPaid, const Text& reply) { purchase->Callback_PurchaseCallBack(isPaid, reply); };
    // False tells the page only that nothing has come yet. The payment stays open, and deliver
    // asks for it again.
    const auto later = [end] {
        end(false, "");
        OpenPayments::deliver();
    };
    // A lost answer gets a message of its own, and later runs when that is closed. For other codes
    // false leaves the failure to failedCaption and to the last handler, which is later too.
    const auto promise = [later](int errorCode) {
        if (!OpenPayments::isLost(errorCode)) return false;
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_cashier_comesLater"), later);
        return true;
    };
    ServerRequest::run(
        LobbyMode::instance.get(), {.failedCaption = "2_cashier_notYet", .takesOver = promise, .fetchesNothing = true},
        [&](auto reply) { ServerAPI::Velnor_GetPurchaseResult(paymentId, reply); },
        [=](const ServerReply& reply) {
            // A delivery in the background may have been faster, and shows them already.
            const bool isNew = purchase->draw != nullptr || OpenPayments::remove(paymentId);
            end(isNew, isNew ? reply.json : "");
        },
        later);
}

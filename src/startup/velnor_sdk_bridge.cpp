/*
 * Connects the game to PlatformSdk through one component that survives scene changes. Signing in
 * is a coroutine that waits for a user ID, repeats the handshake until it yields a token and then
 * loads the first scene. A payment starts in StartPayment, gets its ID in PaymentCreatedCallback
 * and ends in finishPayment, whether the platform or the browser reports the result. isWaiting
 * ties the coroutine to its callbacks, while the payments counter and paymentData tell current
 * answers from outdated ones.
 */
#include "startup/velnor_sdk_bridge.h"

#include "core/caption.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/device/support_desk.h"
#include "engine/device/system_browser.h"
#include "engine/scene/scene.h"
#include "engine/text/number.h"
#include "engine/web/resends.h"
#include "shop/cashier/open_payments.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(VelnorSDK_Bridge)

Ref<VelnorSDK_Bridge> VelnorSDK_Bridge::_instance;

Ref<VelnorSDK_Bridge> VelnorSDK_Bridge::Instance() {
    if (_instance) return _instance;
    // One found in the scene is returned without being stored; _instance is set in onCreated.
    if (const auto found = Scene::find<VelnorSDK_Bridge>()) return found;
    return &Object::make("VelnorSDK_Bridge").add<VelnorSDK_Bridge>();
}

void VelnorSDK_Bridge::onCreated() {
    // A second bridge removes itself before InitSDK, so it neither initializes the platform again
    // nor takes over as _instance.
    if (_instance) return object().destroy();
    _instance = this;
    object().surviveScenes();
    InitSDK();
}

void VelnorSDK_Bridge::InitSDK() {
    // Hooked up before initialize, so that a result reported during it already has a receiver.
    PlatformSdk::onPaymentResult = Callback_PaymentResultFromBrowser;
    PlatformSdk::initialize(this);
    InitSupportDesk();
}

void VelnorSDK_Bridge::InitSupportDesk() {
    help = SupportDesk::instance();
    help->install(std::string(ProjectConfig::SUPPORT_PLATFORM_ID), std::string(ProjectConfig::SUPPORT_DOMAIN));
}

void VelnorSDK_Bridge::ShowSupportFAQs() { help->showFaqs(); }
void VelnorSDK_Bridge::Logout() { PlatformSdk::signOut(); }
void VelnorSDK_Bridge::GoToTitleScene() { Scene::load("0_Initial"); }

// --- Sign-in

Routine VelnorSDK_Bridge::SetUserInfo() {
    co_await Wait::until([] { return PlatformSdk::userId() != 0; });
    UserUUID = toText(PlatformSdk::userId());
    AccessToken = PlatformSdk::gameToken();
    AccessTokenSecret = "";
    // Each round ends in one of three ways: a token leaves the loop, a remaining resend pauses and
    // tries again, and otherwise the player is asked to confirm before the next attempt.
    for (Resends resends;;) {
        GetShakeToken();
        co_await Wait::whilst([this] { return isWaiting; });
        if (!shakeToken.empty()) break;
        if (resends.again()) {
            co_await Wait::realSeconds(resends.pause());
            continue;
        }
        // The flag now stands for the player's answer. It must be set before the wait below, which
        // would otherwise pass at once.
        isWaiting = true;
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("0_title_Error_Failed"),
                       On(this, [this] { isWaiting = false; }));
        co_await Wait::whilst([this] { return isWaiting; });
        // A fresh counter gives the next round its automatic resends back.
        resends = {};
    }
    GoToTitleScene();
}

void VelnorSDK_Bridge::GetShakeToken() {
    // Set before the call: if the answer came during it, setting the flag afterwards would undo
    // the callback's reset and leave SetUserInfo waiting.
    isWaiting = true;
    PlatformSdk::gameHandshake(On(this, [this](const PlatformSdk::Reply& reply) { GameHandshakeCallback(reply); }));
}

void VelnorSDK_Bridge::GameHandshakeCallback(const PlatformSdk::Reply& rawResult) {
    isWaiting = false;
    // Emptied first, so that a failed handshake leaves no earlier token behind; SetUserInfo
    // recognizes success by the text alone.
    shakeToken = "";
    if (rawResult.code != 200) {
        logWarning("[Velnor] GameHandshake failed. Response code: " + toText(rawResult.code));
        return;
    }
    shakeToken = PlatformSdk::readHandshake(rawResult.body).text;
    logInfo("[Velnor] GameHandshake success");
}

// --- Payments

PlatformSdk::Callback VelnorSDK_Bridge::ofThisPayment(void (VelnorSDK_Bridge::*handler)(const PlatformSdk::Reply&)) {
    // Remembers the counter at the time of the call. If a payment starts as number 1, its handlers
    // hold 1; finishing raises the counter to 2, and a late answer holding 1 is dropped.
    return On(this, [this, handler, payment = payments](const PlatformSdk::Reply& reply) {
        if (payment == payments) (this->*handler)(reply);
    });
}

void VelnorSDK_Bridge::StartPayment(std::string_view itemId, std::string_view itemName, int unitPrice,
                                    std::string_view imageUrl, std::string_view description,
                                    PaymentCallback onPaymentComplated, Callback<Text> onCreated) {
    // Counted before ofThisPayment captures the number. Clearing paymentData also keeps a browser
    // report about the previous payment from matching while the new one has no ID yet.
    payments++;
    paymentData = {};
    _onPaymentComplated = std::move(onPaymentComplated);
    onPaymentCreated = std::move(onCreated);
    try {
        PlatformSdk::createPayment(
            {std::string(itemId), std::string(itemName), unitPrice, std::string(imageUrl), std::string(description)},
            ofThisPayment(&VelnorSDK_Bridge::PaymentCreatedCallback));
    } catch (const GameError& e) {
        finishPayment(-1, "Create payment error: " + std::string(e.what()));
    }
}

void VelnorSDK_Bridge::PaymentCreatedCallback(const PlatformSdk::Reply& rawResult) {
    // Any code from 200 to 299 counts as created: 201 goes on, 302 ends the payment.
    if (rawResult.code < 200 || rawResult.code > 299) return finishPayment(-1, "Create payment failed.");
    try {
        paymentData = PlatformSdk::readPayment(rawResult.body);
        onPaymentCreated(paymentData.paymentId);
        // The two steps are answered on different paths: "put" through PaymentResultCallback,
        // "flyout" through the browser's report to Callback_PaymentResultFromBrowser.
        if (paymentData.nextStep == "put")
            PlatformSdk::putPayment(paymentData.paymentId, ofThisPayment(&VelnorSDK_Bridge::PaymentResultCallback));
        else if (paymentData.nextStep == "flyout" && !SystemBrowser::open(paymentData.transactionUrl))
            finishPayment(-1, "Create payment failed.");  // without its page, nothing would ever answer
    } catch (const GameError& e) {
        finishPayment(-1, "Create payment error: " + std::string(e.what()));
    }
}

void VelnorSDK_Bridge::PaymentResultCallback(const PlatformSdk::Reply& rawResult) {
    if (rawResult.code == 200)
        finishPayment(0, nullptr);
    else
        finishPayment(-1, "Payment failed.");
}

void VelnorSDK_Bridge::Callback_PaymentResultFromBrowser(const Text& paymentId, const Text& statusFromBrowser) {
    // The empty ID needs its own test, since paymentData has an empty one too when no payment is
    // open. A repeated report also lands here, because finishPayment has cleared the ID by then.
    if (!_instance || paymentId.empty() || paymentId != _instance->paymentData.paymentId) {
        logInfo("[VelnorBridge] Received payment event with status " + statusFromBrowser + " for paymentId " +
                paymentId +
                " which is not the latest payment id tracked by the app. Ignoring or log for offline processing.");
        // A purchase that is not the current one has no callback to call any more, so it is handed
        // to OpenPayments for delivery.
        if (statusFromBrowser == "purchase") OpenPayments::paid(paymentId), OpenPayments::deliver();
        return;
    }
    const std::string event = "[VelnorBridge] Received ";
    if (statusFromBrowser == "purchase") {
        logInfo(event + "Payment Successful completion event from browser for payment ID " + paymentId);
        _instance->finishPayment(0, nullptr);
    } else if (statusFromBrowser == "errorFromGPHS") {
        logError(event + "errorFromGPHS event from browser for payment ID " + paymentId);
        _instance->finishPayment(-1, "Payment error from GPHS.");
    } else if (statusFromBrowser == "cancel") {
        logWarning(event + "Payment cancellation event from browser for payment ID " + paymentId);
        // Passes the shared constant, by which the callback can tell a cancellation from the other
        // failures, as they all carry -1.
        _instance->finishPayment(-1, kCancelled);
    } else {
        logError(event + "a generic error event from browser for payment ID " + paymentId +
                 ". Details: " + statusFromBrowser);
        _instance->finishPayment(-1, "Payment error: " + statusFromBrowser);
    }
}

// Once for each payment; the callback may start the next one.
void VelnorSDK_Bridge::finishPayment(int code, const Text& message) {
    // Counting up shuts out handlers that are still pending. The ID is taken and paymentData
    // emptied before the callback runs; clearing afterwards would wipe the data of a payment
    // started inside it.
    payments++;
    const Text paymentId = std::exchange(paymentData, {}).paymentId;
    _onPaymentComplated(code, message, paymentId);
}

#pragma once
#include <string_view>

#include "engine/device/platform_sdk.h"
#include "engine/scene/component.h"

class SupportDesk;

// The game's one line to the publishing platform: signs the player in, takes payments, opens the support pages. It
// lives as long as the program.
class VelnorSDK_Bridge : public Component {
    COMPONENT(VelnorSDK_Bridge, Component)

public:
    static Ref<VelnorSDK_Bridge> Instance();  // makes one when there is none

    // Of the signed-in player; never for the log.
    Text UserUUID;
    Text AccessToken;
    Text AccessTokenSecret;
    Text shakeToken;  // empty until the handshake has succeeded

    void InitUserInfo() { startTask(SetUserInfo()); }
    // Waits for the player's sign-in and the platform's handshake, then goes on to the next scene.
    Routine SetUserInfo();
    void GetShakeToken();
    void GoToTitleScene();
    void Logout();
    void ShowSupportFAQs();

    // The callback gets 0 or -1, what went wrong, and the payment's id. A new payment makes the bridge forget the last.
    // onCreated hears the id before anything can be paid.
    using PaymentCallback = Callback<int, Text, Text>;
    void StartPayment(std::string_view itemId, std::string_view itemName, int unitPrice, std::string_view imageUrl,
                      std::string_view description, PaymentCallback onPaymentComplated,
                      Callback<Text> onCreated = nullptr);
    static constexpr std::string_view kCancelled = "Payment cancelled.";  // by the player; all else may have been paid
    // What the page in the browser reports, for whatever payment.
    static void Callback_PaymentResultFromBrowser(const Text& paymentId, const Text& statusFromBrowser);

protected:
    void onCreated() override;

private:
    void InitSDK();
    void InitSupportDesk();
    void GameHandshakeCallback(const PlatformSdk::Reply& rawResult);
    void PaymentCreatedCallback(const PlatformSdk::Reply& rawResult);
    void PaymentResultCallback(const PlatformSdk::Reply& rawResult);
    void finishPayment(int code, const Text& message);
    // Drops the answer when that payment is over or another has begun.
    PlatformSdk::Callback ofThisPayment(void (VelnorSDK_Bridge::*handler)(const PlatformSdk::Reply&));

    SupportDesk* help = nullptr;
    bool isWaiting = false;  // for the platform's answer, or the player's
    PlatformSdk::Payment paymentData;
    PaymentCallback _onPaymentComplated;
    Callback<Text> onPaymentCreated;
    int payments = 0;  // counts starts and ends

    static Ref<VelnorSDK_Bridge> _instance;
};

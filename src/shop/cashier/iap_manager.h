#pragma once
#include "net/server_callbacks.h"
#include "shop/cashier_data.h"

// One purchase. Whoever wants to sell something makes it, and hands it to LobbyMode::instance->iapManager.
struct IAP_Param {
    // what: "12" for the product 12, "GACHA_12" for a draw that it pays.
    IAP_Param(Shared<CashierData::Product> product, const Text& what);

    Shared<CashierData::Product> product;
    Text verify;  // by which the server knows this purchase again
    // Of a paid draw, what "Gacha" is to be sent with. It stays on the device until the draw has come.
    ServerCallbacks::Parameters draw = nullptr;
    // Whether it was paid, and the server's reply. If not, the player has read why already.
    Callback<bool, Text> Callback_PurchaseCallBack;
};

class IIapPurchaseStrategy {
public:
    virtual ~IIapPurchaseStrategy() = default;
    virtual void Purchase(const Shared<IAP_Param>& purchase) = 0;
};

// The lobby's way to sell things, for real money or items.
//
//   const auto purchase = New<IAP_Param>(product, "GACHA_" + toText(banner->cashierID));
//   param.set("verify", purchase->verify);
//   purchase->draw = param;
//   purchase->Callback_PurchaseCallBack = On(this, [this](bool isPaid, const Text&) { isPaid ? Draw() : Unlock(); });
//   LobbyMode::instance->iapManager->Purchase(purchase);
//
// and what was paid is drawn by
//
//   ServerRequest::run(this, manner, [this](auto reply) { OpenPayments::Draw(param, reply); }, ...);
class IAPManager {
public:
    explicit IAPManager(Shared<IIapPurchaseStrategy> strategy) : iapPurchaseStrategy(std::move(strategy)) {}
    void Purchase(const Shared<IAP_Param>& purchase) { iapPurchaseStrategy->Purchase(purchase); }

private:
    const Shared<IIapPurchaseStrategy> iapPurchaseStrategy;
};

// Where there is no platform to pay on.
class EditorIAP : public IIapPurchaseStrategy {
public:
    void Purchase(const Shared<IAP_Param>& purchase) override;
};

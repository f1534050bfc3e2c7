#pragma once
#include "shop/cashier/iap_manager.h"

// Takes real money through the publishing platform, and items through the game server.
class VelnorAndroidIAP : public IIapPurchaseStrategy {
public:
    void Purchase(const Shared<IAP_Param>& purchase) override;

private:
    static void payWithItems(const Shared<IAP_Param>& purchase);
    static void payWithMoney(const Shared<IAP_Param>& purchase);
    static void UpdatePurchaseResultData(const Text& paymentId, const Shared<IAP_Param>& purchase);
};

#pragma once
#include "shop/cashier_data.h"

// Sells a product: asks the server whether it may be bought, then the player, takes the price and shows what came.
// Pages that show products hear of it by ClientData::whenChanged.
class ProductPurchase {
public:
    static void Purchase(const Shared<CashierData::Product>& product);
    static std::string priceOf(const CashierData::Product& product);

private:
    static void PurchaseCB(bool isPaid, const Text& reply);
};

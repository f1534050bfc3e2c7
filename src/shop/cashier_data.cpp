/*
 * Finds products and their prices, and decides from limits, times and held passes what can be
 * bought and what is shown. Products reach back to the one CashierData for prices in money and to
 * ClientData for the player's passes. CanBuy and isOnOffer do not ask each other, so a product on
 * show need not be for sale to this player.
 */
#include "shop/cashier_data.h"

#include "core/caption.h"
#include "core/language_loader.h"
#include "core/project_config.h"
#include "core/time_period.h"
#include "engine/base/instance.h"
#include "masterdata/qualification_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"

DEFINE_RECORD(VelnorPayment)
DEFINE_RECORD(CashierData::Product)
DEFINE_RECORD(CashierData::Price)

CashierData* CashierData::GetInstance() { return instanceOf<CashierData>(); }

float CashierData::Price::GetPrice() const { return price.get(ProjectConfig::SYMBOL, -1); }

Shared<CashierData::Product> CashierData::GetProduct(int id) const {
    return productList.find([id](const Shared<Product>& product) { return product->id == id; });
}

Shared<CashierData::Price> CashierData::GetPriceByProductID(std::string_view productID) const {
    return cashPriceList.find([&](const Shared<Price>& price) { return price->productID == productID; });
}

// --- A product

std::string CashierData::Product::GetName() const { return LanguageLoader::GetInstance()->GetCaption(name); }
std::string CashierData::Product::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }

std::string CashierData::Product::GetCurreny() const {
    // A productID outweighs an item price. An item without master data falls back to the caption
    // for money.
    const auto item = productID.empty() && price ? ItemData::GetInstance()->GetDataInfo(price->id) : nullptr;
    return item ? item->GetName() : Caption::Get("2_cashier_currency@");
}

float CashierData::Product::GetPrice() const {
    // The same test as in GetCurreny, so that amount and currency belong together.
    if (productID.empty() && price) return float(price->amount);
    const auto money = GetInstance()->GetPriceByProductID(productID);
    return money ? money->GetPrice() : -2;
}

int CashierData::Product::ProductsHasQualify() const {
    const auto pass = products.find([](const auto& content) {
        return SerialDataInfo::GetDataInfoByID(content->id).template as<QualificationData::Information>() != nullptr;
    });
    return pass ? pass->id : -1;
}

Shared<Qualify> CashierData::Product::heldPass() const {
    const int id = ProductsHasQualify();
    return ClientData::instance->myQualifies.find(
        [id](const auto& pass) { return pass->id == id && pass->HasQualify(); });
}

bool CashierData::Product::isUsedUp() const {
    // A daily limit, where there is one, decides alone. Otherwise the total counts: a limit of 3
    // is used up at 3 purchases, -1 never, and 0 from the start, since 0 >= 0.
    return HasDailyLimit(true) ? !CanUse() : limit != -1 && billingTimes >= limit;
}

bool CashierData::Product::CanBuy() const {
    // A pass that is still held keeps its product from being bought again until HasQualify turns
    // false.
    return !isUsedUp() && time()->IsArrivedTime(ServerClock::serverTime()) && !heldPass();
}

bool CashierData::Product::isOnOffer() const {
    // Only DEFAULT looks at the time. FORCE_ENABLE shows the product at any time, and every other
    // rule hides it.
    if (displayRule == DisplayRule::DEFAULT) return time()->IsInTime(ServerClock::serverTime());
    return displayRule == DisplayRule::FORCE_ENABLE;
}

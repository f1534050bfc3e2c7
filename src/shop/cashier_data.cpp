#include "shop/cashier_data.h"

#include "core/project_config.h"
#include "engine/base/instance.h"

DEFINE_RECORD(VelnorPayment)
DEFINE_RECORD(CashierData::Product)
DEFINE_RECORD(CashierData::Price)

CashierData* CashierData::GetInstance() { return instanceOf<CashierData>(); }

float CashierData::Price::GetPrice() const { return price.get(ProjectConfig::SYMBOL, -1); }

Shared<CashierData::Price> CashierData::GetPriceByProductID(std::string_view productID) const {
    return cashPriceList.find([&](const Shared<Price>& price) { return price->productID == productID; });
}

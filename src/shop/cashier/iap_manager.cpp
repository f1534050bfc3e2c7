#include "shop/cashier/iap_manager.h"

#include <algorithm>

#include "core/caption.h"
#include "engine/text/format.h"
#include "ui/dialogs/ui_pop_up.h"

// In whole seconds; no two purchases have the same.
static int64_t nextTimestamp() {
    static int64_t last = 0;
    return last = std::max(DateTime::now().unixMilliseconds() / 1000 * 1000, last + 1000);
}

IAP_Param::IAP_Param(Shared<CashierData::Product> product, const Text& what)
    : product(std::move(product)), verify(format("{0}_{1}", what, nextTimestamp())) {}

void EditorIAP::Purchase(const Shared<IAP_Param>& purchase) {
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_cashier_invalid_platform"),
                   [purchase] { purchase->Callback_PurchaseCallBack(false, ""); });
}

#include "shop/cashier/iap_manager.h"

#include <algorithm>

#include "core/caption.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "ui/dialogs/ui_pop_up.h"

// The second, and in place of its milliseconds a random number: a clock that was set back repeats its seconds, and the
// server takes the same text for the same purchase.
static int64_t nextTimestamp() {
    static int64_t last = 0;
    const int64_t now = DateTime::now().unixMilliseconds() / 1000;
    last = std::max(now, last + 1);
    return last * 1000 + Random::range(0, 1000);
}

IAP_Param::IAP_Param(Shared<CashierData::Product> product, const Text& what)
    : product(std::move(product)), verify(format("{0}_{1}", what, nextTimestamp())) {}

void EditorIAP::Purchase(const Shared<IAP_Param>& purchase) {
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_cashier_invalid_platform"),
                   [purchase] { purchase->Callback_PurchaseCallBack(false, ""); });
}

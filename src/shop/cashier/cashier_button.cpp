/*
 * Puts a product's card on other pages by its id, and draws it again on enabling and when client
 * data changes.
 */
#include "shop/cashier/cashier_button.h"

#include "net/client_data.h"
#include "shop/cashier/cashier_panel.h"

DEFINE_COMPONENT(CashierButton)
DEFINE_COMPONENT(CashierButton_list)

void CashierButton::onCreated() {
    ClientData::whenChanged(*this, [this] { InitializeButton(); });
}

void CashierButton::InitializeButton() {
    const auto product = CashierData::GetInstance()->GetProduct(cashierID);
    if (product) ui->Setup(product, true);
    // An id without a product hides the card, whatever autoSetActiveState says.
    ui->object().active(product && (!autoSetActiveState || product->CanBuy()));
}

void CashierButton_list::OpenCashierList() { CashierPanelForSpecify::OpenSpecifyCashier(cashierIDs); }

#pragma once
#include "shop/cashier/cashier_card.h"

// A product's card on other pages, such as banners.
class CashierButton : public Component {
    COMPONENT(CashierButton, Component)
public:
    SLOT(CashierCard, ui);
    FIELD(int, cashierID) = -1;
    FIELD(bool, autoSetActiveState) = false;  // hidden while it cannot be bought

    void InitializeButton();

protected:
    void onCreated() override;
    void onEnabled() override { InitializeButton(); }
};

// Leads to some of the products.
class CashierButton_list : public Component {
    COMPONENT(CashierButton_list, Component)
public:
    FIELD(List<int>, cashierIDs) = kEmpty;
    OPERATION(OpenCashierList)

    void OpenCashierList();
};

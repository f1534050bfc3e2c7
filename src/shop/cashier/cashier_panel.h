#pragma once
#include "lobby/command_manager.h"
#include "shop/cashier/cashier_card.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/ui_view_flow.h"

// The cashier: what costs real money, and some more, by category.
class CashierPanel : public UIViewFlow, public CommandTarget {
    COMPONENT(CashierPanel, UIViewFlow)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(UITab, uiTab);

    int previewCashierID = -1;  // the product that the player comes for
    void Preset(const CommandData& command) override { previewCashierID = command.param1; }
    void Close() override;
    void ShowGems();  // the tab with the ways to more of them

    // The page with a product's contents.
    static void ShowCashierDetail(const Shared<CashierData::Product>& product);

protected:
    using Products = List<Shared<CashierData::Product>>;
    void onCreated() override;
    void onEnabled() override;

    virtual Products products() const;  // to be shown now
    void ShowList(bool fromStart);

private:
    Products onOffer() const;
    void setupTabs();
    void showDot(const Object& tab, const Text& category) const;
    Task filling;
};

// Some of its products, where they are needed.
class CashierPanelForSpecify : public CashierPanel {
    COMPONENT(CashierPanelForSpecify, CashierPanel)
public:
    static void OpenSpecifyCashier(const List<int>& ids);

protected:
    Products products() const override;

private:
    List<int> cashierIDs = kEmpty;
};

// A single product.
class CashierCardPage : public UIViewFlow, public CommandTarget {
    COMPONENT(CashierCardPage, UIViewFlow)
public:
    SLOT(CashierCard, card);
    static void DirectlyOpenCashierCard(int cashierID);
    void Preset(const CommandData& command) override { cashierID = command.param1; }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    int cashierID = -1;
};

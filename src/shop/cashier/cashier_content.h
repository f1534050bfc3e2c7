#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "shop/cashier_data.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"

// What a product gives, on a page of its own or within its card. The rows are tiles or amounts.
class CashierContent : public Component {
    COMPONENT(CashierContent, Component)
public:
    SLOT(UILabel, prod_name);
    SLOT(UISprite, prod_icon);
    SLOT(UISprite, ground);  // behind the icon
    SLOT(UILabel, prod_limit);
    SLOT(BaseScrollView, scrollView);
    SLOT(BaseUITable, table);
    FIELD(bool, replaceNewLine) = false;  // the name stays in one line
    SLOT(Object, banner);                 // holds the product's own picture, in place of the icon

    void Setup(const Shared<CashierData::Product>& product);

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void showBanner(const CashierData::Product& product);
    void showContents();
    static void showContent(int index, const Shared<ProductContent>& content, const Object& row);
    Shared<CashierData::Product> product;
    Ref<Object> banner_tmp;
};

#pragma once
#include "shop/ui_goods.h"

// Sells some goods of a shop on another page.
class UIGoodsButton : public Component {
    COMPONENT(UIGoodsButton, Component)
public:
    SLOT(UIGoods, ui);
    FIELD(int, shopID) = -1;
    FIELD(int, goodsID) = -1;
    FIELD(bool, autoSetActiveState) = false;  // sold out, they are hidden

    void InitializeButton();  // with what the server has told last

protected:
    void onCreated() override;
    void onEnabled() override { InitializeButton(); }

private:
    void ClickGoodsCB();
    void fetch();
};

/*
 * Declares the row for one shop, which keeps the shop and the click callback it was given. Setup
 * comes first: until then SelectShop does nothing and UpdateStatus shows the row as not selected.
 */
#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "ui/counters/ui_reciprocal.h"
#include "ui/lists/base_scroll_view_object.h"

struct ShopInfo;

// A shop among those of a tab.
class UIShop : public BaseScrollViewObject {
    COMPONENT(UIShop, BaseScrollViewObject)
public:
    SLOT(UILabel, nameLabel);
    SLOT(UILabel, timeLabel);
    SLOT(UIReciprocal, timeHint);  // until there are new goods
    SLOT(Object, selected);
    SLOT(Object, unselect);
    SLOT(UISprite, icon);  // its currency
    SLOT(UITexture, bg);
    OPERATION(SelectShop)

    Shared<ShopInfo> shop;
    void Setup(const Shared<ShopInfo>& shop, int selectShopID, Callback<int> clkCB);
    void UpdateStatus(int selectShopID);
    void SelectShop();

private:
    Callback<int> clkCB;
};

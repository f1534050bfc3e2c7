#pragma once
#include "ui/controls/ui_button.h"
#include "ui/tiles/ui_stuff.h"
#include "ui/tiles/ui_template_card.h"

struct GoodsInfo;

// Goods of a shop with their price, and why they cannot be bought.
class UIGoods : public BaseScrollViewObject {
    COMPONENT(UIGoods, BaseScrollViewObject)
public:
    SLOT(UIStuff, priceStuff);
    SLOT(Object, limitGO);
    SLOT(UILabel, limitLabel);
    SLOT(UILabel, restLimit);
    SLOT(UITemplateCard, goodsStuff);
    SLOT(Object, multiGoodsHint);
    SLOT(UILabel, restTime);
    SLOT(Object, cannotBuy);
    SLOT(UILabel, cannotBuyHint);
    SLOT(Object, vipHint);
    OPERATION(SelectGoods)

    bool isEquipReachMax = false;  // the storage is full; set before UpdateStatus
    Shared<GoodsInfo> goods;

    void Setup(const Shared<GoodsInfo>& goods, Callback<int> clkCB);
    void UpdateStatus();
    void SelectGoods();
    static bool isSoldOut(const GoodsInfo& goods);
    // The caption that tells why nobody can buy them now; empty when they are on sale.
    static Text WhyNot(const GoodsInfo& goods);

protected:
    void onMotion() override;

private:
    void showLimits();
    Text reason() const;
    Callback<int> clkCB;
    float timer = 0;
};

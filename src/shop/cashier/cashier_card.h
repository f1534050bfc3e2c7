#pragma once
#include "lobby/point_hint_object.h"
#include "shop/cashier/cashier_content.h"

// A product with its price, in the cashier or by itself.
class CashierCard : public BaseScrollViewObject {
    COMPONENT(CashierCard, BaseScrollViewObject)
public:
    SLOT(UILabel, prod_info);
    SLOT(UILabel, prod_limit);
    SLOT(UILabel, prod_price);
    SLOT(UILabel, prod_time);
    SLOT(Object, timeHint);
    SLOT(UILabel, prod_cannotPurchase);  // why, in place of the limit
    SLOT(Object, soldOut);
    SLOT(Object, bonusHint);  // some of the contents come on top
    SLOT(CashierContent, prod_detail);
    SLOT(PointHintObject, pointHint);
    SLOT(UISprite, back);
    SLOT(UISprite, plate);  // below the price
    OPERATION(Purchase)
    OPERATION(WatchDetail)

    // isWanted: the one card that the player came for stands out.
    void Setup(const Shared<CashierData::Product>& product, bool isWanted);
    void Purchase();
    void WatchDetail();

    // Sorts what can still be bought first.
    static Text uidOf(const CashierData::Product& product);
    static std::string limitOf(const CashierData::Product& product);

private:
    void showDot();
    Shared<CashierData::Product> product;
};

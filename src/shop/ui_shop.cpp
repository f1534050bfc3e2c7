/*
 * Draws one shop of a tab and reports a click with its shopID. Setup fills the row and ends with
 * UpdateStatus, which can also be called alone to move the selection mark without filling the row
 * again.
 */
#include "shop/ui_shop.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "lobby/banner_picture.h"
#include "masterdata/item_data.h"
#include "net/shop_info.h"

DEFINE_COMPONENT(UIShop)

void UIShop::Setup(const Shared<ShopInfo>& what, int selectShopID, Callback<int> click) {
    shop = what;
    clkCB = std::move(click);
    nameLabel->text(shop->GetName());
    timeLabel->object().active(!shop->dateEnd.empty());
    timeLabel->text(shop->time()->GetTC_Until("2_lobby_shop_shop_times"));
    timeHint->object().active(shop->showTimeHintType != EndTimeType::None);
    timeHint->Setup(shop->showTimeHintType);
    // A currency of 0 or less is not looked up, and the icon is then left as it was.
    const auto currency = shop->currency > 0 ? ItemData::GetInstance()->GetDataInfo(shop->currency) : nullptr;
    if (currency) currency->GetSprite(icon);
    if (bg) banner::showPicture(*shop->banner(), bg);
    UpdateStatus(selectShopID);
}

void UIShop::UpdateStatus(int selectShopID) {
    const bool isSelected = shop && shop->shopID == selectShopID;
    selected->active(isSelected);
    unselect->active(!isSelected);
}

void UIShop::SelectShop() {
    if (shop) clkCB(shop->shopID);
}

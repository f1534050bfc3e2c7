#pragma once
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "masterdata/item_data.h"
#include "ui/lists/base_scroll_view_object.h"

class UISortNFilterHint;
struct Item;

// An owned item with its amount. One that follows shows every change of the player's items by itself.
class UIItem : public BaseScrollViewObject {
    COMPONENT(UIItem, BaseScrollViewObject)
public:
    using ItemCallback = Callback<Ref<UIItem>>;
    SLOT(UILabel, sfoAbilityNameLabel);
    SLOT(UILabel, sfoAbilityValueLabel);
    SLOT(UILabel, ItemName);
    SLOT(UILabel, ItemAmount);
    SLOT(UILabel, ItemInfo);
    SLOT(UILabel, ItemParam2);
    SLOT(UISprite, ItemIcon);
    SLOT(UISprite, ItemIcon_small);
    SLOT(UISprite, ItemNotOwn);
    SLOT(UISprite, ItemSelected);
    SLOT(UISprite, borderIcon);
    SLOT(UISprite, ground);
    SLOT(UISprite, plaque);  // behind the name of a title
    SLOTS(UISprite, secondIcon);
    FIELD(bool, moniterNeedUpdate) = false;
    FIELD(int, itemID) = -1;
    FIELD(ItemData::Currency, isCurrency) = ItemData::Currency::NO;  // shows this one, whatever itemID says
    OPERATION(OnClk)
    OPERATION(OnLongPress)

    Ref<UISortNFilterHint> sfoHint;
    int index = -1;
    ItemCallback clkCB, pressCB;
    Shared<ItemData::Information> info;

    // False, here and below: there is nothing to show, or the list's filter leaves it out.
    bool PreSetup(const Shared<Item>& target, int index, ItemCallback clkCB);
    bool PreSetup(int itemID, ItemCallback clkCB);
    bool UpdateUI(Shared<Item> target = nullptr);
    void SetSelected(bool on);
    void OnClk() { clkCB(this); }
    void OnLongPress() { pressCB(this); }

protected:
    void onEnabled() override;
    void onMotion() override;

private:
    int shownID() const;
    void showSortValue(const Shared<Item>& target);
    bool Setup(const Shared<Item>& target);
    int64_t lastUpdate = 0;
};

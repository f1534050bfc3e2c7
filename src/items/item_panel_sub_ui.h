#pragma once
#include "core/ui_time_period.h"
#include "engine/toolkit/ui_texture.h"
#include "items/item_panel.h"
#include "ui/tiles/ui_template_card.h"

// The bag: the player's things, and the chosen one large beside them.
class ItemPanel_subUI : public ItemPanel {
    COMPONENT(ItemPanel_subUI, ItemPanel)
public:
    SLOT(Object, nonSelectedHint);
    SLOT(Object, charms);  // what things add by being owned; only where there are such
    SLOT(UITemplateCard, selectItem_ui);
    SLOT(UITimePeriod, timeHint);
    SLOT(Object, useBtn);   // for what can be used from here,
    SLOT(Object, findBtn);  // beside it,
    SLOT(Object, seekBtn);  // or the same in its place
    OPERATION(FindIt)
    OPERATION(UseIt)
    void FindIt();
    void UseIt();

protected:
    void EndShowListCB() override;
    void SetupItem(UITemplateCard& tile, const Shared<Item>& item) override;
    void ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& asset) override;

private:
    void choose(const Shared<Item>& item);
    Shared<Item> selectItem_data;
    int chosen_ = -1;  // its id, since rows are used again
};

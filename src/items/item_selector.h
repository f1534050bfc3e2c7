#pragma once
#include "items/item_panel.h"

class UIButton;

// Things of which the player picks one, for whoever opened the page.
//
//   if (const auto picker = ItemSelector::Open())
//       picker->InitializeSelector("ItemPanel", On(this, [this](const Shared<Item>& item) { Take(item); }));
class ItemSelector : public ItemPanel {
    COMPONENT(ItemSelector, ItemPanel)
public:
    SLOT(UILabel, hintLabel);
    SLOT(UIButton, removeBtn);
    OPERATION(RemoveItem)

    // None where it cannot be opened. It is hidden until it is told what to list, and whom to tell.
    static Ref<ItemSelector> Open();
    // selectCB gets none when the player wants nothing of it. Without pressCB, a long press tells where a thing is
    // found.
    void InitializeSelector(const Text& displayType, Callback<Shared<Item>> selectCB,
                            Callback<Shared<Item>> pressCB = nullptr, Callback<> closeCB = nullptr);
    void RemoveItem() { pick(nullptr); }

protected:
    void RefreshOtherUI() override;
    void SetupItem(UITemplateCard& tile, const Shared<Item>& item) override;
    void ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& asset) override;
    void pick(const Shared<Item>& item);

private:
    Callback<Shared<Item>> selectCB, pressCB;
};

/*
 * Turns the item list into a picker that answers through a callback. Open comes first, then
 * InitializeSelector stores the list type and callbacks and activates the page, which draws it. A
 * tap and RemoveItem both end in pick.
 */
#include "items/item_selector.h"

#include "core/caption.h"
#include "lobby/lobby_mode.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ItemSelector)

Ref<ItemSelector> ItemSelector::Open() {
    return LobbyMode::OpenUIByConfig<ItemSelector>("2_lobby_itemSelector", false, false);
}

void ItemSelector::InitializeSelector(const Text& type, Callback<Shared<Item>> select, Callback<Shared<Item>> press,
                                      Callback<> closed) {
    displayType = type;
    selectCB = std::move(select), pressCB = std::move(press), closeCB = std::move(closed);
    // Last, because enabling runs Initialize, which already reads displayType.
    object().active(true);
}

void ItemSelector::RefreshOtherUI() {
    // For "ItemPanel" the title key is "2_itemSelector_ItemPanel_h1".
    const Text key = "2_itemSelector_" + displayType;
    title->text(Caption::Get(key + "_h1"));
    hintLabel->text(Caption::Get(key + "_hint"));
    scrollView->SetEmptyHint(0, Caption::Get(key + "_empty"));
}

void ItemSelector::SetupItem(UITemplateCard& tile, const Shared<Item>& item) {
    tile.longPressCB = On(this, [this, item](auto, auto) { pressCB ? pressCB(item) : showGuide(item); });
}

void ItemSelector::ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>&) { pick(tile->thisItem); }

// The page closes first: whoever hears of it may open it again.
void ItemSelector::pick(const Shared<Item>& item) {
    // Close also empties displayType; after selectCB it would wipe the type set by a callback that
    // opens the page again.
    Close();
    selectCB(item);
}

/*
 * Adds a large view of one chosen thing to the item list. Each redraw and each tap ends in choose,
 * which updates the large tile, the buttons and the markers together. The id in chosen_ outlives a
 * redraw, while selectItem_data is replaced by the entry from the new list; FindIt and UseIt act
 * on the latter.
 */
#include "items/item_panel_sub_ui.h"

#include "net/client_data.h"
#include "net/item.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ItemPanel_subUI)

// What was chosen stays so while it is in the list.
void ItemPanel_subUI::EndShowListCB() {
    // Taken from everything owned, not from shownItems, so a filter does not hide the charms.
    const auto gains =
        ClientData::GetAbilityFromItemType(ClientData::instance->myItems, ItemData::UsageType::AbilityItem);
    charms->active(!gains.GetAbilityList().empty());
    const auto& items = shownItems.items();
    const auto before = std::ranges::find(items, chosen_, [](const auto& item) { return item->id; });
    if (before != items.end())
        choose(*before);
    else
        choose(items.empty() ? nullptr : items.front());
}

void ItemPanel_subUI::SetupItem(UITemplateCard& tile, const Shared<Item>& item) {
    // Marks tiles as they are filled, for instance when scrolled into view; choose marks those
    // already there.
    tile.SetSelector(item->id == chosen_, -1);
}

void ItemPanel_subUI::ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>&) { choose(tile->thisItem); }

void ItemPanel_subUI::choose(const Shared<Item>& item) {
    selectItem_data = item;
    // With nothing to show the old id is kept, so the same thing is chosen again once a filter
    // that hid everything is lifted.
    if (item) chosen_ = item->id;
    nonSelectedHint->active(!item);
    selectItem_ui->object().active(item != nullptr);
    const auto info = item ? ItemData::GetInstance()->GetDataInfo(item->id) : nullptr;
    const bool ends = info && !info->dateEnd.empty();
    timeHint->object().active(ends);
    const bool canUse = info && useOf(*info);
    for (const auto& button : {useBtn, findBtn}) button->active(canUse);
    seekBtn->active(item && !canUse);
    // What is above must also run without an item, since it hides the parts that belong to one.
    if (!item) return;
    selectItem_ui->Setup(0, item, On(this, [this](auto, auto) { FindIt(); }), "chosen");
    if (ends) timeHint->Setup(info->time());
    for (const auto& tile : scrollView->rows<UITemplateCard>())
        tile->SetSelector(tile->thisItem && tile->thisItem->id == chosen_, -1);
}

void ItemPanel_subUI::FindIt() {
    if (selectItem_data) showGuide(selectItem_data);
}

void ItemPanel_subUI::UseIt() {
    // Relies on choose, which shows useBtn only for a thing that has both info and a use.
    const auto info = ItemData::GetInstance()->GetDataInfo(selectItem_data->id);
    if (const auto use = useOf(*info)) use(info);
}

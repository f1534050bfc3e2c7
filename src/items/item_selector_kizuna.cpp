/*
 * Lists the items that raise a card's bond and shows what each is worth to it. charData, charInfo
 * and isFull have to be set before Initialize, as the filter, the points and the tiles read them.
 * Initialize gathers the gifts and hands them to the scroll view, which fills each tile through
 * setupRow; pointsOf supplies both the caption and the heart there.
 */
#include "items/item_selector_kizuna.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/toolkit/ui_group.h"
#include "masterdata/card_information.h"
#include "masterdata/config_constant.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "net/item.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ItemSelector_kizuna)

int ItemSelector_kizuna::favoriteChangePoint() {
    static const ConfigConstant<int> factor("favorite_add_from_kizuna", 2);
    return factor();
}

bool ItemSelector_kizuna::isMadeFor(const ItemData::Information& item) const {
    // An empty paramA1 marks a gift for everybody, so the rule is not asked and the gift does not
    // count as made for this card.
    return !item.paramA1.empty() && item.Kizuna_IsMatchRule(charData);
}

int ItemSelector_kizuna::pointsOf(const ItemData::Information& item) const {
    // An own multiplier replaces the favourite factor; the two are not combined. With param2 = 100
    // and param3 = 3 a matching gift gives 300. With param3 = 0 and a factor of 2 it gives 200, as
    // does a favourite from charInfo, and any other gift gives 100.
    if (isMadeFor(item) && item.param3 > 0) return item.param2 * item.param3;
    const bool isFavorite = isMadeFor(item) || (charInfo && charInfo->IsFavoriteItem(item.id));
    return item.param2 * (isFavorite ? favoriteChangePoint() : 1);
}

void ItemSelector_kizuna::Initialize(Callback<Shared<Item>> selectCB) {
    List<Shared<Item>> gifts = kEmpty;
    // Goes through the master data, so gifts the player has none of are listed too. Those with a
    // rule that this card does not match are left out.
    for (const auto& item : ItemData::GetInstance()->GetAllDataInfo())
        if (item->param1 == ItemParam_Consumable::ATTRIBUTE && item->param2 > 0 &&
            item->paramS1 == AttributeKey::Card::kizuna &&
            (item->paramA1.empty() || item->Kizuna_IsMatchRule(charData)))
            gifts.add(ClientData::instance->GetItem(item->id, item));
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // The list is filled by a task that can outlast this call, so selectCB is captured by value.
    CoRoutineHub::GetInstance()->startTask(scrollView->ShowList<UITemplateCard>(
        gifts, On(this, [this, selectCB](int i, const Shared<Item>& item, UITemplateCard& tile, bool& isShown) {
            isShown = item != nullptr;
            if (item) setupRow(i, item, tile, selectCB);
        })));
}

void ItemSelector_kizuna::setupRow(int index, const Shared<Item>& item, UITemplateCard& tile,
                                   const Callback<Shared<Item>>& selectCB) {
    // Where there is none left, a tap tells where to find more; so does a long press.
    tile.Setup(
        index, item,
        [selectCB, item](const auto& tile, auto) { item->amount > 0 ? selectCB(item) : tile->LongPressThis(); }, "");
    // isFull is read when the tile is filled; changing it later does not reach tiles already
    // drawn.
    tile.clickContainer->enable(!isFull);
    for (const Slot<UISprite>& part : {tile.ground, tile.stuffIcon, tile.borderIcon})
        if (part) part->object().getOrAdd<UIGroup>().isGrey(item->amount <= 0);
    const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
    tile.ItemParam2->text(Caption::Get(
        isMadeFor(*info) ? "2_itemSelector_ItemKizuna_favorite_sp_hint" : "2_itemSelector_ItemKizuna_favorite_hint",
        pointsOf(*info)));
    // Shown only for a real gain over param2: 200 against 100 shows it, but a matching gift with
    // param3 = 1 stays at 100 and does not.
    if (const Ref<Object> heart = tile.bonusIconHint) heart->active(pointsOf(*info) > info->param2);
}

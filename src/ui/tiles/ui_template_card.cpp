/*
 * Turns a card, item, reward or other asset into the contents of one tile. The overloads store the
 * callback, id and source and end in Setup(specifyUUID), which looks up info by id, then empties
 * the tile with ResetUI or draws it with RefreshUI and lets the filter decide whether it is seen.
 * A tile that nobody has set up does this last step itself when it is enabled.
 */
#include "ui/tiles/ui_template_card.h"

#include "masterdata/card_information.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

DEFINE_COMPONENT(UITemplateCard)

void UITemplateCard::Setup(int row, const Shared<Card>& card, ClickCB click, const Shared<UserInfo>& profile,
                           const Text& specifyUUID) {
    // Stored first, because the call below already draws the tile. The cast to Asset picks the
    // overload that does the work.
    mainProfile = profile;
    Setup(row, Shared<Asset>(card), std::move(click), specifyUUID);
}

bool UITemplateCard::Setup(int row, const Shared<Item>& item, ClickCB click, const Text& specifyUUID) {
    index = row;
    clickCB = std::move(click);
    thisAsset = nullptr, thisCard = nullptr, origin_card_info = nullptr;
    if (item) thisItem = item, id = item->id, amount = item->amount;
    return Setup(specifyUUID);
}

void UITemplateCard::Setup(int row, const Shared<Stuff>& stuff, ClickCB click, const Text& specifyUUID) {
    index = row;
    clickCB = std::move(click);
    // Items are not looked up even if they carry an assetID; they are shown by id and amount
    // alone.
    const bool isOwned =
        !stuff->assetID.empty() && SerialDataInfo::GetDataTypeByID(stuff->id) != SerialDataInfo::Type::ITEM;
    thisAsset = isOwned ? ClientData::instance->GetAsset(stuff->assetID) : nullptr;
    thisCard = thisAsset.as<Card>();
    id = stuff->id, amount = stuff->amount;
    origin_card_info = stuff->originID > 0 ? CardData::GetInstance()->GetDataInfo(stuff->originID) : nullptr;
    // Comes after the common drawing, and only when the id is known.
    if (Setup(specifyUUID)) RefreshUIByStuff(*stuff);
}

void UITemplateCard::Setup(int row, const Text& assetID, ClickCB click, const Text& specifyUUID) {
    Setup(row, ClientData::instance->GetAsset(assetID), std::move(click), specifyUUID);
}

void UITemplateCard::Setup(int row, const Shared<Asset>& asset, ClickCB click, const Text& specifyUUID) {
    index = row;
    clickCB = std::move(click);
    thisAsset = asset;
    thisCard = asset.as<Card>();  // a row that is used again must not keep the card before
    origin_card_info = nullptr;
    // Without an asset this is -1, which Setup below turns into an empty tile.
    id = asset ? asset->id : -1;
    if (asset) amount = 1;
    Setup(specifyUUID);
}

bool UITemplateCard::Setup(const Text& specifyUUID) {
    info = id == -1 ? nullptr : SerialDataInfo::GetDataInfoByID(id);
    // Set even if nothing is found, so onEnabled does not try again until ResetAllData. It also
    // comes before the object is made active below.
    isInitialComplete = true;
    reward = nullptr;
    if (!info) {
        ResetUI(specifyUUID);
        return false;
    }
    info_card = info.as<CardData::Information>();
    info_skin_card = thisCard && info_card ? thisCard->GetSkinInfo() : nullptr;
    // A card that is not owned or has no skin looks like its own data. For anything but a card
    // both stay null.
    if (!info_skin_card) info_skin_card = info_card;
    RefreshUI(specifyUUID);
    // A tile that the filter hides still counts as set up, so true is returned for it as well.
    object().active(passesFilter());
    if (clickContainer) {
        clickContainer->buttonID = toText(info->id);
        clickContainer->RegisterID();
    }
    return true;
}

// Without a hint, or for a type that has no filter of its own, the tile is shown.
bool UITemplateCard::passesFilter() const {
    if (!sfoHint) return true;
    const auto& [filters, all] = std::tie(sfoHint->filterList, sfoHint->isIntersection);
    if (info_card) return info_card->CanDisplay(filters, thisCard, all);
    if (const auto item = info.as<ItemData::Information>()) return item->CanDisplay(filters, thisItem, all);
    if (const auto gear = info.as<EquipmentData::Information>()) return gear->CanDisplay(filters, thisAsset, all);
    return true;
}

void UITemplateCard::onEnabled() {
    if (!isInitialComplete && !Setup("")) object().active(false);
}

// Leaves the tile as if never set up: if it is enabled before another Setup, it finds nothing
// under -1 and hides itself.
void UITemplateCard::ResetAllData() {
    index = id = -1;
    amount = 0;
    thisAsset = nullptr, thisCard = nullptr;
    info = nullptr, info_card = nullptr, info_skin_card = nullptr;
    clickCB = longPressCB = nullptr;
    refreshPanelCB = nullptr;
    isInitialComplete = false;
    if (stuffTweener) stuffTweener->enabled(false);
}

// --- What the owner of the list says

void UITemplateCard::SetSelector(bool isSelected, int selectOrder) {
    if (selectorUI) selectorUI->active(isSelected);
    orderPlate->active(selectOrder != -1);
    // The order counts from 0 and is shown from 1; -1 hides its plate.
    selectorOrder->text(selectOrder + 1);
}

void UITemplateCard::UpdateExtraHintUI(const List<bool>& status) {
    // Hints beyond the end of the list are switched off: one true for three hints gives on, off,
    // off.
    for (int i = 0; i < extraHint.count(); i++)
        if (extraHint[i]) extraHint[i]->active(i < status.count() && status[i]);
}

void UITemplateCard::ForceSetDetail(const Ref<UILabel>& nameLabel, const Ref<UILabel>& infoLabel) const {
    if (!info) return;
    if (nameLabel) nameLabel->text(info->GetName());
    if (infoLabel) infoLabel->text(info_card ? info_card->GetTitle() : info->GetInfo());
}

void UITemplateCard::OpenTweener() {
    if (stuffTweener) stuffTweener->restart();
}

void UITemplateCard::RefreshWidget() {
    for (const auto& w : widgets)
        if (w) w->requestLayout();
}

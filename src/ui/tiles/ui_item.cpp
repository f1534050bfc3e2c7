/*
 * Fills a tile for an item, or for a currency that is looked up as one. PreSetup stores what to
 * show and calls UpdateUI, which finds the data, applies the list's filter and leaves texts and
 * pictures to Setup. A false result means that there is nothing to show: onEnabled and onMotion
 * then hide the tile, while PreSetup hands the result to its caller.
 */
#include "ui/tiles/ui_item.h"

#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/frame/stamp.h"
#include "engine/text/format.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/tiles/rare_ground.h"

DEFINE_COMPONENT(UIItem)

bool UIItem::PreSetup(const Shared<Item>& target, int row, ItemCallback click) {
    if (!target) return false;
    clkCB = std::move(click), itemID = target->id, index = row;
    return UpdateUI(target);
}

bool UIItem::PreSetup(int id, ItemCallback click) {
    clkCB = std::move(click), itemID = id, index = 0;
    return UpdateUI();
}

// With a currency set, itemID is ignored: GOLD takes its own configured id, and each other
// currency that of the free gem.
int UIItem::shownID() const {
    if (isCurrency == ItemData::Currency::NO) return itemID;
    const bool isGold = isCurrency == ItemData::Currency::GOLD;
    return ConfigIntData::GetInstance()->GetConfig(isGold ? "itemIDForGold" : "itemIDForFreeGem");
}

bool UIItem::UpdateUI(Shared<Item> target) {
    // Taken before the data is read, so a change that comes afterwards counts as newer.
    lastUpdate = newStamp();
    const int id = shownID();
    if (id < 0) return logWarning("item ID didn't initial."), false;
    info = ItemData::GetInstance()->GetDataInfo(id);
    if (!info) return false;
    if (!target) target = ClientData::instance->GetItem(id);
    if (sfoHint && !info->CanDisplay(sfoHint->filterList, target, sfoHint->isIntersection)) return false;
    if (ItemNotOwn) ItemNotOwn->object().active(target->amount <= 0);
    SetSelected(false);
    showSortValue(target);
    return Setup(target);
}

void UIItem::showSortValue(const Shared<Item>& target) {
    // Stays -1 when there is no value to show. The call is made even without a sort hint, as it
    // also yields the id for sorting.
    double value = -1;
    const Text sortType = sfoHint ? sfoHint->sortType : Text("");
    SetupUID(info->GetSortUID(sortType, index, target, value));
    const bool isShown = sfoHint && value != -1;
    sfoAbilityNameLabel->text(isShown ? Caption::Get("2_lobby_sort_" + sortType) : Text(""));
    sfoAbilityValueLabel->text(isShown ? Text(toText(value)) : Text(""));
}

bool UIItem::Setup(const Shared<Item>& target) {
    ItemName->text(info->GetName());
    ItemInfo->text(info->GetInfo());
    const int amount =
        ItemData::IsGem(isCurrency) ? ClientData::instance->GetGemAmount(int(isCurrency)) : target->amount;
    ItemAmount->text(format("{0:#,0}", amount));
    // A missing picture is only logged; the tile still counts as filled and stays visible.
    if (ItemIcon && !info->GetSprite(ItemIcon)) logWarning("Set item icon failed (id: " + toText(info->id) + ")");
    if (ItemIcon_small && !info->GetSmallSprite(ItemIcon_small))
        logWarning("Set small item icon failed (id: " + toText(info->id) + ")");
    ItemParam2->text(info->param2 > 0 ? Text(toText(info->param2)) : Text(""));
    info->GetBorder(borderIcon, info->rare);
    showRareGround(ground, info->rare);
    plaque->color(rareColor(info->rare));
    for (const auto& icon : secondIcon) SerialDataInfo::GetSprite(icon, info->atlasName_sec, info->iconName_sec);
    return true;
}

void UIItem::SetSelected(bool on) {
    if (ItemSelected) ItemSelected->object().active(on);
}

void UIItem::onEnabled() {
    // Such a tile gets its id from PreSetup later; an update now would fail and hide it.
    const bool isToldLater = shownID() < 0;  // as the rows of a list
    if (!moniterNeedUpdate && !isToldLater && !UpdateUI()) object().active(false);
}

void UIItem::onMotion() {
    // UpdateUI renews the stamp, so a change already shown isn't handled again on the next call.
    if (moniterNeedUpdate && ClientData::instance->NeedUpdate("Item", lastUpdate) && !UpdateUI())
        object().active(false);
}

// What can be done with the piece, and whether the player has what it takes.
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "items/equipment/item_consumer_for_equip.h"
#include "items/equipment/ui_equipment_info.h"
#include "masterdata/refine_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"

using Attribute = AttributeKey::Equip;

// An empty place or a plain gear entry without a piece counts as the player's own, unless another
// player's data is on show. RefreshButtonUI needs this to offer equipping into an empty place.
bool UIEquipmentInfo::isMine() const {
    return !CharaProfile::isOtherPlayerData && (!thisAsset || ClientData::instance->myAssets.get(thisAsset->assetID));
}

// step is where the piece stands now for levels, limits and stars, so the price from limit 2 to 3
// is looked up under 2. For engravings it is the ordinal of the engraving itself.
List<Shared<Stuff>> UIEquipmentInfo::costs(int refineType, int step) const {
    return RefineData::GetInstance()->GetRefineRequire(
        *info, refineType, step, {attribute(Attribute::buildID), attribute(Attribute::buildID_suffix)});
}

// A copy of the piece itself is one particular thing, whatever the amount. Some steps are free.
bool UIEquipmentInfo::canPay(int refineType, int step) const {
    // No row means that the step does not exist, which differs from a row with an empty price:
    // that one is free and can be paid.
    if (!RefineData::GetInstance()->GetDataInfo(refineType, step)) return false;
    // Copied because removeIf changes the list. If the price is 500 of a currency and the piece
    // itself, the second entry is taken out and checked against copiesOf, and CanPay sees just the
    // currency.
    List<Shared<Stuff>> items = costs(refineType, step).copy();
    const int copies = items.removeIf([this](const Shared<Stuff>& cost) { return cost->id == info->id; });
    if (copies > 0 && ItemConsumerForEquip::copiesOf(*thisAsset).empty()) return false;
    return items.empty() || ClientData::instance->CanPay(items);
}

// Sets the can... flags that the click methods rely on, then the buttons and hints. It has to run
// after whatever changes thisAsset, owner or slot.
void UIEquipmentInfo::RefreshButtonUI() {
    const bool mine = isMine();
    // Null without a piece or when it is not the player's own. Each upgrade flag tests gear first,
    // so all of them are then false and the hints below never reach through a null row.
    const EquipmentData::Row gear = thisAsset && mine ? record() : nullptr;
    const int enhance = attribute(Attribute::enhance), bonus = attribute(Attribute::enhanceBonus);
    canEquip = mine && owner.equipmentType != -1 && ClientData::instance->HasOtherEquip(owner.equipmentType);
    canRefine = gear && enhance < enhanceMax() && gear->refineType_enhance > 0;
    canRefineBonus = gear && bonus < gear->max_enhanceBonus && gear->refineType_enhanceBonus > 0;
    canLimitBreak = gear && thisAsset->limit < gear->limit && gear->refineType_limit > 0;
    canRareUp = gear && thisAsset->rare < gear->rareMax() && gear->refineType_rare > 0;

    BtnObjs->active(mine);
    refineBtn->enable(canRefine);
    refineLabel->text(Caption::Get(gear && !canRefine ? "2_lobby_character_atEnd" : "2_lobby_character_equipEnhance"));
    refineBonusBtn->enable(canRefineBonus);
    limitBreakBtn->enable(canLimitBreak);
    rareUpBtn->enable(canRareUp);
    hint_canEquip->active(!thisAsset && canEquip);
    // Tells that some upgrade is left, whatever it costs; the hints after it also require that the
    // player can pay.
    hint_canUpgrade->active(canLimitBreak || canRefine || canRefineBonus || canRareUp);
    hint_refine->active(canRefine && canPay(gear->refineType_enhance, enhance));
    hint_refineBonus->active(canRefineBonus && canPay(gear->refineType_enhanceBonus, bonus));
    hint_limitBreak->active(canLimitBreak && canPay(gear->refineType_limit, thisAsset->limit));
    hint_rareUp->active(canRareUp && canPay(gear->refineType_rare, thisAsset->rare));

    // A gear type that lacks the upgrade hides the button, while one that has reached its limit
    // keeps it visible but disabled: at limit 5 of 5 it can be seen and not pressed.
    refineBonusBtn->object().active(gear && gear->refineType_enhanceBonus > 0);
    limitBreakBtn->object().active(gear && gear->refineType_limit > 0);
    unbindBtn->object().active(gear && slot != -1 && wearer());
    changeEquipBtn->object().active(mine && owner.changeCB && (!thisAsset || wearer()));
    refreshBuildBtn->object().active(gear && gear->CanRefreshBuild());
    showCustomizeButtons(gear);
    if (!gear) return;
    // For 2 of 5 the note shows both numbers; from 5 of 5 on it shows the caption for the end.
    const auto outOf = [](int now, int most) {
        return now < most ? Caption::Get("2_lobby_choose_anyone", now, most) : Caption::Get("2_lobby_character_atEnd");
    };
    bonusNote->text(outOf(bonus, gear->max_enhanceBonus));
    limitNote->text(outOf(thisAsset->limit, gear->limit));
    rareNote->text(outOf(thisAsset->rare, gear->rareMax()));
}

void UIEquipmentInfo::showCustomizeButtons(const EquipmentData::Row& gear) {
    const bool isPossible = gear && gear->CanCustomize();
    for (const auto& button : {customizeBtn, customizeClearBtn, customizeReDoBtn}) button->object().active(isPossible);
    // Switched off first, so that it does not stay lit from an earlier piece when the method
    // returns early.
    hint_customize->active(false);
    if (!isPossible) return;
    const int count = gear->GetCustomized(*thisAsset).count(), next = gear->GetFreeCustomize(*thisAsset);
    customizeBtn->enable(next > 0);
    customizeClearBtn->enable(count > 0);
    customizeReDoBtn->enable(count > 0);
    // next is 0 when no engraving is free; the test before canPay keeps that from being looked up
    // as a step.
    hint_customize->active(next > 0 && canPay(gear->refineType_customize, next));
    customizeNote->text(Caption::Get("2_lobby_choose_anyone", count, gear->max_customize));
}

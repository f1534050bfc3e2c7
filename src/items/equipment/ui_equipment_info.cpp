/*
 * Draws the detail page of a piece of gear, or of a gear entry without a piece, and opens it from
 * lists and commands. InitialForDetail stores the owner's callbacks and calls Setup; RefreshUI
 * then fills the sections one by one and ends with the buttons. The sections share thisAsset, info
 * and slot, and fall back to base values where there is no piece. Steps that change the piece come
 * back through Setup, so the whole page is drawn anew after each.
 */
#include "items/equipment/ui_equipment_info.h"

#include "battle/battle_formula.h"
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/project_config.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tweener.h"
#include "items/equipment/ui_build_info.h"
#include "items/equipment/ui_equip_ability.h"
#include "items/equipment/ui_equip_type.h"
#include "items/equipment/ui_extra_ability.h"
#include "items/equipment_list/ui_asset_lock_and_sell.h"
#include "masterdata/build_data.h"
#include "masterdata/tag_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(UIEquipmentInfo)

using Attribute = AttributeKey::Equip;

// --- The way in

void UIEquipmentInfo::InitialForDetail(int row, const Shared<Asset>& asset, Owner who) {
    // Must be worked out before Setup replaces thisAsset. When the same piece is set again on an
    // open page, the dialog and the scroll position are kept.
    const bool isOther = !object().isActiveInScene() || !asset || !thisAsset || asset->assetID != thisAsset->assetID;
    if (isOther) closeConsumer(), infoBtn->ForceClose();  // they belong to another piece
    // Stored before Setup, because RefreshButtonUI reads equipmentType and changeCB from it while
    // drawing.
    owner = std::move(who);
    Setup(row, asset, nullptr, "");
    if (isOther) equipInfoScroll->resetPosition();
    const bool isCardRow = object().name().find("Card") != std::string::npos;
    // The ids end in the slot, such as "RefineEquip_2" for slot 2, so they are made after Setup,
    // where showWearer may have found the slot. Rows for cards use another prefix for refining,
    // which keeps their ids apart from those of this page.
    const std::pair<const Slot<UIButton>&, const char*> ids[] = {
        {changeEquipBtn, "ChangeEquip_"},
        {refineBtn, isCardRow ? "RefineEquipCard_" : "RefineEquip_"},
        {limitBreakBtn, "LimitBreakEquip_"},
        {rareUpBtn, "RareUpEquip_"},
        {refreshBuildBtn, "RefreshEquipBuild_"}};
    for (const auto& [button, id] : ids) {
        button->buttonID = id + toText(slot);
        if (button) button->RegisterID();
    }
}

void UIEquipmentInfo::Preset(const CommandData& command) {
    InitialForDetail(0, ClientData::instance->GetAsset(command.strParam1), {});
}

void UIEquipmentInfo::ShowDetail(const Shared<Asset>& thing, const List<int>&, Callback<> closeCB) {
    // Without a changeCB the button for changing gear stays hidden. Closing the page calls the
    // given callback as refreshPanelCB.
    InitialForDetail(0, thing, {.refreshPanelCB = std::move(closeCB)});
    object().active(true);
}

void UIEquipmentInfo::Close() {
    closeConsumer();
    object().active(false);
    // Called last, so that the owner redraws when the page and its dialog are already hidden.
    owner.refreshPanelCB();
}

// --- How it looks

void UIEquipmentInfo::RefreshUI(const Text& specifyUUID) {
    UITemplateCard::RefreshUI(specifyUUID);
    if (!record()) return;
    info->GetTexture(stuffTexture);
    cardBorder->active(true);
    // Rarity 3 and 4 get the image effect only; from 5 on the name has its effect too.
    cardImgFX->active(info->rare > 2);
    nameFX->enabled(info->rare > 4);
    banSellHint->active(!record()->canSell);
    // Gets no piece when it belongs to someone else or cannot be sold.
    lockAndSell->Setup(isMine() && record()->canSell ? thisAsset : nullptr, On(this, [this] { Close(); }));
    equipTypeUI->Setup(record()->type);
    showLevel();
    showWearer();
    showStats();
    showTags();
    showExtras();
    // Last, because the buttons depend on slot, which showWearer sets.
    RefreshButtonUI();
}

// 0 without a piece, so the callers show an entry at its first level, without bonus or builds.
int UIEquipmentInfo::attribute(const char* key) const { return thisAsset ? thisAsset->GetAttribute(key) : 0; }

int UIEquipmentInfo::enhanceMax() const {
    return record()->GetEnhanceMax(thisAsset ? thisAsset->limit : 0, thisAsset ? thisAsset->rare : info->rare);
}

void UIEquipmentInfo::showLevel() {
    // Display type 1 counts levels from 1: a piece with enhance 0 and a maximum of 20 shows 1 and
    // 21. Other types show the stored numbers.
    const int first = levelDisplayType == 1 ? 1 : 0;
    // Appends to what the label holds, so the base class has to write the name afresh before each
    // call, or the bonus would pile up.
    if (const int bonus = attribute(Attribute::enhanceBonus); bonus >= 1)
        stuffName->text(stuffName->text() + " +" + toText(bonus));
    levelLabel->text(
        Caption::Get("2_equip_level_type_" + toText(levelDisplayType), attribute(Attribute::enhance) + first));
    levelMaxLabel->text(enhanceMax() + first);
    rareLabel->text(Caption::Get("rara_string_" + toText(info->rare)));
    double bp = 0;
    // Called for the value it writes into bp; the returned sort key is not needed.
    record()->GetSortUID("BP", 0, thisAsset, bp);
    bpLabel->text(format("{0:#,0}", BattleFormula::ToInt(bp)));
}

Shared<Card> UIEquipmentInfo::wearer() const {
    return thisAsset ? ClientData::instance->GetAsset(thisAsset->bindingAssetID).as<Card>() : nullptr;
}

void UIEquipmentInfo::showWearer() {
    const Shared<Card> card = wearer();
    for (const auto& part : isEquipedTag) part->active(card != nullptr);
    for (const auto& part : isntEquipedTag) part->active(card == nullptr);
    if (!card) return;
    if (equipedCard) equipedCard->Setup(0, card, nullptr, nullptr, "");
    // The card's references map a place to the id of what is there. A key made of the weapon slot
    // prefix and 2 sets slot to 2; if no number can be read, slot keeps its value.
    constexpr std::string_view kSlot = AttributeKey::Card::weaponSlot;
    for (const auto& [place, piece] : card->reference)
        if (piece == thisAsset->assetID && place.starts_with(kSlot)) slot = numberOr(place.substr(kSlot.size()), slot);
}

void UIEquipmentInfo::showStats() {
    if (!abilityScrollView) return;
    const auto stats =
        record()->GetAbilityList(attribute(Attribute::enhance), thisAsset ? thisAsset->limit : 0,
                                 thisAsset ? thisAsset->rare : info->rare, attribute(Attribute::enhanceBonus));
    List<Text> keys = kEmpty;
    for (const auto& [key, value] : stats) keys.add(key);
    abilityScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->startTask(
        abilityScrollView->ShowList<UIEquipAbility>(keys, [=](int, const Text& key, UIEquipAbility& row, bool&) {
            const int value = stats.get(key);
            AbilityStatus::IsTargetAbilityDouble(key) ? row.Setup_double(key, value) : row.Setup(key, value);
            // The rows are sorted by this id, so it is the stat's display index padded to two
            // digits: "03" sorts before "12".
            row.SetupUID(format("{0:00}", ProjectConfig::ABILITY_INDEX_FOR_DISPLAY.indexOf(key)));
        }));
}

void UIEquipmentInfo::showTags() {
    const auto watch = [this](const Text& key) { CharaProfile::WatchInfoAction(key, infoList, infoLabel, infoBtn); };
    CharaProfile::ShowTags(tagTable, record()->tag(), infoList, On(this, watch));
    emptyTagHint->active(TagData::GetInstance()->GetVisibleDataInfos(record()->tag()).empty());
}

void UIEquipmentInfo::showExtras() {
    const auto show = [](const auto& parts, bool isShown) {
        for (const auto& part : parts) part->active(isShown);
    };
    // Collects the stats of the builds first and of the engravings after that; the table of all
    // extras is therefore filled at the very end.
    AbilityStatus::ForDouble extra;
    if (thisAsset) extra = BuildData::GetInstance()->GetStatus(*thisAsset);
    if (buildInfo) {
        const auto build = [&](const char* key) { return BuildData::GetInstance()->GetDataInfo(attribute(key)); };
        buildInfo->Setup(build(Attribute::buildID), build(Attribute::buildID_suffix), UIBuildInfo::kAlwaysWorks,
                         thisAsset ? thisAsset->assetID : Text(""));
        show(build_closeWhenEmpty, buildInfo->hasContent());
        // The box also stays without content when the player could still draw a build here, as it
        // holds the way to do so. The engraving box below follows the same rule.
        buildBox->active(buildInfo->hasContent() || (isMine() && record()->CanRefreshBuild()));
    }
    const auto engraved = thisAsset ? record()->GetCustomizeAbility(*thisAsset) : nullptr;
    if (engraved) AbilityStatus::MergeAbility(extra, *engraved);
    const bool isEngraved = UIExtraAbility::Show(ability_customize, engraved ? *engraved : AbilityStatus::ForDouble());
    show(customize_closeWhenEmpty, isEngraved);
    customizeBox->active(isEngraved || (isMine() && record()->CanCustomize()));
    show(allExtraAbility_closeWhenEmpty, UIExtraAbility::Show(all_extra_ability_uitable, extra));
}

void UIEquipmentInfo::ResetUI(const Text& specifyUUID) {
    UITemplateCard::ResetUI(specifyUUID);
    for (const auto& label : {levelLabel, rareLabel, bpLabel}) label->text("");
    for (Object* const part : {&stuffTexture->object(), &equipTypeUI->object(), &*cardBorder, &*cardImgFX})
        part->active(false);
    nameFX->enabled(false);
    lockAndSell->Clear();
    for (const auto& part : isEquipedTag) part->active(false);
    for (const auto& part : isntEquipedTag) part->active(true);
    abilityScrollView->Clear();
    // An empty place still needs its buttons, since it may offer to equip something.
    RefreshButtonUI();
}

// Grays out an entry that the player does not own and hides its stars and skill texts.
void UIEquipmentInfo::SetOwnLibrary(bool own) {
    stuffStarGrid->active(own);
    sfoAbilityNameLabel->object().active(own);
    sfoAbilityValueLabel->object().active(own);
    cardIcon->color(own ? kWhite : iconDisableColor);
    disableMask->active(!own);
}

// What the card wears.
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "engine/scene/component_of.h"
#include "items/equipment/ui_build_info.h"
#include "items/equipment/ui_equip_type.h"
#include "items/equipment/ui_equipment_info.h"
#include "items/item_consumer.h"
#include "lobby/lobby_mode.h"
#include "masterdata/build_data.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/equip_type_data.h"
#include "masterdata/refine_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/tiles/ui_template_card.h"

// Fills the list of equipment places on a card's profile and prepares the dialogs that strengthen
// a piece. UpdateEquipList walks the places of the card, finds the piece in each through wornAt
// and lets showGear fill the row, whose callbacks lead to ChangeEquipCB or OpenAssetDetail. The
// weapon slot attributes on the card, keyed by slot number, are the link between a place and its
// piece. RefineEquipment and RefineBonusEquipment each describe one growth step and share
// askForGear, which either refuses or opens the price page.
static Text placeKey(int slot) { return AttributeKey::Card::weaponSlot + toText(slot); }

// An empty place gives null. The player's own pieces are looked up in the client data, while those
// of another player are searched by asset ID in targetTempAsset, so that list has to hold the
// viewed player's pieces by then.
Shared<Asset> CharaProfile::wornAt(int slot) const {
    const Text id = card->reference.get(placeKey(slot));
    if (id.empty()) return nullptr;
    if (!isOtherPlayerData) return ClientData::instance->GetAsset(id);
    return ClientData::instance->targetTempAsset.find([&](const auto& piece) { return piece->assetID == id; });
}

Routine CharaProfile::UpdateEquipList() {
    if (!equipScrollView) co_return;
    const bool hasPlaces = cardInfo->equipmentType.count() > 0;  // memories wear nothing
    offerTab(*equipToggle, hasPlaces);
    // Held in a shared box because the row callback captures by value; a plain bool would be
    // changed only inside the callback's copy and the hint below would not see it.
    const Shared<bool> canEquip = New<bool>(false);
    List<int> builds = kEmpty;
    const auto setup = On(this, [this, canEquip, builds](int slot, int type, UIEquipmentInfo& row, bool&) {
        const Shared<Asset> piece = wornAt(slot);
        showGear(row, slot, type, piece);
        if (const int build = piece ? piece->GetAttribute(AttributeKey::Equip::buildID) : 0; build > 0)
            builds.add(build);
        *canEquip = *canEquip || (!piece && row.canEquip);
    });
    equipScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // The callback collects canEquip and the builds row by row, so the lines below have to wait
    // for the list to finish. Reading them earlier would hide the hint and the build list.
    co_await equipScrollView->ShowList<UIEquipmentInfo>(cardInfo->equipmentType, setup);
    hint_equipment_canEquip->active(*canEquip && !isOtherPlayerData);
    simpleBuildList->object().active(!builds.empty());
    simpleBuildList->Setup(builds);
    equipButtons->active(!isOtherPlayerData);
    for (const auto& button : {unbindAllBtn, savePresetBtn}) button->SetStateCustom(!wornSlots().empty());
}

// Handles three cases: a known piece shows its abilities, otherwise a known place type shows its
// name with the caption for nothing worn, and with neither the texts stay as InitialForDetail left
// them.
void CharaProfile::showGear(UIEquipmentInfo& row, int slot, int type, const Shared<Asset>& piece) {
    row.InitialForDetail(slot, piece, {.equipmentType = type});
    const auto info = piece ? EquipmentData::GetInstance()->GetDataInfo(piece->id) : nullptr;
    const auto kind = EquipTypeData::GetInstance()->GetDataInfo(type);
    if (info)
        row.stuffInfo->text(info->GetAbilityString(piece->GetAttribute(AttributeKey::Equip::enhance), piece->limit,
                                                   piece->rare,
                                                   piece->GetAttribute(AttributeKey::Equip::enhanceBonus)));
    else if (kind)
        row.stuffName->text(kind->GetName()), row.stuffInfo->text(Caption::Get("2_lobby_character_equip_nothing"));
    row.equipTypeUI->Setup(type);  // what belongs there
    row.equipTypeUI->object().active(kind && !piece);
    // The list is sorted by numeric name, so each row gets its slot padded to three digits: slot 7
    // becomes 007.
    row.SetupUID(format("{0:000}", slot));
    if (!row.clickContainer) return;
    // The ID is built from the slot and has to be set before RegisterID, which takes no argument
    // of its own.
    row.clickContainer->buttonID = "EquipedEquipment_" + toText(slot);
    row.clickContainer->RegisterID();
    row.clickContainer->object().active(!isOtherPlayerData);
    componentInside<UILabel>(row.clickContainer->object())
        .text(Caption::Get(piece ? "2_lobby_character_changeEquip" : "2_lobby_character_chooseEquip"));
    // Only the slot is captured. The piece arrives with the click, so the callback does not hold
    // on to the one worn when the row was filled.
    row.clickCB = On(this, [this, slot](auto, const Shared<Asset>& piece) { ChangeEquipCB(slot, piece); });
    row.longPressCB = On(this, [this](auto, const Shared<Asset>& worn) { OpenAssetDetail(worn); });
}

// An empty place has no piece and thus no page, so a long press there does nothing. For another
// player's piece the page gets no callbacks, which leaves it without a way to change anything
// through this profile.
void CharaProfile::OpenAssetDetail(const Shared<Asset>& piece) {
    const auto page = piece ? EquipmentData::GetInstance()->GetEquipDetailUI(piece->id) : nullptr;
    if (!page) return;
    if (isOtherPlayerData) return page->InitialForDetail(0, piece, {});
    const auto taken = [page](auto, int) { page->Close(); };
    const auto changed = [this, page](const Shared<Asset>& worn, int slot) {
        // The detail page is closed before the choice of another piece begins, so that it does not
        // stay open over a piece that may be replaced.
        page->Close();
        ChangeEquipCB(slot, worn);
    };
    page->InitialForDetail(
        0, piece,
        {.unbindCB = taken, .changeCB = On(this, changed), .refreshPanelCB = On(this, [this] { RefreshUI(); })});
}

// --- Making a piece stronger

namespace {

// One of the two numbers by which a piece grows.
struct Growth {
    // The step reached and the last one allowed. A most of 0 is a real limit here, at which even
    // the first step is refused; only -1 lifts it.
    int now, most;  // -1: without end
    int refineType;
    const char *full, *none;  // captions of the refusals
    Text title;
    // In both arrays index 0 is the state now and index 1 the state after the step.
    Text levels[2];
    Text abilities[2];
};

// Returns the opened price page, or null after a refusal has been shown. The wearer may be null,
// since a piece can be strengthened while nobody wears it.
Ref<ItemConsumer> askForGear(const Shared<Card>& wearer, const Shared<Asset>& piece,
                             const EquipmentData::Information& info, const Growth& growth, Callback<> okCB) {
    const auto refuse = [](const char* caption) {
        UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(caption), nullptr);
        return nullptr;
    };
    // Tests the step to come: at 9 of 10 it is 10 and passes, at 10 of 10 it is 11 and is refused.
    // This runs before the refine type check, so a finished piece is told that it is full.
    if (growth.most != -1 && growth.now + 1 > growth.most) return refuse(growth.full);
    if (growth.refineType == -1) return refuse(growth.none);
    const auto attribute = [&](const char* key) { return piece->GetAttribute(key); };
    ConsumeRequest request{
        .AssetID = wearer ? wearer->assetID : Text(""),
        .equip = piece,
        .fixedConsume = RefineData::GetInstance()->GetRefineRequire(
            info, growth.refineType, growth.now,
            {attribute(AttributeKey::Equip::buildID), attribute(AttributeKey::Equip::buildID_suffix)}),
        .okCB = std::move(okCB),
        .title = growth.title + Caption::Get("2_equip_customize_timesAndContent_link") + info.GetName(),
        .str = {growth.abilities[0], growth.levels[0], growth.abilities[1], growth.levels[1]},
        .action = Caption::Get("2_lobby_character_equipEnhance")};
    if (ConfigIntData::GetInstance()->GetConfig("charaProfile_AskForRefineEquipment") == 1) {
        request.preAskTitle = Caption::Get("2_lobby_character_equipRefine_askTitle");
        request.preAskContent = Caption::Get("2_lobby_character_equipRefine_askInfo");
    }
    return ItemConsumer::OpenItemConsume("2_lobby_itemConsume_enhance", request);
}

}  // namespace

// Gives null without a popup when there is no piece or no data for it, and null after a popup when
// askForGear refuses. Callers have to cope with null either way.
Ref<ItemConsumer> CharaProfile::RefineEquipment(const Shared<Card>& wearer, const Shared<Asset>& equip,
                                                Callback<> okCB) {
    const auto info = equip ? EquipmentData::GetInstance()->GetDataInfo(equip->id) : nullptr;
    if (!info) return nullptr;
    const int now = equip->GetAttribute(AttributeKey::Equip::enhance);
    const int bonus = equip->GetAttribute(AttributeKey::Equip::enhanceBonus);
    // The maximum depends on the piece's own limit and rarity. A result of 0 means no maximum and
    // is turned into -1 below, because askForGear would take 0 as already full.
    const int most = info->GetEnhanceMax(equip->limit, equip->rare);
    // Only the enhance step varies and the bonus stays fixed, so the two texts differ by this step
    // alone. The level captions count from one: an enhance of 4 is shown as 5 going to 6.
    const auto abilityAt = [&](int step) {
        return Text(info->GetAbilityString(step, equip->limit, equip->rare, bonus));
    };
    return askForGear(wearer, equip, *info,
                      {.now = now,
                       .most = most == 0 ? -1 : most,
                       .refineType = info->refineType_enhance,
                       .full = "2_lobby_equip_max_enhance",
                       .none = "2_lobby_enhance_cant_find_refineType",
                       .title = Caption::Get("2_lobby_character_equipEnhance"),
                       .levels = {Caption::Get("x_level_format", now + 1), Caption::Get("x_level_format", now + 2)},
                       .abilities = {abilityAt(now), abilityAt(now + 1)}},
                      std::move(okCB));
}

Ref<ItemConsumer> CharaProfile::RefineBonusEquipment(const Shared<Card>& wearer, const Shared<Asset>& equip,
                                                     Callback<> okCB) {
    const auto info = equip ? EquipmentData::GetInstance()->GetDataInfo(equip->id) : nullptr;
    if (!info) return nullptr;
    const int enhance = equip->GetAttribute(AttributeKey::Equip::enhance);
    const int now = equip->GetAttribute(AttributeKey::Equip::enhanceBonus);
    // The reverse of RefineEquipment: enhance stays fixed and the bonus varies. Its level captions
    // show the stored number, so a bonus of 4 is shown as 4 going to 5, and max_enhanceBonus is
    // passed on as it is, with 0 refusing at once.
    const auto abilityAt = [&](int step) {
        return Text(info->GetAbilityString(enhance, equip->limit, equip->rare, step));
    };
    return askForGear(
        wearer, equip, *info,
        {.now = now,
         .most = info->max_enhanceBonus,
         .refineType = info->refineType_enhanceBonus,
         .full = "2_lobby_equip_max_enhanceBonus",
         .none = "2_lobby_equip_refineTypeInvalid_enhanceBonus",
         .title = Caption::Get("2_lobby_asset_equip_refineBonus"),
         .levels = {Caption::Get("2_equip_level_type_2", now), Caption::Get("2_equip_level_type_2", now + 1)},
         .abilities = {abilityAt(now), abilityAt(now + 1)}},
        std::move(okCB));
}

// Putting gear on and off, piece by piece or as a saved set.
#include "cards/chara_profile.h"
#include "cards/teams/team_places.h"
#include "items/equipment_list/ui_asset_panel.h"
#include "items/ui_preset_panel.h"
#include "masterdata/card_information.h"
#include "masterdata/equip_type_data.h"
#include "net/card.h"
#include "net/client_data.h"

// A slot's number is its index in equipmentType. With three types and pieces in the first and last
// place, the result is 0 and 2.
List<int> CharaProfile::wornSlots() const {
    List<int> slots = kEmpty;
    for (int i = 0; i < cardInfo->equipmentType.count(); i++)
        if (!card->reference.get(AttributeKey::Card::weaponSlot + toText(i)).empty()) slots.add(i);
    return slots;
}

// --- One place: what nobody else wears and fits into it

void CharaProfile::ChangeEquipCB(int slot, const Shared<Asset>& worn) {
    const auto selector = UIAssetPanel::OpenEquipSelector();
    if (!selector) return;
    // The slot must be a valid index into equipmentType, as those from wornSlots are.
    const int type = cardInfo->equipmentType[size_t(slot)];
    UIAssetPanel::Pieces offered = kEmpty;
    for (const auto& piece : ClientData::instance->GetAssets(SerialDataInfo::Type::EQUIPMENT)) {
        const auto info = EquipmentData::GetInstance()->GetDataInfo(piece->id);
        // Some may be worn by companions whose page does not open any more.
        const bool isFree = piece->bindingAssetID == AssetID || ownedNames({piece->bindingAssetID}).empty();
        // A piece in another slot of this same card counts as free too, so it is offered if the
        // type fits.
        if (isFree && info && info->type == type) offered.add(piece);
    }
    // A type without data falls back to the ordinary selector caption.
    const auto kind = EquipTypeData::GetInstance()->GetDataInfo(type);
    selector->Setup(offered, kind && kind->isntEquipment ? "EquipSelect_isnt" : "EquipSelect", 1,
                    worn ? UIAssetPanel::Pieces{worn} : kEmpty,
                    On(this,
                       [this, slot](const UIAssetPanel::Pieces& chosen) {
                           // Confirming an empty choice takes off what is in the slot; otherwise
                           // the one chosen piece is bound to it.
                           chosen.empty() ? unbind({slot}) : bind(chosen[0]->assetID, slot);
                       }),
                    true);
}

void CharaProfile::bind(const Text& piece, int slot) {
    changeGear([this, piece, slot](const auto& reply) {
        // The body maps the piece's ID to its slot, a17 to 2 for instance, while the card goes
        // along as the second ID.
        return ServerAPI::DoAction("equip", "bind", piece, AssetID, {{piece, slot}}, reply);
    });
}

// Sends the slots together in one request, so taking off everything does not need a request for
// each piece.
void CharaProfile::unbind(const List<int>& slots) {
    JsonValue::Array ids = kEmpty;
    for (const int slot : slots) ids.add(slot);
    changeGear([this, ids](const auto& reply) {
        return ServerAPI::DoAction("equip", "unbind", nullptr, AssetID, {{"slotIDs", ids}}, reply);
    });
}

// Binding and unbinding share this way to the server, and with it the same captions for success
// and failure.
void CharaProfile::changeGear(const Call& call) {
    send("2_lobby_character_change_equip", "2_lobby_character_change_equip_failed", call, nullptr);
}

// --- All of them

void CharaProfile::UnbindAllEquip() {
    // With nothing worn, no request is sent.
    if (const List<int> slots = wornSlots(); !slots.empty()) unbind(slots);
}

void CharaProfile::EquipSaveToPreset() { UIPresetPanel::Setup_savePreset(card); }
void CharaProfile::EquipChangeFromPreset() {
    UIPresetPanel::Setup_selectPresetToCard(card, On(this, [this] { RefreshUI(); }));
}

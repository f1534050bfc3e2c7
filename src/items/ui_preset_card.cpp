/*
 * Shows one saved set of gear as a row and sends changes to it to the server. Setup keeps the id
 * and the callbacks, and RefreshContent reads the preset from ClientData, draws its pieces and
 * works out their power and stats. EditName and ClearAll pass an altered copy to SetPresetAPI,
 * which draws the row again on success.
 */
#include "items/ui_preset_card.h"

#include "battle/battle_formula.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/typed_text.h"
#include "engine/scene/component_of.h"
#include "items/ui_preset_panel.h"
#include "masterdata/config_data.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "net/team.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/lists/base_ui_table.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIPresetCard)

void UIPresetCard::Setup(int presetId, bool needs, Callback<> select, ShowStatusCB showStatus) {
    id = presetId, needsPieces = needs;
    selectCallback = std::move(select), showStatusCallback = std::move(showStatus);
    RefreshContent();
}

void UIPresetCard::RefreshContent() {
    const auto preset = ClientData::instance->GetPreset(id);
    const EquipmentData& gear = *EquipmentData::GetInstance();
    // places has one entry for each slot, so its index is the slot, while pieces has no gaps. With
    // gear in slots 0 and 2 of three, places is a, null, c and pieces is a, c.
    List<Shared<Asset>> places = kEmpty, pieces = kEmpty;  // a place may be free, or its piece sold or unknown
    for (int slot = 0; slot < UIPresetPanel::equipMaxSize(); slot++) {
        const Text worn = preset->reference.get(AttributeKey::Card::weaponSlot + toText(slot));
        const auto piece = ClientData::instance->myAssets.get(worn);
        places.add(piece && gear.GetDataInfo(piece->id) ? piece : nullptr);
        if (places.back()) pieces.add(places.back());
    }
    // The list is captured by value, since rows may still be drawn after this function has
    // returned.
    CoRoutineHub::GetInstance()->startTask(
        equipList->ShowList(places, [places](int slot, BaseUITableObject& row, bool&) {
            componentOf<UITemplateCard>(row.object()).Setup(slot, places[size_t(slot)], nullptr, "");
        }));

    int power = 0;
    for (const auto& piece : pieces) {
        double value = 0;
        // Only value is wanted, which the call fills in; the sort key it returns is dropped. Each
        // value becomes an int before it is added.
        gear.GetDataInfo(piece->id)->GetSortUID("BP", 0, piece, value);
        power += BattleFormula::ToInt(value);
    }
    ability = AbilityStatus::ParseToInt(gear.GetAbility(pieces, nullptr, false));
    // This changes ability in place, so ShowStatus hands out the form made for viewing.
    AbilityStatus::ParseForView(ability);
    presetName->text(typedText(preset->name));
    equipBP->text(Caption::Get("2_lobby_preset_bpHint", power));
    for (const auto& button : {btn_clearAll, btn_showStatus}) button->SetStateCustom(!pieces.empty());
    btn_selectThis->SetStateCustom(!needsPieces || !pieces.empty());
}

// --- Changing it. The player's own copy changes only with the server's.

void UIPresetCard::EditName() {
    const Text now = ClientData::instance->GetPreset(id)->name;
    const int limit = ConfigIntData::GetInstance()->GetConfig("2_lobby_presetName_msgSize");
    UIPopUpInput::Open(Caption::Get("2_lobby_preset_editName"), now,
                       On(this,
                          [this](const Text& name) {
                              // The preset is copied when the name is confirmed, not when the
                              // pop-up opens, so pieces saved in between are kept.
                              const auto preset = New<Preset>(*ClientData::instance->GetPreset(id));
                              preset->name = name;
                              SetPresetAPI(preset);
                          }),
                       nullptr,
                       New<UIPopUpInputData>(now, "", limit, UIInput::Validation::None, 2, 1, "preset_" + toText(id)));
}

void UIPresetCard::ClearAll() {
    const auto preset = New<Preset>(*ClientData::instance->GetPreset(id));
    // Only the pieces go; the copy keeps its name.
    preset->reference = kEmpty;
    SetPresetAPI(preset);
}

void UIPresetCard::SetPresetAPI(const Shared<Preset>& preset) {
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_preset_failed", .tellsLobby = false},
        [preset](const auto& reply) { return ServerAPI::SetPreset(preset, reply); },
        [this](const ServerReply&) { RefreshContent(); });
}

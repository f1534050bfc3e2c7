/*
 * Shows one choice as a row: its label and whether it is chosen. Setup() stores everything, and
 * RefreshUI() draws it at once if the row is active in the scene, or else from onEnabled() when it
 * appears.
 */
#include "ui/lists/ui_sort_n_filter_object.h"

#include "core/caption.h"
#include "engine/text/number.h"
#include "masterdata/equip_type_data.h"

DEFINE_COMPONENT(UISortNFilterObject)

void UISortNFilterObject::Setup(std::string_view type, const Text& newKey, bool isChosen, Callback<Text> callback) {
    displayType = type;
    key = newKey;
    isThis = isChosen;
    cb = std::move(callback);
    if (object().isActiveInScene()) RefreshUI();
}

void UISortNFilterObject::Mark(bool isChosen) {
    isThis = isChosen;
    RefreshUI();
}

void UISortNFilterObject::onEnabled() {
    // A row that has not been set up hides itself.
    if (displayType.empty() || key.empty() || !cb) return DisableThis();
    RefreshUI();
}

static std::string labelOf(const Text& displayType, const Text& key) {
    // "tab_1@Swords" is labelled Swords, "EQUIPTYPE_12" by the name of equip type 12; other keys,
    // and an id without a record, get their caption.
    constexpr std::string_view kEquipType = "EQUIPTYPE_";
    if (const size_t at = key.find('@'); at != std::string::npos) return key.substr(at + 1);
    int id = 0;
    if (key.starts_with(kEquipType) && parseNumber(key.substr(kEquipType.size()), id))
        if (const auto type = EquipTypeData::GetInstance()->GetDataInfo(id)) return type->GetName();
    return Caption::Get("2_lobby_" + displayType + "_" + key);
}

void UISortNFilterObject::RefreshUI() {
    typeLabel->text(labelOf(displayType, key));
    isSelectThis->active(isThis);
}

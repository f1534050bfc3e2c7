// What the card is worth in numbers.
#include "battle/battle_formula.h"
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "engine/records/json.h"
#include "lobby/command_manager.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/player_data.h"
#include "ui/controls/ui_toggle.h"
#include "ui/counters/num_animation.h"
#include "ui/counters/ui_change_experience.h"
#include "ui/texts/data_source.h"
#include "ui/tiles/ui_item.h"

// Each name is a key for GetAbility and also the stem of the keys in both tables: "atk" becomes
// atk and more_atk in the totals, and atk, own_atk, worn_atk, other_atk and total_atk in the extra
// table. A name added here therefore reaches both tables at once.
static constexpr const char* kStats[] = {"hp",
                                         "mp",
                                         "atk",
                                         "def",
                                         "mag",
                                         "mdef",
                                         "agi",
                                         "skillPowerRate",
                                         "skillPowerRateReduce",
                                         "damageReduceRate",
                                         "damageReduceRateReduce",
                                         "criRate",
                                         "criRateReduce",
                                         "criDamageRate",
                                         "criDamageRateReduce",
                                         "penetrationReduce"};

// The pattern groups thousands and keeps at most two decimals, so 1234.5 reads 1,234.5. The
// percent sign follows for the stats that IsTargetAbilityDouble picks out.
static std::string valueOf(const AbilityStatus::ForDouble& status, const char* stat) {
    const std::string unit = AbilityStatus::IsTargetAbilityDouble(stat) ? Caption::Get("ui_percent") : "";
    return toText(status.GetAbility(stat), "#,0.##") + unit;
}

// What a stat has from one side; those that bring nothing stay empty.
static std::string partOf(const AbilityStatus::ForDouble& status, const char* stat, bool isAdded) {
    const double value = status.GetAbility(stat);
    // Zero gives an empty text instead of "0". An added 120 reads +120, an added -5 keeps its own
    // minus sign, and a value that is not an addition has no plus.
    return value == 0 ? "" : (isAdded && value > 0 ? "+" : "") + valueOf(status, stat);
}

// Gathers the gear, asks cardInfo for the whole status and for its three sources, and writes two
// JSON tables from them. Both card and cardInfo must be set before the call.
void CharaProfile::UpdateAbilityUI() {
    LvExpInfo->Setup(card->experience, cardInfo->expCurve, CardData::GetInstance()->GetMaxLevel(card, false),
                     isOtherPlayerData);
    // The two lists run in parallel: a piece and its data sit at the same index, so they have to
    // be filled together.
    List<Shared<Asset>> equips;
    List<Shared<EquipmentData::Information>> equips_info;
    // For another player's card the pieces are looked up slot by slot through wornAt; for the
    // player's own, the card lists them itself.
    if (isOtherPlayerData) {
        for (const int slot : wornSlots()) {
            const Shared<Asset> piece = wornAt(slot);
            const auto info = piece ? EquipmentData::GetInstance()->GetDataInfo(piece->id) : nullptr;
            // A slot whose piece or data is not found is passed over, as is gear that does not
            // count under the current switch.
            if (info && info->counts(isShowIsntEquipAbility)) equips.add(piece), equips_info.add(info);
        }
    } else {
        card->GetEquipList(isShowIsntEquipAbility, equips, equips_info);
    }
    CardData::Information::GetStatusInput input(card, equips, equips_info, !isOtherPlayerData);
    // Without an owner the input keeps the items it was built with.
    if (owner) input.items = owner->items;
    input.isShowIsntEquip = isShowIsntEquipAbility;
    // The status is made whole first, then brought into the form for display, and wrapped again so
    // that its values can be asked for by name.
    const auto shown = [](const AbilityStatus::ForDouble& status) {
        auto whole = AbilityStatus::ParseToInt(status);
        return AbilityStatus::ForDouble(AbilityStatus::ParseForView(whole));
    };
    const auto total = cardInfo->GetStatus_all(input);
    const auto all = shown(total);
    // Worked out from the total before ParseForView has touched it, so the way the stats are
    // displayed does not change this number.
    BPNum->Setup(AbilityStatus::GetBP_Int(AbilityStatus::ParseToInt(total)));
    const auto base = shown(cardInfo->GetStatus_base(input)), worn = shown(cardInfo->GetStatus_equips(input)),
               other = shown(cardInfo->GetStatus_other(input));
    const JsonValue::Object totals, extra;
    for (const char* stat : kStats) {
        // What gear and the other sources bring is summed before it is shown: +30 and -10 read
        // +20. A sum of zero or less reads 0.
        const double more = worn.GetAbility(stat) + other.GetAbility(stat);
        totals.set(stat, all.GetAbility(stat));
        totals.set(std::string("more_") + stat, more > 0 ? "+" + toText(more, "#,0.##") : "0");
        extra.set(stat, AbilityStatus::ValueChangeProcess(
                            false, {base.GetAbility(stat), worn.GetAbility(stat), other.GetAbility(stat)}));
        // The pointer tells the columns apart: base is the card's own share and gets no plus, so
        // own_atk may read 300 beside a worn_atk of +45.
        for (const auto& [column, status] : {std::pair("own_", &base), {"worn_", &worn}, {"other_", &other}})
            extra.set(column + std::string(stat), partOf(*status, stat, status != &base));
        extra.set(std::string("total_") + stat, valueOf(all, stat));
    }
    ability_total->SetSource(json::write(totals));
    ability_extra->SetSource(json::write(extra));
}

void CharaProfile::SwitchEquipAbilityUI() {
    // The choice is stored even while there is no card; the next UpdateAbilityUI goes by it.
    isShowIsntEquipAbility = switchEquipAbility->value();
    if (card) UpdateAbilityUI();
}

// The table has the share of the damage that is taken.
void CharaProfile::showResistances() {
    const std::pair<const char*, double> elements[] = {
        {"earth", cardInfo->resistance_earth}, {"water", cardInfo->resistance_water},
        {"fire", cardInfo->resistance_fire},   {"wind", cardInfo->resistance_wind},
        {"light", cardInfo->resistance_light}, {"dark", cardInfo->resistance_dark}};
    const JsonValue::Object values;
    // Turns the share taken into a resistance in percent: 0.75 gives 25, 1 gives 0, and 1.25 gives
    // -25, a weakness.
    for (const auto& [element, taken] : elements)
        values.set(std::string("resistance_") + element, BattleFormula::ToInt((taken - 1) * -100));
    resistance->SetSource(json::write(values));
}

// A long press tells where there is more of it.
void CharaProfile::showMaterials() {
    const auto whereToGet = [](const Ref<UIItem>& icon) {
        CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, icon->info->id, -1));
    };
    // Has to be set before the loop, which hides an icon whose item ID is not above 0.
    if (charaMemory) charaMemory->itemID = cardInfo->id_extraRequire1;
    for (const Slot<UIItem>& icon : {charaMemory, charaMemoryCrystal, charaAwakenStone}) {
        // A layout may lack some of these icons.
        if (!icon) continue;
        // A memory card needs the first icon alone; for other cards the three are all considered.
        const bool isNeeded = icon == charaMemory || !isMemory();
        // PreSetup runs last in the chain, so an icon that is not needed or has no item is hidden
        // without being set up.
        icon->object().active(isNeeded && icon->itemID > 0 && icon->PreSetup(icon->itemID, whereToGet));
    }
}

/*
 * Writes units and buffs as Lua table text. Table collects name=value pairs through chained calls
 * and adds the outer braces only in text(); the luaTable functions choose the fields, and the
 * luaTables functions join the results into a list. The names are what scripts look up, so
 * renaming one here breaks the scripts that read it.
 */
#include "battle/battle_script_texts.h"

#include "battle/battle_unit_data.h"
#include "battle/buff_manager.h"
#include "engine/base/rounding.h"
#include "engine/text/number.h"
#include "masterdata/card_information.h"

namespace {

// Appends name=value pairs.
class Table {
public:
    Table& add(const char* name, int value) { return addText(name, toText(value)); }
    Table& whole(const char* name, double value) { return add(name, truncateToInt(value)); }
    // A rate of 0.25 becomes 25, and 0.12344 becomes 12.34.
    Table& percent(const char* name, double rate) { return addText(name, toText(roundTo(rate * 100, 2))); }
    // The ids 3 and 5 give {3,5}, which Lua indexes from 1; no ids give {}.
    Table& list(const char* name, const List<int>& ids) {
        std::string text;
        for (const int id : ids) text += (text.empty() ? "" : ",") + toText(id);
        return addText(name, "{" + text + "}");
    }
    std::string text() const { return "{" + text_ + "}"; }

private:
    Table& addText(const char* name, const std::string& value) {
        if (!text_.empty()) text_ += ',';
        text_ += name;
        text_ += '=';
        text_ += value;
        return *this;
    }
    std::string text_;
};

}  // namespace

std::string luaTable(const BattleUnitData& unit) {
    const auto card = unit.infoRef;
    // The id is that of the card, so two units may share it; hash carries the unit's running
    // number, which tells them apart. A unit without card information gets elem 0 and null lists,
    // but its other values are still written.
    return Table()
        .add("hp", unit.hp)
        .add("maxHp", unit.maxHp)
        .add("sp", unit.mp)
        .whole("mag", unit.final_mag())
        .whole("atk", unit.final_atk())
        .whole("agi", unit.final_agi())
        .whole("def", unit.final_def())
        .whole("mdef", unit.final_mdef())
        .add("id", unit.id)
        .add("hash", unit.number)
        .add("team", unit.Team)
        .add("elem", card ? card->elem : 0)
        .list("tag", card ? card->tag() : nullptr)
        .list("equipmentType", card ? card->equipmentType : nullptr)
        .percent("criRate", unit.final_cri_rate())
        .percent("criRateReduce", unit.final_cri_rate_reduce())
        .percent("criDamageRate", unit.final_cri_dmg_rate())
        .percent("criDamageRateReduce", unit.final_cri_dmg_reduce())
        .percent("skillPowerRate", unit.final_skill_power())
        .percent("skillPowerRateReduce", unit.final_skill_power_reduce())
        .percent("damageReduceRate", unit.final_damage_reduce_rate())
        .percent("damageReduceRateReduce", unit.final_damage_reduce_rate_reduce())
        .percent("penetrationReduce", unit.final_penetration_reduce_rate())
        .text();
}

std::string luaTable(const Buff& buff) {
    // Turn and maxStack are the limits from the master data, stack and leftTurn the present state
    // of this buff.
    const auto info = BuffData::GetInstance()->GetDataInfo(buff.BuffID);
    if (!info) return "{}";
    return Table()
        .add("buffID", info->id)
        .add("turn", info->turn)
        .add("maxStack", info->maxStack)
        .add("stack", buff.Stack)
        .add("leftTurn", buff.LeftTurn)
        .text();
}

std::string luaTables(const List<Ref<BattleUnitData>>& units) {
    std::string text;
    // Each reference is followed without a check, so the list must hold living units only.
    for (const Ref<BattleUnitData>& unit : units) text += (text.empty() ? "" : ",") + luaTable(*unit);
    return "{" + text + "}";
}

std::string luaTables(const List<Shared<Buff>>& buffs) {
    std::string text;
    // The comma depends on the text so far and not on the position, so a skipped first buff leaves
    // no comma at the front.
    for (const Shared<Buff>& buff : buffs)
        if (const std::string table = luaTable(*buff); table != "{}") text += (text.empty() ? "" : ",") + table;
    return "{" + text + "}";
}

/*
 * Implements the functions that battle scripts call. They read their arguments from the LuaState
 * and act on the current battle or the BuffManager. Plain answers are pushed and counted in the
 * return value; tables are written as Lua source and run, which sets a global such as `unit` or
 * `buffs`. Units are looked up by number among those on the field, so without a battle the lookups
 * find none.
 */
#include "battle/battle_utility.h"

#include "battle/battle_script_texts.h"
#include "battle/buff_manager.h"
#include "battle/turn_base_battle_controller.h"
#include "battle/unit_sort.h"

namespace {

using Unit = TurnBaseBattleController::Unit;
using Test = std::function<bool(const BattleUnitData&)>;

// Instance may be none, so users test it before they reach through it.
const Ref<TurnBaseBattleController>& battle() { return TurnBaseBattleController::Instance; }

// The units on the field that pass, in the battle's order.
List<Unit> unitsOnField(const Test& test) {
    // Without a battle the list stays empty, and callers treat that like a field where no unit
    // passes.
    List<Unit> found;
    if (battle())
        for (const Unit& unit : battle()->ListUnitData)
            if (test(*unit) && TurnBaseBattleController::IsExsistUnit(unit)) found.add(unit);
    return found;
}

// Units without points are left out here, so the choosers, GetMember and GetTeamMemberCount see
// only the living.
List<Unit> living(int team) {
    return unitsOnField([=](const BattleUnitData& unit) { return unit.hp > 0 && unit.Team == team; });
}

// The unit that an argument names; none when it is not on the field.
Unit unitAt(LuaState& lua, int position) {
    // Numbers count from 1, so the -1 that a chooser returns for an empty side names no unit here.
    // Points are not asked for in this test, unlike in living().
    const int number = lua.checkInteger(position);
    const List<Unit> found = unitsOnField([=](const BattleUnitData& unit) { return unit.number == number; });
    return found.empty() ? nullptr : found[0];
}

// Called after the buffs have changed. A unit without a figure has nothing to refresh.
void refreshBuffs(Unit unit) {
    if (const auto figure = TurnBaseBattleController::GetUnit(unit)) figure->RefreshBuff();
}

// Units below their full points count 0, the others 1.
int hpRate(const BattleUnitData& unit) { return unit.maxHp == 0 ? 0 : unit.hp / unit.maxHp; }
int hp(const BattleUnitData& unit) { return unit.hp; }
int sp(const BattleUnitData& unit) { return unit.mp; }

// The unit with the lowest or highest value; the first one of several. -1 when the side has none.
template <int (*Value)(const BattleUnitData&), int Sign>
int choose(LuaState& lua) {
    const List<Unit> units = living(lua.checkInteger(1));
    // Sign 1 puts the lowest value first, Sign -1 the highest: for points 30, 10 and 20 the first
    // unit is the one with 10 or the one with 30. Equal values compare as 0, which leaves their
    // order to unitSort.
    unitSort(units, [](const Unit& a, const Unit& b) {
        const int first = Value(*a), second = Value(*b);
        return first < second ? -Sign : first > second ? Sign : 0;
    });
    lua.push(units.empty() ? -1 : units[0]->number);
    return 1;
}

// What these leave is the script's own last argument.
constexpr int kLastArgument = 1;

// Each call replaces the global, so a script that needs two sides at once must keep the first
// table under another name.
int getMember(LuaState& lua) {
    lua.run("member=" + luaTables(living(lua.checkInteger(1))));
    return kLastArgument;
}

// Translates a unit's number into its card's id; several units may share the latter.
int getID(LuaState& lua) {
    const Unit unit = unitAt(lua, 1);
    lua.push(unit ? unit->id : -1);
    return 1;
}

int createFX(LuaState& lua) {
    const std::string name = lua.checkText(1);
    if (battle()) battle()->turnBaseBattleUI->CreateFX(name, {0, 0, 0}, {1, 1, 1});
    return 0;
}

int deleteFX(LuaState& lua) {
    const std::string name = lua.checkText(1);
    if (battle()) battle()->turnBaseBattleUI->DeleteFX(name);
    return 0;
}

int getTeamMemberCount(LuaState& lua) {
    lua.push(living(lua.checkInteger(1)).count());
    return 1;
}

// A number that fits no unit sets an empty table, so reading a field of it gives nil instead of an
// error.
int getUnit(LuaState& lua) {
    const Unit unit = unitAt(lua, 1);
    lua.run("unit=" + (unit ? luaTable(*unit) : "{}"));
    return kLastArgument;
}

// The list ends with the global buffs, after the unit's own.
int getBuff(LuaState& lua) {
    const Unit unit = unitAt(lua, 1);
    lua.run("buffs=" + luaTables(unit ? unit->buffs() : List<Shared<Buff>>()));
    return kLastArgument;
}

// The key is the number as text, so it is built here without looking up the unit. The count
// therefore also works for units that have left the field.
int getBuffCount(LuaState& lua) {
    const std::string key = std::to_string(lua.checkInteger(1));
    lua.push(BuffManager::GetInstance()->GetBuffCount(key, lua.checkInteger(2)));
    return 1;
}

// Arguments are owner, giver and buff. Limit and turns come from the record; the script decides
// only on the stacks. If the owner, the giver or the record is missing, nothing is added, and the
// return value does not show it.
int addStacks(LuaState& lua, int stacks, bool refresh) {
    const Unit owner = unitAt(lua, 1), giver = unitAt(lua, 2);
    const auto info = BuffData::GetInstance()->GetDataInfo(lua.checkInteger(3));
    if (!owner || !giver || !info) return kLastArgument;
    BuffManager::GetInstance()->AddBuff(owner->key, info->id, giver->key, info->maxStack, info->turn, stacks);
    if (refresh) refreshBuffs(owner);
    return kLastArgument;
}

int addBuff(LuaState& lua) { return addStacks(lua, 1, true); }
// The stacks are the fourth argument. With 0 or less AddBuff returns at once and the buffs stay as
// they are.
int addBuffMultiStacks(LuaState& lua) { return addStacks(lua, lua.checkInteger(4), false); }

int removeBuff(LuaState& lua) {
    const Unit unit = unitAt(lua, 1);
    const int id = lua.checkInteger(2), stacks = lua.checkInteger(3);
    if (!unit) return kLastArgument;
    BuffManager& buffs = *BuffManager::GetInstance();
    // An id of -1 clears all the unit's own buffs and ignores the stacks. Otherwise 0 stacks means
    // the whole buff, and 2 takes two stacks and leaves the rest.
    if (id == -1)
        buffs.RemoveBuff(unit->key);
    else if (stacks != 0)
        buffs.RemoveBuffStack(unit->key, id, stacks);
    else
        buffs.RemoveBuff(unit->key, id);
    refreshBuffs(unit);
    return kLastArgument;
}

int updateBuffTurn(LuaState& lua) {
    const Unit unit = unitAt(lua, 1);
    const int id = lua.checkInteger(2), turns = lua.checkInteger(3);
    Shared<Buff> buff;
    if (unit) {
        // The turns are added to those left, so a negative number shortens the buff. The search
        // has to come afterwards: a buff that ran out through this call is gone by then, and the
        // script gets an empty table.
        BuffManager::GetInstance()->UpdateTurn(unit->key, id, turns);
        buff = unit->buffs().find([=](const Shared<Buff>& held) { return held->BuffID == id; });
        refreshBuffs(unit);
    }
    lua.run("buff=" + (buff ? luaTable(*buff) : "{}"));
    return kLastArgument;
}

// Asks by the card's id, not by the unit's number, so one living unit among several with that card
// is enough. A team of -1 accepts both sides.
int getUnitSurvive(LuaState& lua) {
    const int id = lua.checkInteger(1), team = lua.checkInteger(2);
    const auto isIt = [=](const BattleUnitData& unit) {
        return unit.id == id && unit.hp > 0 && (team == -1 || unit.Team == team);
    };
    lua.push(!unitsOnField(isIt).empty());
    return 1;
}

}  // namespace

// The texts are the names by which scripts call the functions, so changing one breaks the scripts
// that use it. The six choosers are one template, filled with the value to compare and the
// direction.
void BattleUtility::OpenLib(LuaState& lua) {
    lua.addModule(LIB_NAME, {{"ChooseLestestHP", choose<hp, 1>},
                             {"ChooseLestestHPRate", choose<hpRate, 1>},
                             {"ChooseMostHP", choose<hp, -1>},
                             {"ChooseMostHPRate", choose<hpRate, -1>},
                             {"ChooseLestestSP", choose<sp, 1>},
                             {"ChooseMostSP", choose<sp, -1>},
                             {"GetMember", getMember},
                             {"GetID", getID},
                             {"CreateFX", createFX},
                             {"DeleteFX", deleteFX},
                             {"GetTeamMemberCount", getTeamMemberCount},
                             {"GetUnit", getUnit},
                             {"GetBuff", getBuff},
                             {"GetBuffCount", getBuffCount},
                             {"AddBuff", addBuff},
                             {"AddBuffMultiStacks", addBuffMultiStacks},
                             {"RemoveBuff", removeBuff},
                             {"UpdateBuffTurn", updateBuffTurn},
                             {"GetUnitSurvive", getUnitSurvive}});
}

// Both sides come in one list, in the battle's order, whereas GetMember takes one side and sets
// `member`.
void BattleUtility::GetAllMember(LuaState& lua) {
    lua.run("members=" + luaTables(unitsOnField([](const BattleUnitData& unit) { return unit.hp > 0; })));
}

/*
 * Sets up a battle from a few rows of data, so that a test can state every number that matters.
 * SetUp provides the tables and an empty map; the test then adds skills, buffs and units, and
 * fight or stand starts from them. Both go through enter, which hands over the map and the
 * battle's settings.
 */
#include "tests/support/small_battle.h"

#include "battle/battle_formula.h"
#include "battle/battle_set_up.h"
#include "engine/base/reset.h"
#include "masterdata/buff_data.h"
#include "masterdata/config_data.h"

void SmallBattle::SetUp() {
    resetAll();
    // Silences the log until TearDown.
    setLogHandler([](LogLevel, std::string_view) {});
    CardData::GetInstance()->SetDataInfo("[{'id':1,'elem':0},{'id':2,'elem':1},{'id':3,'elem':2}]");
    ConfigDoubleData::GetInstance()->SetDataInfo(
        "[{'key':'btf_damageFactor','content':1},{'key':'btf_skillFactor','content':1},"
        "{'key':'btf_healFactor','content':1}]");
    ConfigIntData::GetInstance()->SetDataInfo("[{'key':'btf_confusedPenaltyRate','content':100}]");
    BattleAreaData::GetInstance()->SetDataInfo("[{'id':1,'mapName':'small'}]");
    skills("");
    buffs("");
    map = {};
    map.areaID = map.questID = 1;
    map.maxTurn = 9;
    map.winType = {BattleMapData::Information::WinCondition::WipeEnemyInTurns};
}

void SmallBattle::TearDown() { setLogHandler(nullptr); }

void SmallBattle::skills(const std::string& rows) {
    const std::string blow = "{'id':1,'powerAD':1,'target':1,'num':1}";
    // Skill 1 is always present, and given rows follow it, so they need other ids. Each call
    // replaces the whole table.
    SkillData::GetInstance()->SetDataInfo("[" + blow + (rows.empty() ? "" : ",") + rows + "]");
}

void SmallBattle::buffs(const std::string& rows) { BuffData::GetInstance()->SetDataInfo("[" + rows + "]"); }

SmallBattle::Point& SmallBattle::unit(int side, int hp, int agi, int skill) {
    // Counted before adding: the first unit has place 0 and is created with 1.
    const int place = map.pointObject.count();
    const auto point = New<Point>(place + 1, 1, 1, side, nullptr);
    point->hp = hp;
    point->agi = agi;
    point->mp = 0;
    point->atk = point->def = point->mag = point->mdef = 100;
    point->criRateReduce = 1;
    point->skills = {skill};
    point->skillsLevel = {1};
    map.pointObject.add(point);
    return *point;
}

void SmallBattle::enter() {
    // The map is written out here, so units added or changed later do not reach the battle.
    BattleMapData::GetInstance()->SetDataInfo("[" + json::write(map) + "]");
    BattleMapData::GetInstance()->markMapName = "small";
    // Has to come first, or it would clear the settings that follow.
    BattleDataCache::ClearSetting();
    BattleDataCache::areaID = BattleDataCache::questID = 1;
    BattleDataCache::randomSeed = seed;
    BattleDataCache::supporterUID = supporterUID;
}

BattleRun SmallBattle::fight(const BattleRunOptions& options) {
    enter();
    BattleRun run(options);
    // Read after the run, to tell how far the random table's cursor has come.
    draws = BattleFormula::randomTableCursor;
    return run;
}

TurnBaseBattleController& SmallBattle::stand() {
    enter();
    auto& battle = Object::make("Battle").add<TurnBaseBattleController>();
    // Only sets the battle up, so that a test can look at the units through standing or act on
    // them itself.
    BattleSetUp(battle).run();
    return battle;
}

Ref<BattleUnitData> SmallBattle::standing(size_t place) const {
    return TurnBaseBattleController::Instance->OriginListUnitData[place];
}

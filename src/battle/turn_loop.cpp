/*
 * Drives a battle as an endless chain of turns whose phases wait for one another: memory skills,
 * HandleGVG, commands, guild skill, passive skills, actions and the final verdict. The phases
 * share battle.Sorted, a queue that one of them empties before the next fills it again; takeNext
 * makes whoever leaves it the current unit. Commands must be in place before queueActions, which
 * reads NextSkillID to decide who goes first. Once hasNextWave is set, the rest of the turn is
 * dropped and run begins another.
 */
#include "battle/turn_loop.h"

#include "battle/buff_ids.h"
#include "battle/buff_manager.h"
#include "battle/guild_skill_manager.h"
#include "battle/screen/ui_battle_guild_skill.h"
#include "battle/turn_commands.h"
#include "core/caption.h"
#include "net/card.h"
#include "net/player_data.h"

namespace {

// Commands of the map's scripts that are no skills.
constexpr int kDoNothing = 69997;
constexpr int kShowHint = 69998;  // in place of a target: the number of the hint
// No script command like the two above, but the id of a guild skill: useGuildSkill compares it and
// flips the order of speed.
constexpr int kReverseOrder = 64020;

// Periodic skills fire on a unit's first turn and then every `cd` turns.
bool isDue(const SkillData::Information& skill, const BattleUnitData& unit) {
    if (!skill.IsPassive()) return false;
    // useMemorySkills raises stayTurn before it asks, so a unit's first turn counts as 1. With cd
    // 3 the skill fires at 1, 4 and 7. With cd 0 it fires at 1 alone, and the remainder is not
    // reached, which would divide by zero.
    return skill.cd == 0 ? unit.stayTurn == 1 : (unit.stayTurn - 1) % skill.cd == 0;
}

// A buff that keeps the unit from acting in this turn, or 0. Some do so with a chance in a hundred.
int stoppingBuff(const BattleUnitData& unit) {
    for (const Shared<Buff>& buff : unit.buffs()) {
        const int id = buff->BuffID;
        const int chance = BuffId::stopChance(id);
        // A chance of 100 or 0 is settled without drawing a number, and the first buff that stops
        // the unit ends the search. Changing the order of these tests would shift the random
        // numbers for the rest of the battle.
        if (chance == 100 || (chance > 0 && BattleFormula::RandomRange_int(0, 100) < chance)) return id;
    }
    return 0;
}

}  // namespace

Routine TurnLoop::run() {
    co_await beginBattle();
    while (true) co_await playTurn();
}

Routine TurnLoop::playTurn() {
    co_await startTurn();
    co_await useMemorySkills();
    co_await HandleGVG();
    if (hasNextWave) co_return;
    TurnCommands commands(battle);
    if (battle.isReplay)
        co_await commands.readRecord();
    else
        co_await commands.take();
    co_await useGuildSkill();
    // Has to follow the guild skill, which may have reversed the order or added a unit.
    battle.SortAGI(battle.ListUnitData, true);
    co_await battle.WaitForSecondsGame(0.05);
    co_await usePassiveSkills();
    queueActions();
    while (!battle.Sorted.empty()) {
        const Unit unit = battle.takeNext();
        // It may have fallen since queueActions put it in the queue.
        if (unit->hp < 1) continue;
        co_await battle.WaitForSecondsGame(0.1);
        co_await act(unit);
        // When act brings on the next wave, endTurn is left out too, so the win conditions are not
        // judged for this turn.
        if (hasNextWave) co_return;
    }
    co_await endTurn();
}

Routine TurnLoop::useMemorySkills() {
    while (!battle.Sorted.empty()) {
        // The skills of the unit before may have changed speeds, so the rest of the queue is put
        // in order before the next one is taken.
        battle.sortQueueAgain();
        const Unit unit = battle.takeNext();
        if (!battle.isFighting(unit)) continue;
        // Must come before isDue, here and in usePassiveSkills, which reads the same count later
        // in the turn.
        unit->stayTurn++;
        for (const auto [card, skill] : unit->memorySkillList) {
            if (!isDue(*skill->sdo, *unit)) continue;
            battle.events.memorySkill(*unit, *skill->sdo);
            co_await useSkill(skill->sdo, unit);
        }
    }
}

Routine TurnLoop::useGuildSkill() {
    const Skill skill = UIBattleGuildSkill::NextSkill;
    if (!skill || !GuildSkillManager::CastSkill(skill, UIBattleGuildSkill::NextTarget)) co_return;
    const Shared<UserInfo> profile = battle.myPlayerData->profile;
    // useSkill needs a unit that acts, so one is made from the guild master's card.
    const Unit master = battle.addUnit(std::make_unique<BattleUnitData>(
        battle.map, New<BattleMapData::Information::PointData>(), profile->GetGuildMasterCardInfo(), New<PlayerData>(),
        profile->GetGuildMasterCardData(), 0));
    // Set by hand, because this unit does not come out of the queue through takeNext.
    battle.currentUnitData = master;
    master->NextSkillID = skill->id;
    master->NextTarget = UIBattleGuildSkill::NextTarget;
    if (skill->id == kReverseOrder) {
        // A toggle: a second use restores the usual order. It takes effect in this same turn, at
        // the next SortAGI.
        battle.isActionReverse = !battle.isActionReverse;
        battle.events.orderReversed();
    }
    battle.events.guildSkill(*master, *skill);
    co_await useSkill(skill, master);
}

Routine TurnLoop::usePassiveSkills() {
    while (!battle.Sorted.empty()) {
        if (battle.passivePhaseSortAgi() >= 1) battle.sortQueueAgain();
        const Unit unit = battle.takeNext();
        if (!battle.isFighting(unit)) continue;
        Skill last;  // of several, only the last one counts
        for (const auto& skill : unit->passiveSkillList)
            if (skill->sdo->IsPassive()) last = skill->sdo;
        List<Skill> own = kEmpty;
        if (last) own.add(last);
        for (const auto& skill : unit->awakenedSkillList) own.add(skill->sdo);
        for (const Skill& skill : own) {
            // Asked again before each skill, since the one before may have cost the unit its place
            // in the fight.
            if (!battle.isFighting(unit) || !isDue(*skill, *unit)) continue;
            battle.events.passiveSkill(*unit, *skill);
            co_await useSkill(skill, unit);
        }
    }
}

Routine TurnLoop::useSkill(Skill skill, Unit unit) {
    battle.turnBaseBattleUI->ShowSkillNameLabel(skill->GetName());
    battle.allowAnswers();
    co_await battle.DoAction(skill, unit, nullptr, false);
    co_await battle.WaitForSecondsGame(0.5);
    battle.turnBaseBattleUI->CloseSkillNameLabel();
}

// The fastest first, but some skills act before all others.
void TurnLoop::queueActions() {
    battle.SortAGI(battle.ListUnitData, false);
    battle.Sorted.clear();
    const auto sequenceOf = [](const Unit& unit) {
        const Skill skill = TurnBaseBattleController::skillOf(unit->NextSkillID);
        // Anything outside 1 to 3 counts as 0, the ordinary group; otherwise the loop below would
        // pass the unit over and it would not act.
        return skill && skill->actionSequence >= 1 && skill->actionSequence <= 3 ? skill->actionSequence : 0;
    };
    // Four passes over the list that SortAGI has just ordered, so speed decides within a group.
    // With A at speed 50 and sequence 0, B at 40 and 2, C at 30 and 3, the queue is C, B, A.
    for (int sequence = 3; sequence >= 0; sequence--)
        for (const Unit& unit : battle.ListUnitData)
            if (battle.IsExsistUnit(unit) && sequenceOf(unit) == sequence) battle.Sorted.push_back(unit);
}

Routine TurnLoop::act(Unit unit) {
    if (const int buff = stoppingBuff(*unit)) {
        battle.events.stopped(*unit, buff);
        battle.GetUnit(unit)->shake(0.83f, 30);
        co_await battle.WaitForSecondsGame(1.6);
        co_return;
    }
    int hint = 0;
    if (!battle.map->script.empty() && unit->Team != 0 && askScript(unit, hint)) {
        const std::string text = Caption::Get("BattleHint_" + std::to_string(hint));
        battle.turnBaseBattleUI->PrintLog(text, kWhite);
        co_await battle.turnBaseBattleUI->ShowHintObject(text, 3.2f);
        co_return;
    }
    if (unit->NextSkillID == kDoNothing) co_return;
    Skill skill = payForSkill(unit);
    if (!skill) co_return;
    do {
        // Cleared before each pass, so that only a skill set during this action is played next.
        // Such follow-ups do not go through payForSkill again.
        battle.killReActiveSkill = nullptr;
        co_await useSkill(skill, unit);
        if (battle.killReActiveSkill) skill = battle.killReActiveSkill;
    } while (battle.killReActiveSkill);
    // Sorting looks at speed alone and would undo the groups of queueActions, so a skill with a
    // sequence leaves the queue as it stands.
    if (skill->actionSequence == 0) battle.sortQueueAgain();
    co_await HandleGVG();
}

// Lets the map's script command an enemy. True: it only wants to show a hint.
bool TurnLoop::askScript(Unit unit, int& hint) {
    int target = -1;
    unit->NextTarget = nullptr;
    battle.lua.Call(battle.TurnCount, unit->number, unit->NextSkillID, target);
    // The script's second answer has two meanings: the number of a hint with kShowHint, otherwise
    // the number of the unit to aim at, which is not its index in the list.
    hint = target;
    if (unit->NextSkillID != -1)
        unit->NextTarget =
            battle.ListUnitData.find([&](const Unit& u) { return u->number == target && battle.IsExsistUnit(u); });
    return unit->NextSkillID == kShowHint;
}

// The chosen skill, or the one that the unit can use instead.
TurnLoop::Skill TurnLoop::payForSkill(Unit unit) {
    const Figure figure = battle.GetUnit(unit);
    const Skill chosen = battle.skillOf(unit->NextSkillID);
    const bool isSealed = unit->holds(BuffId::NO_ULTIMATE);
    const bool isUltimate = unit->SkillList.size() >= 2 && unit->SkillList[1]->ID == unit->NextSkillID;
    // With 60 points and a chosen skill that costs 100, this test fails and so does the next one,
    // and the unit falls back on its first skill.
    if (chosen && unit->mp >= chosen->mpCost && !(isSealed && figure->canCastUltimateSkill && isUltimate)) {
        figure->DoCharge(chosen->mpCost);
        if (isUltimate)
            figure->PlayCVSkill();
        else if (unit->SkillList.size() >= 2)
            figure->PlayCVAttack();
        return chosen;
    }
    if (unit->hasUltimateSkill() && figure->canCastUltimateSkill && unit->mp >= 100 && !isSealed) {
        figure->PlayCVSkill();
        return unit->SkillList[1]->sdo;
    }
    // Without a skill there is nothing to do, and act ends on the null.
    if (unit->SkillList.empty()) return nullptr;
    figure->PlayCVAttack();
    return unit->SkillList[0]->sdo;
}

Routine TurnLoop::endTurn() {
    using Win = BattleMapData::Information::WinCondition;
    const int turn = battle.TurnCount, maxTurn = battle.map->maxTurn;
    // Every condition must hold at once. With a parameter of 5, WipeEnemyInTurns needs the enemies
    // dead by turn 5, while SurviveTurns needs someone of team 0 alive at turn 5 or later. A
    // condition of another kind is not met here, which leaves the verdict to the turn limit or to
    // a side that is gone.
    bool allMet = true;
    for (size_t i = 0; i < battle.map->winType.size(); i++) {
        const Win condition = battle.map->winType[i];
        const List<int> param = battle.map->_winParam.get(int(i));
        const int turns = param.empty() ? 0 : param[0];
        if (condition == Win::WipeEnemyInTurns)
            allMet = allMet && battle.IsAllDead(1) && turn <= turns;
        else
            allMet = allMet && condition == Win::SurviveTurns && !battle.IsAllDead(0) && turn >= turns;
    }
    // Without a limit, a battle that has lost a side would go on forever.
    if (allMet || (maxTurn <= 0 && battle.IsAllDead(1)))
        co_await battle.finish(BATTLE_RESULT::WIN);
    else if (maxTurn > 0 ? turn >= maxTurn : battle.IsAllDead(0))
        co_await battle.finish(BATTLE_RESULT::LOSE);
}

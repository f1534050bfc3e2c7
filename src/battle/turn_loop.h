#pragma once
#include "battle/turn_base_battle_controller.h"

// Plays one battle, turn by turn. The order of its steps is the order in which a battle draws its random numbers and
// writes its log: it may never change.
class TurnLoop {
public:
    explicit TurnLoop(TurnBaseBattleController& battle) : battle(battle) {}
    Routine run();  // ends only by an error; the end of a battle stops all its tasks

private:
    using Unit = TurnBaseBattleController::Unit;
    using Figure = TurnBaseBattleController::Figure;
    using Skill = TurnBaseBattleController::Skill;

    // --- turn_start.cpp
    Routine beginBattle();
    Routine showOpponent();
    void addKnightSkills();
    Routine startTurn();
    void makeRoomForEnemies();
    Routine refreshUnit(Unit unit);
    Routine applyOverTime(Unit unit, Shared<BuffData::Information> info);

    // --- turn_loop.cpp
    Routine playTurn();
    Routine useMemorySkills();
    Routine useGuildSkill();
    Routine usePassiveSkills();
    Routine useSkill(Skill skill, Unit unit);
    void queueActions();
    Routine act(Unit unit);
    bool askScript(Unit unit, int& hint);
    Skill payForSkill(Unit unit);
    Routine endTurn();

    // --- battle_waves.cpp
    Routine HandleGVG();
    Routine checkSeries();
    Routine checkWaves();

    TurnBaseBattleController& battle;
    bool hasNextWave = false;  // a new turn begins
};

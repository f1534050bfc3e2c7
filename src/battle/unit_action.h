#pragma once
#include "battle/turn_base_battle_controller.h"

// One unit's use of one skill: on itself, then on each target.
class UnitAction {
public:
    using Unit = TurnBaseBattleController::Unit;
    using Skill = TurnBaseBattleController::Skill;

    // imposedTarget, isAnswer: of actions that answer another one.
    UnitAction(TurnBaseBattleController& battle, Skill skill, Unit unit, Unit imposedTarget, bool isAnswer);
    Routine run();

private:
    void giveItselfBuffs(const List<int>& ids);
    Routine showCutIn();
    Routine showModel();
    List<Unit> chooseTargets();
    List<Unit> unitsInReach() const;
    Unit chosenTarget() const;
    List<Unit> ownSideInConfusion() const;
    Unit taunter() const;

    TurnBaseBattleController& battle;
    const Skill skill;
    const Unit unit;
    const Unit imposedTarget;
    const bool isAnswer;
    const TurnBaseBattleController::Figure figure;  // none: the player's guild master acts
};

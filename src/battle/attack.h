#pragma once
#include "battle/turn_base_battle_controller.h"

// One skill on one target: every hit of it, what the hits set off, and the answers of both sides.
class Attack {
public:
    using Unit = TurnBaseBattleController::Unit;
    using Figure = TurnBaseBattleController::Figure;
    using Skill = TurnBaseBattleController::Skill;

    // number: which target of the action this is.
    Attack(TurnBaseBattleController& battle, Unit attacker, Unit target, Skill skill, int number);
    Routine run();

private:
    using Condition = TurnBaseBattleController::DepartureCondition;

    Routine showHitEffect();
    Routine hit();
    Routine revive();
    Routine answer();

    // --- attack_hit.cpp
    Routine takeEffect();
    Routine heal();
    Routine damage();
    double multipliedDamage(bool& isCritical, std::string& elementText, Color& elementColor);
    int lockHP(int damage);
    Routine drain();
    void changeBuffs();
    void giveBuffs(const List<int>& ids, double rate);
    int afterScript();
    Vec3 comboOffset() const { return {0, 50.0f * float(skill->combo - comboLeft), 0}; }

    // --- attack_end.cpp
    Routine die();
    Routine leaveField();
    void earnFollowUp();

    TurnBaseBattleController& battle;
    const Unit attacker, target;
    const Skill skill;
    const int number;
    const Figure attackerFigure, figure;
    const Shared<BattleSkillData> own;  // the skill as the attacker has it
    const bool isAssist, isHeal;

    int comboLeft;
    int hpBefore = 0;    // of the target, at this hit
    double amount = 0;   // of this hit
    Ref<Object> impact;  // the effect, unless it serves other targets too
    bool isRevived = false;
    bool hasCried = false;          // once for the whole attack
    List<int> followUps, counters;  // skills that the attacker and the target will answer with
};

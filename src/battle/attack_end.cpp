#include "battle/attack.h"
#include "battle/buff_manager.h"

Routine Attack::die() {
    target->mp = 0;
    BuffManager::GetInstance()->RemoveBuff(target->key);
    figure->RefreshBuff();
    battle.events.killed(*target);
    if (target->Team != 0) co_await leaveField();
    if (target->Team == 0) figure->rest();  // lies there
    figure->PlayCVDead();
    if (attackerFigure) attackerFigure->DoCharge(-20);
    earnFollowUp();
}

// Enemies disappear, and those that they called fall with them. The player's units stay where they fell.
Routine Attack::leaveField() {
    co_await battle.WaitForSecondsGame(0.25);
    figure->leave(0.25f);
    for (const Unit& unit : battle.ListUnitData) {
        const Figure called = battle.GetUnit(unit);
        if (!called || unit->Team != target->Team || unit->HostTarget != target) continue;
        unit->hp = 0;
        called->leave(0.14f);
        co_await battle.WaitForSecondsGame(0.15);
        called->object().destroy();
    }
    co_await battle.WaitForSecondsGame(0.3);
    figure->object().destroy();
}

// A kill may earn the attacker another skill at once, if there is still somebody to use it on.
void Attack::earnFollowUp() {
    battle.killReActiveSkill = battle.skillOf(skill->killSkillID);
    if (skill->target == -1) return;
    const bool onOwnSide = skill->target <= 0;
    const bool hasTarget = battle.ListUnitData.any(
        [&](const Unit& unit) { return (unit->Team == attacker->Team) == onOwnSide && battle.isFighting(unit); });
    if (!hasTarget) battle.killReActiveSkill = nullptr;
}

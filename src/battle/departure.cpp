/*
 * Compares a unit's buffs with something it did or suffered, takes stacks from those that match,
 * gives the buffs that follow and returns the counter skills to the caller. It changes the
 * BuffManager and reports to events on the way, and refreshes the figure once at the end.
 */
#include <algorithm>

#include "battle/buff_manager.h"
#include "battle/turn_base_battle_controller.h"

// What a unit does or suffers can use up one of its buffs, which then gives it others and calls for a skill.
List<int> TurnBaseBattleController::DepartureConditionBuff(Figure bu, DepartureCondition condition, Skill triggerSDO,
                                                           int skill_id) {
    List<int> skills;
    if (!bu || !bu->Data) return skills;
    const bool isSuffered = condition == DepartureCondition::BeenAttack || condition == DepartureCondition::BeenHeal;
    // Passive skills can set off only the two conditions that a unit suffers.
    if (triggerSDO->IsPassive() && !isSuffered) return skills;

    const BattleUnitData& unit = *bu->Data;
    BuffManager& buffs = *BuffManager::GetInstance();
    // The loop runs over a separate list, so buffs given inside it are not tested in the same
    // call.
    for (const Shared<Buff>& buff : unit.buffs()) {
        const auto info = BuffData::GetInstance()->GetDataInfo(buff->BuffID);
        if (!info) continue;
        int times = 0;
        for (const int id : info->departureCondSkills) times += id == skill_id;
        const bool isNamed = condition == DepartureCondition::Skill && times > 0;
        if (info->departureCond != int(condition) && !isNamed) continue;

        // A skill listed twice takes 2 stacks; a match by condition alone takes 1. A global buff
        // is not the unit's own, so nothing is removed or reported, but what follows from it still
        // happens.
        if (buffs.RemoveBuffStack(unit.key, buff->BuffID, std::max(times, 1))) {
            showEffect("Effects/DepartureBuffFX", bu);
            events.lostBuff(unit, *info);
        }
        for (const int given : info->departureBuff) {
            buffs.AddBuff(unit.key, given, unit.key, info->maxStack, info->turn, 1);
            events.gotBuff(unit, *info);
        }
        if (info->departureCounterSkill != 0) skills.add(info->departureCounterSkill);
    }
    bu->RefreshBuff();
    return skills;
}

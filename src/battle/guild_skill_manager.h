#pragma once
#include "battle/battle_unit_data.h"
#include "masterdata/skill_data.h"

// The player's own skills in battle: the points that they cost, and the turns until they can be used again.
class GuildSkillManager {
public:
    using Skill = Shared<SkillData::Information>;

    static int MaxSP, SP;
    static GuildSkillManager* GetInstance();

    List<Skill> GetSkill();  // those that can be picked
    static void InitAbility();
    void UpdateTurn();
    int GetColdDownTime(int id) const { return ColdDownTimes.get(id); }
    // Books the cost and the cooldown; false: it cannot be used now.
    static bool CastSkill(const Skill& sdo, Ref<BattleUnitData> target);

private:
    Map<int, int> ColdDownTimes;
};

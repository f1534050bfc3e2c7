/*
 * Starts a skill at its opening cooldown and tells whether its unit can pay for it now.
 */
#include "battle/battle_skill_data.h"

#include "battle/battle_unit_data.h"

BattleSkillData::BattleSkillData(int id, int _enhance)
    : ID(id), Enhance(_enhance), sdo(SkillData::GetInstance()->GetDataInfo(id)) {
    CD = sdo->preCD;
}

bool BattleSkillData::CanUse(const BattleUnitData& data) const {
    // Enhance 0 asks for the cost at level 1.
    if (CD > 0 || data.mp < sdo->GetMPCost(Enhance + 1)) return false;
    return sdo->costBuff == 0 || data.holds(sdo->costBuff);
}

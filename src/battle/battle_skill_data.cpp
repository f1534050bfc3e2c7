#include "battle/battle_skill_data.h"

#include "battle/battle_unit_data.h"
#include "battle/buff_manager.h"

BattleSkillData::BattleSkillData(int id, int _enhance)
    : ID(id), Enhance(_enhance), sdo(SkillData::GetInstance()->GetDataInfo(id)) {
    CD = sdo->preCD;
}

bool BattleSkillData::CanUse(const BattleUnitData& data) const {
    if (CD > 0 || data.mp < sdo->GetMPCost(Enhance + 1)) return false;
    if (sdo->costBuff == 0) return true;
    return data.buffs().any([&](const Shared<Buff>& buff) { return buff->BuffID == sdo->costBuff; });
}

/*
 * Loads the buff rows from JSON, finds them by id or as knight skills, and works out a single
 * buff's chance and element boost.
 */
#include "masterdata/buff_data.h"

#include "battle/battle_formula.h"

DEFINE_RECORD(BuffData::Information)

BuffData* BuffData::GetInstance() { return instanceOf<BuffData>(); }
void BuffData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<BuffData::Information> BuffData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing Buff Information: ", id);
}

List<Shared<BuffData::Information>> BuffData::GetDataInfos(const List<int>& ids) const { return byId.among(ids); }

List<Shared<BuffData::Information>> BuffData::GetKnightSkills() const {
    return rows.where([](const Information& buff) { return buff.learnPoint > 0; });
}

// A buff that is always given takes no draw: battles run again from their seed and count every one.
bool BuffData::Information::TriggerBuff_random() const {
    // The order of the two tests matters: a rate of 0 or below returns before the draw, while a
    // rate of 1 still uses one up. A rate of 0.3 passes on a draw of 0.25 and fails on 0.4.
    return rate <= 0 || rate >= BattleFormula::RandomRange_double(0, 1);
}

double BuffData::Information::GetBuffDamageBoostByElement(int element) const {
    switch (element) {
        case 0: return rateElem0;
        case 1: return rateElem1;
        case 2: return rateElem2;
        default: return 0;
    }
}

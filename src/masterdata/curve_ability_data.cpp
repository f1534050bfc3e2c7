/*
 * Loads stat rows and finds them either as a whole curve, by two types, or as a single point, by
 * the two types and the step.
 */
#include "masterdata/curve_ability_data.h"

DEFINE_RECORD(CurveAbilityData::Information)

CurveAbilityData* CurveAbilityData::GetInstance() { return instanceOf<CurveAbilityData>(); }
void CurveAbilityData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<CurveAbilityData::Information>> CurveAbilityData::GetDataInfos(int type1, int type2) const {
    return byTypes.all(type1, type2);
}

Shared<CurveAbilityData::Information> CurveAbilityData::GetDataInfo(int type1, int type2, int ordinal) const {
    // Gives null without a warning here, so callers must check the result.
    return byStep.find(type1, type2, ordinal);
}

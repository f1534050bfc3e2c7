/*
 * Loads curves of whole numbers and returns all points of a type or the point at one exact step.
 */
#include "masterdata/curve_data.h"

DEFINE_RECORD(CurveData::Information)

CurveData* CurveData::GetInstance() { return instanceOf<CurveData>(); }
void CurveData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<CurveData::Information>> CurveData::GetDataInfos(int type) const { return byType.all(type); }

Shared<CurveData::Information> CurveData::GetDataInfo(int type, int ordinal) const {
    auto found = byStep.find(type, ordinal);
    // Missing steps are reported but not filled in from a neighbour; curveValue does that.
    if (!found) logWarning(format("Missing CurveData Information. type:{0}, ordinal:{1}", type, ordinal));
    return found;
}

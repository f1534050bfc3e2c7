/*
 * Loads the VIP rows and answers by type, by level, or by both, each through its own index over
 * the same rows.
 */
#include "masterdata/vip_curve_data.h"

DEFINE_RECORD(VIPCurveData::Information)

VIPCurveData* VIPCurveData::GetInstance() { return instanceOf<VIPCurveData>(); }
void VIPCurveData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<VIPCurveData::Information>> VIPCurveData::GetDataInfos(TYPE type) const { return byType.all(type); }

Shared<VIPCurveData::Information> VIPCurveData::GetDataInfo(TYPE type, int ordinal) const {
    // Both must match exactly: a level without a row gives null and a warning, not the row of a
    // lower level.
    auto found = byStep.find(type, ordinal);
    if (!found) logWarning(format("Missing CurveData Information. type:{0}, ordinal:{1}", int(type), ordinal));
    return found;
}

List<Shared<VIPCurveData::Information>> VIPCurveData::GetDataInfoByLevel(int ordinal) const {
    return byLevel.all(ordinal);
}

/*
 * Loads the rows of flag pictures and flag colours from JSON and answers lookups through indexes
 * over them. A single row that is not found is logged and comes back null. GetFlagColor turns that
 * null into transparent, so its callers need no check.
 */
#include "masterdata/knight_flag_data.h"

DEFINE_RECORD(KnightFlagData::Information)

KnightFlagData* KnightFlagData::GetInstance() { return instanceOf<KnightFlagData>(); }
void KnightFlagData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<KnightFlagData::Information> KnightFlagData::GetDataInfo(int id, KnightFlagType type) const {
    auto found = byIdAndType.find(id, type);
    if (!found) logWarning(format("Missing KnightFlagData Information, id({0}), type({1})", id, type));
    return found;
}

List<Shared<KnightFlagData::Information>> KnightFlagData::GetDataInfos(KnightFlagType type) const {
    return byType.all(type);
}

DEFINE_RECORD(ColorSettingData::Information)

ColorSettingData* ColorSettingData::GetInstance() { return instanceOf<ColorSettingData>(); }
void ColorSettingData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<ColorSettingData::Information> ColorSettingData::GetDataInfo(int id) const {
    auto found = byId.find(id);
    if (!found) logWarning(format("Missing ColorSettingData Information, id({0})", id));
    return found;
}

Color ColorSettingData::GetFlagColor(int id) const {
    const auto found = GetDataInfo(id);
    return found ? found->color() : kTransparent;
}

const Color& ColorSettingData::Information::color() const {
    // Transparent marks a colour that is not built yet. Once built it stays with the shared row,
    // so later changes to red, green or blue would not show.
    if (_color == kTransparent) _color = Color::bytes(red, green, blue);
    return _color;
}

/*
 * Looks up passes by id and words their length in days.
 */
#include "masterdata/qualification_data.h"

#include <cstdlib>

#include "core/caption.h"
#include "core/language_loader.h"
#include "engine/text/format.h"

DEFINE_RECORD(QualificationData::Information)

QualificationData* QualificationData::GetInstance() { return instanceOf<QualificationData>(); }
void QualificationData::SetDataInfo(const std::string& json) { rows.load(json); }

Text QualificationData::termOf(int minutes) {
    constexpr int kEndless = 36499;  // days
    // Whole days only: 43200 minutes give 30, -2000 give 1, and less than a day gives 0 with the
    // singular unit.
    const int days = std::abs(minutes / 1440);
    // From 36500 days on, in either direction, a pass counts as having no end.
    if (days > kEndless) return "";
    const Text unit = Caption::Get(days > 1 ? "ui_time_days" : "ui_time_day");
    return minutes < 0 ? Caption::Get("ui_qualify_time_hint", days, unit) : Text(format("+{0} {1}", days, unit));
}

Shared<QualificationData::Information> QualificationData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing Qualification Information: ", id);
}

List<Shared<QualificationData::Information>> QualificationData::GetDataInfos(const List<int>& ids) const {
    // Each row comes once and in table order, not in the order of ids; unknown ids are dropped
    // without a warning.
    return byId.among(ids);
}

std::string QualificationData::Information::GetTitle() const {
    return LanguageLoader::GetInstance()->GetCaption(command_iconName);
}

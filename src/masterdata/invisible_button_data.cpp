#include "masterdata/invisible_button_data.h"

#include "core/project_config.h"
#include "core/time_period.h"
#include "engine/device/device.h"
#include "engine/text/text_tools.h"

DEFINE_RECORD(InvisibleButtonData::Information)

InvisibleButtonData* InvisibleButtonData::GetInstance() { return instanceOf<InvisibleButtonData>(); }
void InvisibleButtonData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<InvisibleButtonData::Information> InvisibleButtonData::GetDataInfo(std::string_view key) const {
    const std::string platformKey = "$" + std::string(Device::kPlatformName);
    return byKey.first("Missing InvisibleButtonData Information: ",
                       replaceAll(ProjectConfig::editionKey(key), "$", platformKey));
}

Shared<TimePeriod> InvisibleButtonData::Information::time() const {
    if (!_time) _time = New<TimePeriod>(dateBegin, dateEnd, weekdays, hourBegin, hourEnd, 0);
    return _time;
}

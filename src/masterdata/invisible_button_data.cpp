/*
 * Looks up a button's switch under a key that is first fitted to the edition and then to the
 * platform.
 */
#include "masterdata/invisible_button_data.h"

#include "core/project_config.h"
#include "engine/device/device.h"
#include "engine/text/text_tools.h"

DEFINE_RECORD(InvisibleButtonData::Information)

InvisibleButtonData* InvisibleButtonData::GetInstance() { return instanceOf<InvisibleButtonData>(); }
void InvisibleButtonData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<InvisibleButtonData::Information> InvisibleButtonData::GetDataInfo(std::string_view key) const {
    // The "$" is kept in front of the name, so on a platform named "X" the key "shop$" becomes
    // "shop$X".
    const std::string platformKey = "$" + std::string(Device::kPlatformName);
    return byKey.findOrWarn("Missing InvisibleButtonData Information: ",
                            replaceAll(ProjectConfig::editionKey(key), "$", platformKey));
}

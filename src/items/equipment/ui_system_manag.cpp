/*
 * Switches the menu off for ids 51501 to 51598, both included, and on for others, provided the
 * page's index is 0.
 */
#include "items/equipment/ui_system_manag.h"

#include "engine/base/log.h"
#include "items/equipment/ui_equipment_info.h"

DEFINE_COMPONENT(UISystemManag)

void UISystemManag::uiEquipInfoClickBtn() {
    constexpr int kFirstFixed = 51501, kLastFixed = 51598;
    if (!uiEquipInfo || !equipMenu) return logWarning("請確認 uiEquipInfo 或 equipMenu 的存在");
    if (uiEquipInfo->index == 0) equipMenu->active(uiEquipInfo->id < kFirstFixed || uiEquipInfo->id > kLastFixed);
}

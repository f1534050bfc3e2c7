/*
 * Shows the sprite and name of a gear type, and hides the whole object when the id has no data.
 */
#include "items/equipment/ui_equip_type.h"

#include "masterdata/equip_type_data.h"

DEFINE_COMPONENT(UIEquipType)

void UIEquipType::Setup(int typeId) {
    const auto info = EquipTypeData::GetInstance()->GetDataInfo(typeId);
    object().active(info != nullptr);
    if (!info) return;
    info->GetSprite(icon);
    typeName->text(info->GetName());
}

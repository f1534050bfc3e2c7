/*
 * Loads the types of equipment and finds them by id or by whether they count as ordinary
 * equipment. The flag lookup scans the table, and GetNotEquipmentID reduces its result to ids.
 */
#include "masterdata/equip_type_data.h"

DEFINE_RECORD(EquipTypeData::Information)

EquipTypeData* EquipTypeData::GetInstance() { return instanceOf<EquipTypeData>(); }
void EquipTypeData::SetDataInfo(const std::string& json) { rows.load(json); }

EquipTypeData::Row EquipTypeData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing EquipType Information: ", id);
}

List<EquipTypeData::Row> EquipTypeData::GetDataInfo(bool isntEquipment) const {
    return rows.where([&](const Information& type) { return type.isntEquipment == isntEquipment; });
}

List<int> EquipTypeData::GetNotEquipmentID(bool isntEquipment) const {
    // The ids follow the order of the rows; without a match the list is empty.
    List<int> ids;
    for (const Row& type : GetDataInfo(isntEquipment)) ids.add(type->id);
    return ids;
}

#pragma once
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

// The types of equipment.
class EquipTypeData {
public:
    struct Information : SerialDataInfo {
        RECORD(Information, SerialDataInfo)
        FIELD(bool, isntEquipment) = false;  // worn, but no ordinary equipment
        FIELD(bool, isWeapon) = false;
    };

    static EquipTypeData* GetInstance() { return instanceOf<EquipTypeData>(); }
    void SetDataInfo(const std::string& json) { rows.load(json); }
    const List<Shared<Information>>& GetTable() const { return rows.list(); }
    Shared<Information> GetDataInfo(int id) const { return byId.first("Missing EquipType Information: ", id); }
    List<Shared<Information>> GetDataInfo(bool isntEquipment) const;
    List<int> GetNotEquipmentID(bool isntEquipment) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};

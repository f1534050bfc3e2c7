/*
 * Describes the types that pieces of equipment refer to by id. EquipmentData uses them to decide
 * which pieces count towards stats and which detail page a piece opens.
 */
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

    using Row = Shared<Information>;

    static EquipTypeData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Row> GetTable() const { return rows.list().copy(); }
    Row GetDataInfo(int id) const;
    List<Row> GetDataInfo(bool isntEquipment) const;
    // The ids of the types whose flag equals the argument: true gives those that are no ordinary
    // equipment.
    List<int> GetNotEquipmentID(bool isntEquipment) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};

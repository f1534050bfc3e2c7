#pragma once
#include "core/time_columns.h"
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Switches lobby buttons on and off, also for a time.
class InvisibleButtonData {
public:
    struct Information : TimeColumns {
        RECORD(Information)
        FIELD(Text, key);
        FIELD(bool, invisible) = false;
        COLUMNS(TimeColumns)
    };

    static InvisibleButtonData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    // A key that ends in "@" names the row of this edition; "$" stands for "$" and the platform's name.
    Shared<Information> GetDataInfo(std::string_view key) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::key> byKey{rows};
};

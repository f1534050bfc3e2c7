/*
 * Declares the table of task groups: rows loaded from JSON, an index by id over them, and a period
 * for each group that is built when first asked for.
 */
#pragma once
#include "core/time_columns.h"
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

class TimePeriod;

// Tasks that are shown together on a page.
class TaskGroupData {
public:
    struct Information : SerialDataInfo, TimeColumns {
        RECORD(Information, SerialDataInfo)
        FIELD(int, category) = 0;
        // Left out by GetDataInfos_active only; GetTable and the lookups by id still give such a
        // group.
        FIELD(bool, invisible) = false;
        FIELD(int, cashierID) = -1;
        COLUMNS(TimeColumns)
        FIELD(Text, viewDateEnd);  // shown until then; empty: dateEnd

        Shared<TimePeriod> viewTime() const;

    private:
        // Mutable, as the const viewTime fills it; null until then.
        mutable Shared<TimePeriod> _viewTime;
    };

    static TaskGroupData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetDataInfo(int id) const;
    List<Shared<Information>> GetDataInfos(const List<int>& ids) const;
    List<Shared<Information>> GetDataInfos_active() const;

private:
    // Must stay above byId, which is constructed from it.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};

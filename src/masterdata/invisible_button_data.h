#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

class TimePeriod;

// Switches lobby buttons on and off, also for a time.
class InvisibleButtonData {
public:
    struct Information {
        RECORD(Information)
        FIELD(Text, key);
        FIELD(bool, invisible) = false;
        FIELD(Text, dateBegin);
        FIELD(Text, dateEnd);
        FIELD(List<int>, weekdays);
        FIELD(int, hourBegin) = 0;
        FIELD(int, hourEnd) = 0;

        Shared<TimePeriod> time() const;

    private:
        mutable Shared<TimePeriod> _time;
    };

    static InvisibleButtonData* GetInstance();
    void SetDataInfo(const std::string& json);
    const List<Shared<Information>>& GetTable() const { return rows.list(); }
    // A key that ends in "@" names the row of this edition; "$" stands for "$" and the platform's name.
    Shared<Information> GetDataInfo(std::string_view key) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::key> byKey{rows};
};

/*
 * Stores curves as rows of type, step and number. One index gathers the points of a curve, the
 * other finds a single point by its exact step.
 */
#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Whole numbers by type and step.
class CurveData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, type) = 0;
        FIELD(int, ordinal) = 0;
        FIELD(int, param) = 0;
    };

    static CurveData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(int type) const;
    // Null when the curve has no row at exactly this ordinal, even if lower steps exist.
    Shared<Information> GetDataInfo(int type, int ordinal) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type> byType{rows};
    RowIndex<Information, &Information::type, &Information::ordinal> byStep{rows};
};

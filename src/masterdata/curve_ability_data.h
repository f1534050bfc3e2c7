/*
 * Holds curves whose points are sets of whole-number stats rather than single numbers. Two indexes
 * over the same rows serve the two lookups, one for the points of a curve and one for a single
 * point.
 */
#pragma once
#include "masterdata/ability_status.h"
#include "masterdata/master_table.h"

// Stats by two types and step.
class CurveAbilityData {
public:
    struct Information : AbilityStatus::ForInt {
        RECORD(Information, AbilityStatus::ForInt)
        FIELD(int, type1) = 0;
        FIELD(int, type2) = 0;
        FIELD(int, ordinal) = 0;

        // The row is itself the set of stats, so this returns its base part without a copy; the
        // reference lives as long as the row. The using line below keeps the overloads of the base
        // visible, which this declaration would otherwise hide.
        const AbilityStatus::ForInt& GetAbility() const { return *this; }
        using AbilityStatus::ForInt::GetAbility;
    };

    static CurveAbilityData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(int type1, int type2) const;
    Shared<Information> GetDataInfo(int type1, int type2, int ordinal) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type1, &Information::type2> byTypes{rows};
    RowIndex<Information, &Information::type1, &Information::type2, &Information::ordinal> byStep{rows};
};

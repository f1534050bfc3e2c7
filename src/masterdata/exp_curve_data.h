#pragma once
#include "engine/records/record.h"
#include "masterdata/master_table.h"

// Experience curves: level L of a curve ends where its row's totalExperience is reached.
class ExpCurveData {
public:
    struct Information {
        RECORD(Information)
        FIELD(int, curve) = 0;
        FIELD(int, level) = 0;
        FIELD(int, totalExperience) = 0;
    };

    static ExpCurveData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }

    // Sorted by totalExperience.
    List<Shared<Information>> GetDataInfos(int curve) const;
    int GetLevelByExp(int totalExp, int curve) const;
    int GetTotalExpByLevel(int level, int curve) const;

    // What was gained within the level, what the level spans, and the level as a number with a fraction, counted from
    // 0. Level -1 means the one that the experience has reached.
    int GetExpOfNowLevel(int curve, int experience, int level = -1) const;
    int GetExpOfNextLevel(int curve, int experience, int level = -1) const;
    double GetNowLevelRatioByExp(int curve, int experience, int level = -1) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::curve, &Information::totalExperience> byTotal{rows};
    RowIndex<Information, &Information::curve, &Information::level, &Information::totalExperience> byLevel{rows};
};

#pragma once
#include <array>

#include "engine/records/record.h"
#include "masterdata/master_table.h"

struct SerialDataInfo;
struct Stuff;

// What every step of raising something costs.
class RefineData {
public:
    struct Require {
        int id = 0;
        int amount = 0;
    };
    struct Information {
        RECORD(Information)
        FIELD(int, type) = 0;
        FIELD(double, probability) = 0;
        FIELD(int, enhanceValue) = 0;
        std::array<Require, 6> costs;  // "id_require1", "amount_require1" ...
        static void numberedKeys(NumberedKeys& keys);

        // Ids of 1 to 4 stand for something of the thing that is raised.
        List<Shared<Stuff>> GetAllRequire() const;
    };
    using Row = Shared<Information>;

    static RefineData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Row> GetTable() const { return rows.list().copy(); }
    List<Row> GetDataInfo(int type) const;
    Row GetDataInfo(int type, int enhanceValue) const;
    int GetEnhanceMax(int type) const;
    // The cost of the step for this thing ({} for none); empty without such a step, but never none. extraParam: its two
    // build ids, if any.
    List<Shared<Stuff>> GetRefineRequire(const SerialDataInfo& info_target, int type, int enhanceValue,
                                         const List<int>& extraParam = nullptr) const;
    static bool IsRequireHadOwn(int selfID, const List<Shared<Stuff>>& costs);

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type> byType{rows};
    RowIndex<Information, &Information::type, &Information::enhanceValue> byStep{rows};
};

struct RefineTypeAction {
    // What the step costs by the first of the types that the player can pay, or by the last one. For the rest see
    // RefineData::GetRefineRequire.
    static List<Shared<Stuff>> GetReplaceStuff(const SerialDataInfo& info_target, const List<int>& refineType,
                                               int enhanceValue, const List<int>& extraParam = nullptr);
};

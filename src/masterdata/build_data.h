#pragma once
#include "masterdata/ability_status.h"
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

class UILabel;
struct Asset;

// Random affixes of equipment. Their values are rolled from the piece's asset id, the same on every device.
class BuildData {
public:
    struct Information : SerialDataInfo, AbilityStatus::ForInt {
        RECORD(Information, SerialDataInfo)
        FIELD(int, conditionNumber) = 0;  // pieces that make the set active
        FIELD(List<int>, buffID);
        FIELD(int, grade) = -1;  // steps of the roll; 0: no roll, below: no stats
        COLUMNS(AbilityStatus::ForInt)
        FIELD(int, benefit) = 0;

        AbilityStatus::ForDouble GetStatus_base(std::string_view hashKey) const;
        // The stat's value after the roll: the record's value at best.
        double BuildRandom(std::string_view ability, std::string_view hashKey, double origValue, bool isInt) const;
        bool AbilityHasFloat() const { return grade >= 0; }
    };
    using Row = Shared<Information>;

    static BuildData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Row> GetTable() const { return rows.list().copy(); }
    Row GetDataInfo(int id) const;
    List<Row> GetDataInfos(const List<int>& builds) const;
    // What both affixes of a piece add.
    AbilityStatus::ForDouble GetStatus(const Asset& equip) const;

    static bool HasBuildID(int buildID, int buildID_suffix, bool zeroIsRandom);
    std::string GetPrefixName(int buildID, int buildID_suffix) const;
    // Shows the affixes' names before the name of the equipment; false when there are none.
    bool SetPrefixName_byID(const Ref<UILabel>& origName, const Ref<UILabel>& prefixLabel, int buildID,
                            int buildID_suffix, bool zeroIsRandom) const;
    bool SetPrefixName_byAsset(const Ref<UILabel>& origName, const Ref<UILabel>& prefixLabel,
                               const Shared<Asset>& equip) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
};

/*
 * Declares the table of VIP benefits, in which a row belongs to one type and one level. One set of
 * rows serves three indexes, so a load through SetDataInfo is the one source for every lookup.
 */
#pragma once
#include "masterdata/gift_contents.h"
#include "masterdata/master_table.h"

// What each VIP level brings.
class VIPCurveData {
public:
    enum class TYPE : int {
        BattleSpeed = 0,
        EquipLimit = 1,
        FriendLimit = 2,
        ShopDailyExtraContent = 3,
        ShopWeeklyExtraContent = 4,
        ExtraTitle = 5,
        LoginBonusExtraContent = 6,
        GuildSkillSPExtraAdd = 7,
        GuildPointExtraAdd = 8,
        PresetPage = 9,
    };
    struct Information : GiftContents {
        RECORD(Information, GiftContents)
        FIELD(TYPE, type) = TYPE::BattleSpeed;
        FIELD(int, ordinal) = 0;  // the VIP level
        FIELD(int, param1) = -1;
        FIELD(double, param2) = -1;
        FIELD(List<int>, param3);
    };

    static VIPCurveData* GetInstance();
    void SetDataInfo(const std::string& json);
    // The list is a copy, so a caller can sort or cut it without touching the table's own.
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(TYPE type) const;
    Shared<Information> GetDataInfo(TYPE type, int ordinal) const;
    List<Shared<Information>> GetDataInfoByLevel(int ordinal) const;

private:
    // Declared before the indexes because members are constructed in this order and each index
    // takes it.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type> byType{rows};
    // Keyed by the pair: type 1 with ordinal 3 is a different entry from type 3 with ordinal 1.
    RowIndex<Information, &Information::type, &Information::ordinal> byStep{rows};
    RowIndex<Information, &Information::ordinal> byLevel{rows};
};

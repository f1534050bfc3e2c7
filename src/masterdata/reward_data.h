#pragma once
#include "core/texts.h"
#include "masterdata/gift_contents.h"
#include "masterdata/master_table.h"

// Rewards by points: tiers with a name and an icon. A list of rewards has "stuffMax_rankRuleReward" slots.
class RewardPointData {
public:
    struct Information : GiftContents {
        RECORD(Information, GiftContents)
        FIELD(Text, type);
        FIELD(int, level) = 0;
        FIELD(int, curve) = 0;  // the experience curve that turns points into levels
        FIELD(Texts, rank);
        FIELD(Text, atlasName);
        FIELD(Text, iconName);

        std::string GetRankName() const;
    };

    static RewardPointData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(std::string_view type) const;
    // The tier that the points reach; the last one beyond all levels.
    Shared<Information> GetDataInfo(std::string_view type, int point) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type> byType{rows};
};

// Rewards by rank. A list of rewards has "stuffMax_rankReward" slots.
class RewardRankData {
public:
    struct Information : GiftContents {
        RECORD(Information, GiftContents)
        FIELD(Text, type);
        FIELD(int, rankStart) = 0;
        FIELD(int, rankEnd) = 0;
    };

    static RewardRankData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    List<Shared<Information>> GetDataInfos(std::string_view type) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type> byType{rows};
};

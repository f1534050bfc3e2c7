/*
 * Describes the areas and the table that finds them by id or category. An area carries its own
 * conditions (period, player level and quests to pass) and the name of the file that holds its
 * quests, by which BattleMapData decides whether to load another one. SetDataInfo has to fill the
 * table before the lookups can find anything.
 */
#pragma once
#include "core/time_columns.h"
#include "masterdata/display_rule.h"
#include "masterdata/master_table.h"
#include "masterdata/quest_progress.h"
#include "masterdata/serial_data_info.h"
#include "masterdata/transform_offset.h"

// The areas that group quests.
class BattleAreaData {
public:
    struct Information : SerialDataInfo, TimeColumns {
        // The tab functions know MAIN, OTHER and EVENT; the remaining categories turn into an
        // empty text and cannot be got back from one.
        enum class Category : int {
            NONE = 0,
            MAIN = 101,
            OTHER = 102,
            EVENT = 103,
            PVE_WB = 970,
            PVP_ARENA = 980,
            PVP_CASTLE = 990,
        };

        RECORD(Information, SerialDataInfo)
        FIELD(Category, category) = Category::NONE;
        FIELD(QuestsByArea, preBattle);  // must be passed
        FIELD(int, level) = 0;           // of the player
        FIELD(DisplayRule, displayRule) = DisplayRule::DEFAULT;
        COLUMNS(TimeColumns)
        FIELD(List<int>, cashierIDs);
        FIELD(Text, introPrefabBundle);
        FIELD(Text, introPrefabAsset);
        FIELD(bool, isVideo_intro) = false;
        FIELD(Text, mapPrefabBundle);
        FIELD(Text, mapPrefabAsset);
        FIELD(bool, isVideo_map) = false;
        FIELD(bool, keepInfo) = false;
        FIELD(Text, mapName);  // the file with its quests
        FIELD(Text, bgTexture);
        FIELD(Text, logoTexture);
        FIELD(Shared<TransformOffset>, bgOffset);
        FIELD(Shared<TransformOffset>, logoOffset);
        FIELD(int, memoryCategory) = 0;

        // progress: the player's own when none.
        bool CanOpenArea(const QuestProgress& progress = nullptr) const;
        // Sets both outputs whatever the outcome; the text holds the reasons gathered so far as
        // there are any.
        void GetLockStatus(Text& lockReason, bool& isLock) const;
        // The tabs of the quest selector.
        static std::string GetCategory(Category c);
        static Category GetCategory(std::string_view t);
    };

    static BattleAreaData* GetInstance();
    bool SetDataInfo(const std::string& json);
    // The list is a copy and can be changed freely, but the areas in it are shared with the table.
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    // None for an unknown id. Does not look at the period, unlike IsAvailableArea.
    Shared<Information> GetDataInfo(int areaID) const;
    bool IsAvailableArea(int areaID) const;
    std::string GetAreaName(int areaID) const;
    int GetLatestAreaByCategory(Information::Category category) const;

private:
    // Has to stay above the indexes: members are constructed in this order, and both indexes are
    // given this table.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
    RowIndex<Information, &Information::category> byCategory{rows};
};

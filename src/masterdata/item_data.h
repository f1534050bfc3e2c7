#pragma once
#include "masterdata/ability_status.h"
#include "masterdata/card_data.h"
#include "masterdata/master_table.h"
#include "masterdata/serial_data_info.h"

class TimePeriod;
struct Item;

// What a consumable item does: the values of its param1.
struct ItemParam_Consumable {
    static constexpr int ADD_AP = 1;
    static constexpr int ADD_CARD_EXP = 2;
    static constexpr int ATTRIBUTE = 100;
};

// The values of an item's usage.
enum class ItemUsage : int {
    None = -1,
    Currency = 0,
    Consumables = 1,
    Lottery = 2,
    CastleCard = 3,
    CastleMap = 4,
    Merge = 5,
    MemoryCardExp = 6,
    Skin = 7,
    Other = 99,
    CardSoul = 100,
    Title = 101,
    AbilityItem = 102,
    UnlockQuest = 103,
    MemoryCardSoul = 104,
    GachaBox = 600,
    KNIGHT_PT = 995,
    VIP_EXP = 996,
    GUILD_PT = 997,
    AP = 998,
    PLAYER_EXP = 999,
};
constexpr ItemUsage lastOf(ItemUsage) { return ItemUsage::PLAYER_EXP; }

struct ItemInformation : SerialDataInfo, AbilityStatus::ForInt {
    RECORD(ItemInformation, SerialDataInfo)
    FIELD(bool, isVisible) = false;
    FIELD(bool, needAsk) = false;
    FIELD(bool, showQuestAtSpeedAccess) = false;
    FIELD(int, usage) = 0;  // an ItemUsage
    FIELD(List<ItemUsage>, usage_extra);
    FIELD(int, maximum) = 0;
    FIELD(int, param1) = 0;  // param1 to paramA1 mean what the usage says
    FIELD(int, param2) = 0;
    FIELD(int, param3) = 0;
    FIELD(Text, paramS1);
    FIELD(List<int>, paramA1);
    // What owning a title or an ability item adds.
    COLUMNS(AbilityStatus::ForInt)
    FIELD(Text, atlasName_sec);
    FIELD(Text, iconName_sec);
    FIELD(Text, dateBegin);
    FIELD(Text, dateEnd);
    FIELD(int, durationSec) = 0;

    int type() const { return usage; }
    const List<ItemUsage>& type_extra() const;  // all usages
    Shared<TimePeriod> time() const;

    using SerialDataInfo::GetSortUID;
    std::string GetSortUID(std::string_view sortType, int index, const Shared<Item>& item, double& abilityValue) const;
    bool CanDisplay(const List<Text>& filterList, const Shared<Item>& item, bool isIntersection) const;
    bool GetSmallSprite(const Ref<UISprite>& sprite) const;
    // Whether an attribute item may be used on the card.
    bool Kizuna_IsMatchRule(int cardID) const;
    bool Kizuna_IsMatchRule(const Shared<CardData::Information>& card) const;

private:
    mutable List<ItemUsage> _type_extra;
    mutable Shared<TimePeriod> _time;
};

// Every item: currencies, consumables, souls, skins, titles, keys, boxes and kinds of points.
class ItemData {
public:
    using Information = ItemInformation;
    using UsageType = ItemUsage;
    enum class Currency : int { NO = 0, GEM = 1, FREE_GEM = 2, PAID_GEM = 3, GOLD = 4 };
    using FilterCondition = std::function<bool(const Information&)>;

    static ItemData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }

    Shared<Information> GetDataInfo(int id) const;
    List<Shared<Information>> GetAllDataInfo() const;  // without the expired ones
    List<Shared<Information>> GetInfosByCondition(const FilterCondition& filter) const;
    int GetIDByUsage(UsageType usage) const;
    int GetTotalCountByUsage(UsageType usage) const;
    void GetRareRange(int& min, int& max) const;

    // The sort keys of the list being shown, by item id.
    void SnapShotTableByUID(std::string_view sortType, const List<Shared<Item>>& showlist);
    void ClearSnapShot();
    Map<int, Text> snapShotTable;

    static bool IsGem(int id);
    static bool IsPaidGem(int id);
    static bool IsGem(Currency currency);

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::id> byId{rows};
    RowIndex<Information, &Information::usage> byUsage{rows};
    Map<int, Shared<Information>> _table;  // every item ever loaded
};

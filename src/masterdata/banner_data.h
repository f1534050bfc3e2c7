#pragma once
#include "core/time_columns.h"
#include "masterdata/banner_info.h"
#include "masterdata/master_table.h"

enum class BannerType : int { LOBBY_BANNER = 0, LOADING_AD = 1, LOBBY_POPUP = 2 };

struct BannerInformation : BannerInfo, TimeColumns {
    RECORD(BannerInformation, BannerInfo)
    FIELD(int, id) = 0;
    FIELD(BannerType, type) = BannerType::LOBBY_BANNER;
    FIELD(int, order) = 0;
    FIELD(Text, goURL);                      // what a tap does: a web address or a navigation command
    FIELD(Map<Text, List<int>>, preBattle);  // quests by area that must be passed
    FIELD(int, accountLevel_down) = 0;       // highest player level that sees it; 0 or less: any
    FIELD(int, accountLevel_up) = 0;         // lowest one, only looked at without a highest
    COLUMNS(TimeColumns)
    FIELD(List<int>, allowedLangIds);  // languages that see it; none: all

    bool IsInTime() const;
    bool IsValidAccountLv() const;
};

// Banners of the lobby and of the loading screens.
class BannerData {
public:
    using Information = BannerInformation;
    using Type = BannerType;

    static BannerData* GetInstance();
    void SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    Shared<Information> GetInfo(Type type, int id) const;
    List<Shared<Information>> GetActiveList(Type type) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type, &Information::id> byTypeAndId{rows};
};

#pragma once
#include "lobby/banner_info.h"
#include "masterdata/master_table.h"

class TimePeriod;

// Banners of the lobby and of the loading screens.
class BannerData {
public:
    enum class Type : int { LOBBY_BANNER = 0, LOADING_AD = 1, LOBBY_POPUP = 2 };

    struct Information : BannerInfo {
        RECORD(Information, BannerInfo)
        FIELD(int, id) = 0;
        FIELD(Type, type) = Type::LOBBY_BANNER;
        FIELD(int, order) = 0;
        FIELD(Text, goURL);                      // what a tap does: a web address or a navigation command
        FIELD(Map<Text, List<int>>, preBattle);  // quests by area that must be passed
        FIELD(int, accountLevel_down) = 0;       // highest player level that sees it; 0 or less: any
        FIELD(int, accountLevel_up) = 0;         // lowest one, only looked at without a highest
        FIELD(Text, dateBegin);
        FIELD(Text, dateEnd);
        FIELD(List<int>, weekdays);
        FIELD(int, hourBegin) = 0;
        FIELD(int, hourEnd) = 0;
        FIELD(List<int>, allowedLangIds);  // languages that see it; none: all

        Shared<TimePeriod> time() const;
        bool IsInTime() const;
        bool IsValidAccountLv() const;

    private:
        mutable Shared<TimePeriod> _time;
    };

    static BannerData* GetInstance();
    void SetDataInfo(const std::string& json);
    const List<Shared<Information>>& GetTable() const { return rows.list(); }
    Shared<Information> GetInfo(Type type, int id) const;
    List<Shared<Information>> GetActiveList(Type type) const;

private:
    MasterTable<Information> rows;
    RowIndex<Information, &Information::type, &Information::id> byTypeAndId{rows};
};

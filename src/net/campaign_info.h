/*
 * Describes an event as the server sends it: its times, banners, linked shops, quests and tasks,
 * boss, ranking and the settings of its minigames. Most of it is plain data filled by the record
 * reader. The getters at the end derive a time period, banners and a name from those fields, and
 * cache the first two kinds.
 */
#pragma once
#include "core/time_columns.h"
#include "net/play_log_limit.h"

// Declared only, as the header just holds Shared pointers to them; code that looks inside must
// include their own headers.
class TimePeriod;
struct BannerInfo;
struct GiftContents;

// An event that runs for a time.
struct CampaignInfo : PlayLogLimit, TimeColumns {
    // The numbers have gaps: PLAYER_CPU is 11, PLAYER_3v3 12 and RAID_BOSS 21. A new entry needs
    // an explicit number where the following ones must not move.
    enum class Type {
        NONE,
        NORMAL,
        CASTLE = 10,
        PLAYER_CPU,
        PLAYER_3v3,
        WORLD_BOSS = 20,
        RAID_BOSS,
        CASINO = 23,
        MINIGAME = 25
    };

    // A game of the casino.
    struct Casino : PlayLogLimit {
        RECORD(Casino, PlayLogLimit)
        FIELD(int, consume) = 0;  // coins of a bet
        FIELD(int, limit) = 0;    // the highest bet
        FIELD(double, houseAdv) = 0;
    };
    // How the colour game is played at one difficulty.
    struct Difficulty {
        RECORD(Difficulty)
        FIELD(int, REDSCORE) = 0;
        FIELD(int, BLUSCORE) = 0;
        FIELD(int, GRESCORE) = 0;
        FIELD(int, REDRATE) = 0;
        FIELD(int, BLURATE) = 0;
        FIELD(int, GRERATE) = 0;
        FIELD(int, HP) = 0;
        FIELD(int, POINTPERHP) = 0;
        FIELD(int, TIME) = 0;
        FIELD(int, POINTPERCOMBO) = 0;
    };
    struct ComboCombat {
        RECORD(ComboCombat)
        FIELD(int, MaximumPoint) = 0;
        FIELD(int, REDID) = 0;
        FIELD(int, BLUID) = 0;
        FIELD(int, GREID) = 0;
        // The keys are texts, and an entry is reached through a Shared, so test the result of a
        // lookup before reading it.
        FIELD(Map<Text, Shared<Difficulty>>, diffcultyList);
    };

    RECORD(CampaignInfo, PlayLogLimit)
    FIELD(int, id) = 0;
    FIELD(Map<Text, Text>, name);
    FIELD(Text, type);  // a text of GetType
    // RECORD names PlayLogLimit alone as the base; the columns of the second base are added here.
    COLUMNS(TimeColumns)
    FIELD(Text, viewDateEnd);
    FIELD(int, entranceOrder) = 0;
    FIELD(Text, lobbyBannerBundle);
    FIELD(Text, lobbyBannerAsset);
    FIELD(bool, lobbyBannerIsTexture) = false;
    FIELD(Text, lobbyBannerURL);
    FIELD(Text, atlasName);
    FIELD(Text, iconName);
    FIELD(Text, uiPrefabBundle);
    FIELD(Text, uiPrefabAsset);
    FIELD(Text, webURL);
    // Without a value from the server it is 0, which still shows the gauge: hiding it takes a
    // negative number.
    FIELD(float, lobby_progress) = 0;  // below 0: no gauge
    FIELD(Text, lobby_message) = "";
    FIELD(Text, bannerBundle);
    FIELD(Text, bannerAsset);
    FIELD(bool, bannerIsTexture) = false;
    FIELD(Text, bannerURL);
    FIELD(Text, bg);
    FIELD(Text, bgm);
    FIELD(int, displayID) = 0;  // a card
    FIELD(Text, defPointKey);
    // campaignKeyOf searches by this. It is 0 when nothing was sent.
    FIELD(int, areaID) = 0;
    FIELD(List<int>, questIDs);
    FIELD(List<int>, shops);
    FIELD(List<int>, items);
    FIELD(List<int>, gachas);
    FIELD(List<int>, tasks);
    FIELD(List<int>, taskGroups);
    FIELD(List<int>, benefits);
    FIELD(float, bonusMax) = 0;
    FIELD(Text, infoFlag);
    FIELD(List<Text>, extraFlag);
    FIELD(int, bossID) = 0;
    FIELD(int, bossHPType) = 0;
    FIELD(int, bossHP) = 0;
    FIELD(int, bossHPMax) = 0;
    FIELD(int, bossDead) = 0;
    FIELD(Text, defenceTeamType);
    FIELD(bool, isTeamDefenceEquipAttack) = false;
    // Starts at -1, so that a 0 from the server can be told from nothing sent.
    FIELD(int, defenceTeamCostMax) = -1;
    FIELD(int, id_killerGift) = 0;
    FIELD(int, rare_killerGift) = 0;
    FIELD(int, limit_killerGift) = 0;
    FIELD(int, buildID_killerGift) = 0;
    FIELD(int, buildID_suffix_killerGift) = 0;
    FIELD(int, amount_killerGift) = 0;
    FIELD(List<int>, breakTimes);
    FIELD(Shared<GiftContents>, breakGift);  // as many as there are breakTimes
    FIELD(bool, canRank) = false;
    FIELD(Text, rewardPointType);
    FIELD(Text, rewardRankType);
    FIELD(bool, knight_canRank) = false;
    FIELD(Text, knight_rewardRankType);
    // Each casino game has its own limits and bets, and is null if the reply brings none.
    FIELD(Shared<Casino>, roulette);
    FIELD(Shared<Casino>, slot);
    FIELD(Shared<Casino>, dice);
    FIELD(Shared<Casino>, race);
    FIELD(Shared<ComboCombat>, comboCombat);

    Shared<TimePeriod> viewTime() const;  // when it is shown
    Shared<BannerInfo> lobbyBanner() const;
    Shared<BannerInfo> banner() const;
    std::string GetName() const;
    // Takes a plain number so that values unknown to the enum can be passed; they give an empty
    // text.
    static std::string GetType(int t);
    static std::string GetType(Type t) { return GetType(int(t)); }

private:
    // Mutable because const getters fill them on the first call. A copy of the record shares what
    // was already built, even if its dates or banner fields are changed afterwards.
    mutable Shared<TimePeriod> viewTime_;
    mutable Shared<BannerInfo> lobbyBanner_, banner_;
};

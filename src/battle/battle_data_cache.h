#pragma once
#include "battle/battle_replay_log.h"
#include "core/project_config.h"
#include "net/server_callbacks.h"

enum class BATTLE_MODE : int {
    DEFAULT = 0,
    REPLAY = 1,  // a stored battle is run again and compared
    PRACTICE = 2,
    MEMORY = 3,  // a story battle; the server hears nothing of it
};
enum class BATTLE_RESULT : int { NONE = -1, RETREAT = 0, LOSE = 1, WIN = 2 };

// Which battle is to be fought and what came of it. The screens that start a battle, the server's battle endpoints,
// the battle itself and the lobby that comes back afterwards meet here and nowhere else.
class BattleDataCache {
public:
    using PointData = RestPointLog;

    static bool isEnteringBattle;  // another entry is then ignored
    static int32_t randomSeed;     // from the server
    static int areaID, questID;    // -1 while no battle is set up
    static List<Shared<ServerCallbacks::MopupInfomation>> mopupInfoList;
    static const Text& type();  // a BATTLE_TYPE; "normal" unless set
    static void type(Text type) { _type = std::move(type); }
    static bool isOverwriteRes;  // the server sent a map of its own for this battle
    static Shared<APIData::OverwriteMapResult> overwriteRes;
    static int teamID;  // among the player's teams of this type
    static Text supporterUID, enemyUID;

    static BATTLE_RESULT result;
    static List<int> starType;  // the kinds of star conditions that were met
    static List<Shared<PointData>> restPoint;
    static Shared<BattleReplayLog> battleReplayLog;
    static std::string battleLog;
    static double battleTime;
    static Shared<BattleLog> replayRawData;  // what is run again
    static BATTLE_MODE battleMode;

    // For the way back: the page to open again, and the battle that was reported last.
    static List<Text> cardList;
    static bool noMoreAutoNext;
    static Text lastType;
    static int lastAreaID, lastQuestID;
    static BATTLE_MODE lastBattleMode;
    static bool alreadyPassedBattleBeforEnter;
    static int autoContinuousCounter;  // battles left of an automatic run
    static bool wentOnByItself;        // from the last battle; nobody may be looking

    static bool replayMode() { return battleMode == BATTLE_MODE::REPLAY; }
    static bool IsPvP() { return type() == BATTLE_TYPE::PVP; }
    static bool Is3v3() { return type() == BATTLE_TYPE::PVP_3v3; }
    // Whoever was led into a battle that leaves no choice goes there by himself from then on, whatever came of it.
    static bool WasForced(int areaID, int questID);
    static void NoteForced(int areaID, int questID);
    // Whether the player wants battles of that type again and again. Arenas, which take tickets, have their own switch.
    static std::string_view loopSetting(std::string_view type);
    static bool IsLastBattle(int areaID, int questID) { return areaID == lastAreaID && questID == lastQuestID; }
    // Forgets the battle, but not its result and not what belongs to the way back.
    static void ClearSetting();
    static void ClearLastCache();

private:
    static Text _type;
};

// Which battle it was, for those who go on after the cache has been cleared.
struct BattleDataCacheCopy {
    int areaID = BattleDataCache::areaID;
    int questID = BattleDataCache::questID;
    Text type = BattleDataCache::type();
    int teamID = BattleDataCache::teamID;
};

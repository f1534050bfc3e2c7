/*
 * Holds the one shared description of the current battle as static fields and puts it back to a
 * neutral state. There are two groups: ClearSetting forgets the battle that is set up,
 * ClearLastCache the result and the way back. The full reset runs at program start and as a
 * ResetStep, while the title step clears only the first group and the automatic counter. Some
 * small helpers build setting keys.
 */
#include "battle/battle_data_cache.h"

#include "core/client_config.h"
#include "core/title_step.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"
#include "net/server_api.h"

bool BattleDataCache::isEnteringBattle;
int32_t BattleDataCache::randomSeed;
int BattleDataCache::areaID, BattleDataCache::questID;
List<Shared<ServerAPI::MopupInfomation>> BattleDataCache::mopupInfoList;
Text BattleDataCache::_type;
bool BattleDataCache::isOverwriteRes;
Shared<APIData::OverwriteMapResult> BattleDataCache::overwriteRes;
int BattleDataCache::teamID;
Text BattleDataCache::supporterUID, BattleDataCache::enemyUID;
BATTLE_RESULT BattleDataCache::result;
List<int> BattleDataCache::starType;
List<Shared<BattleDataCache::PointData>> BattleDataCache::restPoint;
Shared<BattleReplayLog> BattleDataCache::battleReplayLog;
std::string BattleDataCache::battleLog;
double BattleDataCache::battleTime;
Shared<BattleLog> BattleDataCache::replayRawData;
BATTLE_MODE BattleDataCache::battleMode;
List<Text> BattleDataCache::cardList;
bool BattleDataCache::noMoreAutoNext;
Text BattleDataCache::lastType;
int BattleDataCache::lastAreaID, BattleDataCache::lastQuestID;
BATTLE_MODE BattleDataCache::lastBattleMode;
bool BattleDataCache::alreadyPassedBattleBeforEnter;
int BattleDataCache::autoContinuousCounter;
bool BattleDataCache::wentOnByItself;

namespace {
// The two Clear methods leave these last four fields alone, so they are set here.
void reset() {
    BattleDataCache::ClearSetting();
    BattleDataCache::ClearLastCache();
    BattleDataCache::randomSeed = 0;
    BattleDataCache::mopupInfoList = nullptr;
    BattleDataCache::autoContinuousCounter = 0;
    BattleDataCache::wentOnByItself = false;
}
const ResetStep resetStep(reset);
// Runs once while the statics are initialised. The fields must stay defined above it: one defined
// further down would be written before its constructor had run.
const bool started = (reset(), true);
const TitleStep atTitle([] {
    // Or the next battle would repeat itself, and spend stamina each time.
    BattleDataCache::autoContinuousCounter = 0;
    // Or the lobby would wait for a battle that was left, behind its black, and show the map that the server had sent.
    BattleDataCache::ClearSetting();
});
}  // namespace

// Returns a reference, whose text changes with the next type(...) or ClearSetting. Whoever needs
// it longer takes a copy, as BattleDataCacheCopy does.
const Text& BattleDataCache::type() {
    static const Text normal = BATTLE_TYPE::NORMAL;
    return _type.empty() ? normal : _type;
}

static std::string forcedKey(int areaID, int questID) {
    // The separators keep area 1 with quest 12 apart from area 11 with quest 2.
    return format("{0}_{1}_{2}", ofPlayer("forcedBattle"), areaID, questID);
}
bool BattleDataCache::WasForced(int areaID, int questID) { return ClientConfig::Get<bool>(forcedKey(areaID, questID)); }
void BattleDataCache::NoteForced(int areaID, int questID) { ClientConfig::Set(forcedKey(areaID, questID), true); }

std::string_view BattleDataCache::loopSetting(std::string_view type) {
    const bool isArena = type == BATTLE_TYPE::PVP || type == BATTLE_TYPE::PVP_3v3;
    return isArena ? "battle_loopMode_arena" : ClientConfigKey::ForBool::battle_loopMode;
}

// Callers read or copy what they still need first, and fill in the new battle afterwards; the
// other order would lose it.
void BattleDataCache::ClearSetting() {
    isEnteringBattle = false;
    areaID = questID = -1;
    _type = "";
    isOverwriteRes = false;
    overwriteRes = nullptr;
    teamID = 0;
    supporterUID = enemyUID = "";
    starType.clear();
    restPoint.clear();
    // Also takes back a wish to stop in the lobby, so that flag has to be set after this call.
    noMoreAutoNext = false;
    // A new object, not an emptied one: whoever still holds the old log keeps its entries.
    battleReplayLog = New<BattleReplayLog>();
    battleLog.clear();
    battleTime = 0;
    replayRawData = nullptr;
    battleMode = BATTLE_MODE::DEFAULT;
}

void BattleDataCache::ClearLastCache() {
    result = BATTLE_RESULT::NONE;
    lastAreaID = lastQuestID = -1;
    lastBattleMode = BATTLE_MODE::DEFAULT;
    alreadyPassedBattleBeforEnter = false;
    lastType = "";
    cardList = nullptr;
}

/*
 * Turns the battle state kept in BattleDataCache into requests, and sends the queries for areas,
 * PVP, rankings and replays. The screens fill the cache first: EnterBattle, ExitBattle and
 * MopUpBattle take their quest, type or team from there and not from arguments. EnterBattle also
 * notes the quest's state before the fight, and ExitBattle keeps the finished quest's ids and
 * tidies up when a new login cuts the ending short.
 */
#include "battle/battle_data_cache.h"
#include "battle/gzip.h"
#include "engine/base/empty.h"
#include "engine/frame/game_clock.h"
#include "engine/records/json.h"
#include "net/battle_replies.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

using Cache = BattleDataCache;

void ServerAPI::GetAreaListAndProgress(callback_sro cb) { send("GetAreaListAndProgress", {}, cb); }

// Tests isDoingAPI before anything else, so that a call refused here leaves the cache untouched.
bool ServerAPI::EnterBattle(callback_sro cb) {
    if (isDoingAPI) return false;
    // Has to be read before the battle, as winning it can turn an unpassed quest into a passed
    // one.
    if (const auto quest = BattleMapData::GetInstance()->GetDataInfo(Cache::areaID, Cache::questID))
        Cache::alreadyPassedBattleBeforEnter = quest->IsPassedThisQuest();
    return sendGuarded("EnterBattle",
                       {{"areaID", Cache::areaID},
                        {"questID", Cache::questID},
                        {"type", Cache::type()},
                        {"teamID", Cache::teamID},
                        {"supporterUID", Cache::supporterUID}},
                       cb);
}

// Collects the result first, then notes the last battle, then sends. As in EnterBattle, a running
// request ends the call before the cache is changed.
bool ServerAPI::ExitBattle(callback_sro cb) {
    if (isDoingAPI) return false;
    // Both logs are compressed. The replay log is an object and is written as JSON first;
    // battleLog goes to the compressor as it is.
    const Parameters param{
        {"areaID", Cache::areaID},
        {"questID", Cache::questID},
        {"type", Cache::type()},
        {"result", int(Cache::result)},
        {"starCondition", Cache::starType},
        {"battleReplayLog", GZip::CompressString(json::write(Cache::battleReplayLog))},
        {"battleLog", GZip::CompressString(Cache::battleLog)},
        {"battleTime", Cache::battleTime},
        {"restPoint", Cache::restPoint},
    };
    // These copies keep naming the finished battle after areaID, questID and the type have been
    // set for the next one.
    Cache::lastType = Cache::type();
    Cache::lastAreaID = Cache::areaID;
    Cache::lastQuestID = Cache::questID;

    // Holds its own copy of cb, since the answer comes after ExitBattle has returned. An ordinary
    // answer goes straight to cb; once a new login runs, cb is not called and just the cleanup
    // remains.
    const auto ended = [cb](Response response) {
        if (!response->reLoginRuns()) return cb(response);
        if (ServerUtil::logins()) return;  // the player has gone on: what runs now is another battle
        // The battle will not come back to clear up after itself.
        GameClock::timeScale(1);
        Cache::ClearSetting();
    };
    return sendGuarded("ExitBattle", param, ended, Ending::Always);
}

// Reduces each planned sweep to its area, quest and counter, so the quest's master data is not
// sent. One entry for area 2, quest 5 with counter 3 becomes {2, 5, 3}. Type and team hold for all
// the entries together.
bool ServerAPI::MopUpBattle(callback_sro cb) {
    List<MopupInfomationPassData> quests = kEmpty;
    for (const auto& sweep : Cache::mopupInfoList) {
        MopupInfomationPassData quest;
        quest.areaID = sweep->questInfo->areaID;
        quest.questID = sweep->questInfo->questID;
        quest.counter = sweep->counter;
        quests.add(quest);
    }
    return sendGuarded("MopUpBattle", {{"mopupInfo", quests}, {"type", Cache::type()}, {"teamID", Cache::teamID}}, cb);
}

void ServerAPI::GetPVPInfo(Text type, callback_sro cb) { send("GetPVPInfo", {{"type", type}}, cb); }
void ServerAPI::RefreshPVPInfo(Text type, callback_sro cb) { send("RefreshPVPInfo", {{"type", type}}, cb); }
void ServerAPI::GetCampaignInfo(Text type, callback_sro cb) { send("GetCampaignInfo", {{"type", type}}, cb); }

void ServerAPI::EnterPVP(Text type, Text targetUID, callback_sro cb) { EnterPVP(type, targetUID, false, cb); }

// Here -1 stands for no castle.
void ServerAPI::EnterPVP(Text type, Text targetUID, bool isSimulate, callback_sro cb) {
    EnterPVP(type, targetUID, -1, isSimulate, cb);
}

// The other overloads end here. A castle is sent just for a simulated fight: castleID 3 with
// isSimulate true is included, while 3 with false, or -1 with true, leaves the key out.
void ServerAPI::EnterPVP(Text type, Text targetUID, int castleID, bool isSimulate, callback_sro cb) {
    Parameters param{{"type", type}, {"targetUID", targetUID}, {"isSimulate", isSimulate}};
    if (isSimulate && castleID != -1) param.set("castleID", castleID);
    send("EnterPVP", param, cb);
}

void ServerAPI::EnterPVE(Text type, int id, int questID, bool isSimulate, callback_sro cb) {
    send("EnterPVE", {{"type", type}, {"id", id}, {"questID", questID}, {"isSimulate", isSimulate}}, cb);
}

void ServerAPI::GetRankingList(Text type, int id, bool isPlayer, callback_sro cb) {
    send("GetRankingList", {{"type", type}, {"id", id}, {"isPlayer", isPlayer}}, cb);
}

void ServerAPI::QueryBattleReplay(Text action, int hasCompletedCount, int conditionKey, callback_sro cb) {
    send("QueryBattleReplay",
         {{"action", action}, {"hasCompletedCount", hasCompletedCount}, {"conditionKey", conditionKey}}, cb);
}
// The log goes as an object, without the compression that ExitBattle applies.
void ServerAPI::RecordProblemReplay(const Shared<BattleLog>& battleLog, callback_sro cb) {
    send("RecordProblemReplay", {{"battleLog", battleLog}}, cb);
}

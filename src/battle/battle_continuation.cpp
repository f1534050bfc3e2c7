/*
 * Leads from a finished battle into the next one through a chain of callbacks: the player's data
 * is fetched, the server is asked, the cache is filled, and enterBattle gets the seed and switches
 * the scene. Ordinary quests take enterQuest, while arenas and campaigns first get a map from the
 * server and pass through enterServersMap. BattleDataCache is cleared early on the way, so the old
 * battle is read from cacheCopy, map and supporterData instead. Each request goes through ask,
 * which turns a failure into a return to the lobby.
 */
#include "battle/turn_base_battle_controller.h"
#include "cards/teams/made_room.h"
#include "core/caption.h"
#include "core/my_scene_manager.h"
#include "engine/random/random.h"
#include "net/battle_enemy_data.h"
#include "net/battle_replies.h"
#include "net/campaign_info.h"
#include "net/campaign_key.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "net/server_request.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

// From a battle's result into the next battle, without the lobby. Whatever fails on the way is told, and then the
// player goes back there.

using Cache = BattleDataCache;

// Quest 7 leads to quest 8 of the same area, without a helper. If the area has no such row,
// enterQuest goes to the lobby.
void TurnBaseBattleController::SettleAutoNextCB() {
    playEndStory([this] { enterQuest(cacheCopy->questID + 1, ""); });
}

void TurnBaseBattleController::SettleAutoAgainCB() {
    const Text helper = supporterData ? supporterData->profile->UID : Text();
    playEndStory([this, helper] { enterQuest(cacheCopy->questID, helper); });
}

// Here the cache is cleared before anything is asked, so the type comes in as a copy and the place
// is taken from map. Where no campaign key is known for the area, the type itself serves as the
// key.
void TurnBaseBattleController::SettleAutoLoopCB(Text type) {
    turnBaseBattleUI->SetActiveBlacker(true);
    Cache::ClearSetting();
    if (type == BATTLE_TYPE::PVP || type == BATTLE_TYPE::PVP_3v3) return fetchPlayer([=, this] { enterArena(type); });
    const Text key = campaignKeyOf(ClientData::instance->campaignInfo, map->areaID);
    enterCampaign(key.empty() ? type : key, map->questID);
}

void TurnBaseBattleController::BackToLobbyNoMoreAutoNext() {
    Cache::noMoreAutoNext = true;  // or the lobby would enter the next quest
    BackToLobby();
}

// One step of the way: `done` goes on, everything else leads to the lobby.
template <class Call>
void TurnBaseBattleController::ask(const char* action, const char* failed, Call call,
                                   Callback<const ServerReply&> done) {
    // Both names are added to the update list before the lobby opens, whichever way the request
    // failed.
    const auto back = [this] {
        ServerAPI::UserDataAdditionUpdateList.addRange(List<Text>{"campaign", "PlayLog"});
        BackToLobby();
    };
    // When the last battle went on by itself, one common caption replaces the one for the step.
    const bool isSent = ServerRequest::run(this,
                                           {.failedCaption = Cache::wentOnByItself ? "4_battle_lastOne" : failed,
                                            .action = action,
                                            .takesOver = [this](int) { return showResultAgain(), false; },
                                            .close = back,
                                            .fetchesNothing = true,  // nothing is paid before the report
                                            .tellsLobby = false},
                                           std::move(call), std::move(done), back);
    // Without this the player would stay here, as a request that was not sent brings no reply to
    // go on with.
    if (!isSent) back();
}

void TurnBaseBattleController::enterQuest(int questID, const Text& helper) {
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(cacheCopy->areaID, questID);
    // Checked before the cache is touched: a missing quest or one that is only a story ends the
    // chain at once.
    if (!quest || quest->isPureStory) return BackToLobby();
    turnBaseBattleUI->SetActiveBlacker(true);
    Cache::ClearSetting();
    // The server decides what waits in a campaign's quests.
    const auto& campaigns = ClientData::instance->campaignInfo;
    // Only quests that the campaign lists itself go that way; others in the same area are entered
    // as ordinary ones.
    const Text key = campaignKeyOf(campaigns, quest->areaID);
    if (!key.empty() && campaigns.get(key)->questIDs.contains(questID)) return enterCampaign(key, questID);
    // Must follow ClearSetting, which puts these fields back to -1, 0 or empty.
    Cache::areaID = cacheCopy->areaID;
    Cache::questID = questID;
    Cache::type(cacheCopy->type);
    Cache::teamID = cacheCopy->teamID;
    Cache::supporterUID = helper;
    // The player's data comes first, then the battle. Without a helper, madeRoom::giveBack stands
    // before both and gets the rest as its callback.
    const auto enter = On(this, [this] { fetchPlayer([this] { enterBattle(); }); });
    helper.empty() ? madeRoom::giveBack(enter) : enter();
}

// With what the last battle has changed.
void TurnBaseBattleController::fetchPlayer(Callback<> then) {
    // The loading screen is closed before `then` runs, so the next step starts without it.
    UILoading::Open(0);
    const auto fetched = [then] {
        UILoading::Close(0);
        then();
    };
    ServerAPI::GetUserData(nullptr, false, false, On(this, fetched), true);
}

void TurnBaseBattleController::enterBattle() {
    ask(
        "2_lobby_quest_enterBattle", "2_lobby_quest_enterBattle",
        [](auto reply) { return ServerAPI::EnterBattle(reply); },
        [](const ServerReply& reply) {
            // Stored before the scene changes, so that the battle finds its seed.
            Cache::randomSeed = reply.readUnlessRefused<APIData::EnterBattleResult>()->randomSeed;
            MySceneManager::SwitchScene(MySceneManager::BATTLE);
        });
}

// Two requests in a row: the list of opponents, then the entry against one of them. enemyUID is
// written only once the entry has been answered.
void TurnBaseBattleController::enterArena(const Text& type) {
    ask(
        "", "20_pvp_GetPVPInfo_failed", [type](auto reply) { ServerAPI::GetPVPInfo(type, reply); },
        [this, type](const ServerReply&) {
            const auto opponents = ClientData::instance->GetBattleList(type);
            // The choice below needs at least one entry. Five opponents give range(0, 4), which
            // picks index 0 to 3; a single one gives range(0, 1), which picks index 0.
            if (opponents == nullptr || opponents.empty()) return BackToLobby();
            // The last one is only taken when there is no other.
            const Text uid = opponents[size_t(Random::range(0, std::max(opponents.count() - 1, 1)))]->UID;
            ask(
                "", "20_pvp_EnterPVP_failed", [=](auto reply) { ServerAPI::EnterPVP(type, uid, reply); },
                [=, this](const ServerReply& reply) {
                    Cache::enemyUID = uid;
                    enterServersMap(reply, type, -1);
                });
        });
}

// With the same helper.
void TurnBaseBattleController::enterCampaign(const Text& key, int questID) {
    // Runs after GetCampaignInfo has been answered, and looks the campaign up only then, because
    // its id goes into EnterPVE.
    const auto enter = [=, this](const ServerReply&) {
        const auto campaign = ClientData::instance->campaignInfo.get(key);
        if (!campaign) {
            logWarning("Campaign info is null.");
            return BackToLobby();
        }
        ask(
            "", "2a_pve_EnterPVE_failed",
            [=](auto reply) { ServerAPI::EnterPVE(key, campaign->id, questID, false, reply); },
            [this](const ServerReply& reply) {
                // The helper has to be put back, since the callers have cleared supporterUID.
                if (supporterData) Cache::supporterUID = supporterData->profile->UID;
                enterServersMap(reply, cacheCopy->type, reply.read<APIData::OverwriteMapResult>()->questID);
            });
    };
    // The order is player data, campaign info, EnterPVE, then the map; each step starts in the
    // callback of the one before.
    fetchPlayer([=, this] {
        ask(
            "", "2a_worldboss_GetWorldBossInfo_failed", [key](auto reply) { ServerAPI::GetCampaignInfo(key, reply); },
            enter);
    });
}

// questID: -1 for the first one of the map.
void TurnBaseBattleController::enterServersMap(const ServerReply& reply, const Text& type, int questID) {
    // The server's map is put into the cache before the quests of its area are looked up.
    const auto sent = reply.read<APIData::OverwriteMapResult>();
    Cache::isOverwriteRes = true;
    Cache::overwriteRes = sent;
    const auto quests = BattleMapData::GetInstance()->GetDataInfos(sent->areaID);
    const auto quest = quests == nullptr
                           ? nullptr
                           : quests.find([=](const auto& row) { return questID == -1 || row->questID == questID; });
    // An area with an empty list gets the first message; a missing list or a questID that is not
    // in it gets the second. Closing the message leads to the lobby.
    if (!quest)
        return UIPopUp_::Open(
            Caption::Get("uipop_system"),
            quests != nullptr && quests.empty() ? "Overwrite mapData failed." : "Invalid server quest data.",
            On(this, [this] { BackToLobby(); }));
    // Area and quest come from the row that was found, so a questID of -1 is replaced by a real
    // one here.
    Cache::areaID = quest->areaID;
    Cache::questID = quest->questID;
    Cache::isEnteringBattle = true;
    Cache::type(type);
    // Taken from the player's current data for this type, unlike enterQuest, which keeps the team
    // of the last battle.
    Cache::teamID = ClientData::instance->GetTeamStatus(type);
    enterBattle();
}

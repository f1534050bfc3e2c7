// The way into a battle, and back to where the player came from.
#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/language_loader.h"
#include "core/project_config.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "lobby/main_info.h"
#include "lobby/points/ui_recover_point.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/def_point_data.h"
#include "net/battle_replies.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_request.h"
#include "net/server_response_object.h"
#include "net/team.h"
#include "net/user_data_response.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {

using Cache = BattleDataCache;
using Quest = Shared<BattleMapData::Information>;
using Response = ServerAPI::Response;

// What to do once a story's quest was reported.
struct Ending {
    Callback<> done;
    bool afterRewards = false;  // not before the player has closed them
};
void EnterBattlePureStory(const Ending& ending);
// Declared early because the calls form a circle: report starts send, whose answer goes to
// ExitBattleCB, and a failure there offers to report again.
void report(const Ending& ending);

// Of the campaigns, arenas and bosses, whichever has this key.
Shared<CampaignInfo> campaignOf(const Text& type) {
    const ClientData& data = *ClientData::instance;
    // Searched in this order, so a key that stands in two of them yields the entry of the earlier
    // one.
    for (const auto& campaigns : {data.pvpInfo, data.campaignInfo, data.wbInfo})
        if (const auto found = campaigns.get(type)) return found;
    return nullptr;
}

// The points of which the player has too few.
Shared<DefPointData::Information> pointsOf(const Text& type) {
    // The normal type is answered before the search, since its points are those of the player and
    // not of a campaign.
    if (type == BATTLE_TYPE::NORMAL) return DefPointData::GetInstance()->GetDataInfo(UserInfo::AP_KEY);
    const auto campaign = campaignOf(type);
    return campaign ? DefPointData::GetInstance()->GetDataInfo(campaign->defPointKey) : nullptr;
}

// Ends an attempt to enter with a message. Only NOT_ENOUGH_DEF_POINT with points that can be found
// leads to the question whether to get more; otherwise the text stands alone.
void refused(int errorCode, const Text& reason, Callback<> recoverPointCB) {
    std::string text =
        ServerAPI::failureText(errorCode, reason, "2_lobby_quest_enterBattle", "2_lobby_quest_enterBattle");
    const auto points = errorCode == ServerAPI::NOT_ENOUGH_DEF_POINT ? pointsOf(Cache::type()) : nullptr;
    // Asked before ClearSetting, because the wording of the question further down still depends on
    // it.
    const bool areOwn = Cache::type() == BATTLE_TYPE::NORMAL;
    if (!points || areOwn)
        Cache::ClearSetting();
    else
        Cache::isEnteringBattle = false;  // the page goes on with the same battle
    if (!points) return UIPopUp_::Open(Caption::Get("uipop_system"), text, nullptr);
    text += "\n" + (areOwn ? Caption::Get("2_lobby_recoverPoint_askAP")
                           : Caption::Get("2_lobby_recoverPoint_askOther", points->GetName()));
    const auto buy = [type = DefPointData::Type(points->id), recoverPointCB] {
        UIRecoverPoint::Open(type, recoverPointCB);
    };
    UIPopUp_::Open(Caption::Get("uipop_system"), text, buy, nullptr);
}

// Whether stories of the main road are left out, one quest after the other, until there is something to fight.
bool skipsStory(const BattleMapData::Information& quest) {
    return quest.areaID == MainInfo::areaID() && ClientData::instance->HasFlag(ProjectConfig::TUTORIAL_FLAG_END) &&
           !ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_playEventWhenMainStory);
}

void enterNext(const Callback<>& cb) {
    // Stays within the area: after quest 4 it looks for quest 5 of the same area, and when there
    // is none the chain ends with cb.
    const Quest next = BattleMapData::GetInstance()->GetDataInfo(Cache::lastAreaID, Cache::lastQuestID + 1);
    if (!next) return cb();
    LobbyMode::EnterBattleInit(next->areaID, next->questID, next->teamType(), cb, nullptr);
}

void entered(const Quest& quest, Callback<> cb) {
    if (!quest->isPureStory) {
        // The server has answered, so the flag goes down before the scene changes; EnterBattleInit
        // turns down every call while it is up.
        Cache::isEnteringBattle = false;
        return LobbyMode::LeaveLobby(MySceneManager::BATTLE);
    }
    if (skipsStory(*quest))
        return EnterBattlePureStory({Cache::noMoreAutoNext ? cb : Callback<>([cb] { enterNext(cb); }), true});
    // Whatever ends the lobby ends the story too: there is nothing to report, and the next lobby waits for no battle.
    const auto told = [cb, lobby = LobbyMode::instance] { lobby ? EnterBattlePureStory({cb}) : Cache::ClearSetting(); };
    LobbyMode::TriggerEvent(quest->story, quest->GetOutline(false), told, quest->showSkipPoPUP, -1, -1);
}

// --- A quest that is only a story is won by watching it

// A refusal may last; then the player can leave it.
void failed(int errorCode, const Text& reason, const Ending& ending) {
    const std::string text =
        ServerAPI::failureText(errorCode, reason, "2_lobby_quest_exitBattle", "2_lobby_quest_exitBattle");
    // Holds its own copy of ending, since the dialog outlives this call. It repeats the report
    // alone and not EnterBattlePureStory, which would add a second entry to starType.
    const auto again = [ending] { report(ending); };
    // Without a connection or a readable reply nothing is known of the outcome, so trying again is
    // the one choice offered. Any other code is the server's own answer, and then giving up clears
    // the battle.
    const bool isRefused = errorCode != ServerAPI::CONNECT && errorCode != ServerAPI::RESULT_EMPTY;
    if (isRefused)
        UIPopUp_::Open(Caption::Get("uipop_system"), text, again, Cache::ClearSetting,
                       Caption::Get("2_lobby_quest_again"), Caption::Get("2_lobby_quest_giveUp"));
    else
        UIPopUp_::Open(Caption::Get("uipop_system"), text, again);
}

// Sorts the answer from the outside in: transport, readable reply, login, error code. Only a reply
// that passes all four clears the battle and pays out.
void ExitBattleCB(const Response& response, const Ending& ending) {
    UILoading::Close(0);
    if (response->IsFailed || response->IsDisconnect) return failed(ServerAPI::CONNECT, "", ending);
    APIData::ExitBattleResult reply;
    if (!json::tryRead(response->Result, reply)) return failed(ServerAPI::RESULT_EMPTY, "", ending);
    if (reply.reLogin) return ServerAPI::ProcessResponse(response, nullptr);
    if (reply.errorCode < 0) return failed(reply.errorCode, LanguageLoader::ProcessString(reply.result), ending);
    // Looked up before ClearSetting, as it needs the type and team of the battle that is about to
    // be forgotten; the reward page lists its members.
    const auto team = ClientData::instance->GetTeam(Cache::type(), Cache::teamID);
    Cache::ClearSetting();
    const auto goOn = [ending, team, rewards = reply.finalRewards] {
        // Without the flag the page is not even opened, and it also reports false when there is
        // nothing to show.
        const bool areShown = ClientData::instance->HasFlag("TutorialGacha") &&
                              LobbyMode::OpenRewardSettleUI("x_btSettle_winTitle_normal2", rewards, "",
                                                            ending.afterRewards ? ending.done : nullptr, team->member);
        // Keeps done from running twice. With the page shown and afterRewards set, closing the
        // page calls it; in the other cases it runs here, if need be while the page is still open.
        if (!areShown || !ending.afterRewards) ending.done();
    };
    if (reply.updateList.empty()) return goOn();
    // The changed collections are fetched first, so that goOn checks the flag and shows the
    // rewards on fresh data.
    ServerAPI::GetUserData(reply.updateList, true, true, goOn, true);
}

// Takes ending by value: a coroutine keeps a reference parameter only as a reference, and the
// caller's object may be gone after the first wait.
Routine send(Ending ending) {
    // Opened once, before the loop, and closed by ExitBattleCB; the screen stays covered through
    // all the frames of waiting.
    UILoading::Open(0);
    const ServerAPI::callback_sro answered = [ending](const Response& response) { ExitBattleCB(response, ending); };
    while (!ServerAPI::ExitBattle(answered)) co_await Wait::frame();  // another request still runs
}

void report(const Ending& ending) { CoRoutineHub::GetInstance()->startTask(send(ending)); }

void EnterBattlePureStory(const Ending& ending) {
    // The result is entered in the cache before report sends it. Both steps belong to the first
    // attempt only; repeats begin at report.
    Cache::starType.add(0);
    Cache::result = BATTLE_RESULT::WIN;
    report(ending);
}

void EnterBattleCB(const Response& response, const Callback<>& cb, const Callback<>& recoverPointCB) {
    UILoading::Close(0);
    if (response->IsFailed || response->IsDisconnect) return refused(ServerAPI::CONNECT, "", recoverPointCB);
    APIData::EnterBattleResult reply;
    if (!json::tryRead(response->Result, reply)) return refused(ServerAPI::RESULT_EMPTY, "", recoverPointCB);
    if (reply.reLogin) return ServerAPI::ProcessResponse(response, nullptr);
    // A text in result counts as a refusal even when the error code is not negative.
    if (reply.errorCode < 0 || !reply.result.empty()) {
        ServerRequest::fetchAside(APIData::CollectionName::GetAll());  // the page is stale
        return refused(reply.errorCode, LanguageLoader::ProcessString(reply.result), recoverPointCB);
    }
    // The reply does not name the quest; it is the one that EnterBattleInit put into the cache
    // before asking.
    const Quest quest = BattleMapData::GetInstance()->GetDataInfo(Cache::areaID, Cache::questID);
    if (!quest) return refused(ServerAPI::WARNING, "", recoverPointCB);
    // Has to be stored before entered, which may leave for the battle scene at once.
    Cache::randomSeed = reply.randomSeed;
    entered(quest, cb);
}

}  // namespace

void LobbyMode::EnterBattleInit(int area, int quest, const Text& type, Callback<> cb, Callback<> recoverPointCB) {
    // Returns without a word and without cb while another entry is under way, so a double tap
    // sends one request.
    if (Cache::isEnteringBattle || ServerUtil::startsNewDay()) return;
    Cache::areaID = area;
    Cache::questID = quest;
    Cache::type(type);
    // Depends on the type set just above; in the other order it would pick the team of the
    // previous battle's type.
    Cache::teamID = ClientData::instance->GetTeamStatus(Cache::type());
    // The flag takes the result of the call itself. If that is false, no loading cover is opened,
    // as EnterBattleCB, which closes it, would not be on its way.
    Cache::isEnteringBattle = ServerAPI::EnterBattle(
        [cb, recoverPointCB](const Response& response) { EnterBattleCB(response, cb, recoverPointCB); });
    if (Cache::isEnteringBattle) UILoading::Open(0);
}

void LobbyMode::LeaveLobby(MySceneManager::Type goWhere) {
    UILoading::ResetAll();
    MySceneManager::SwitchScene(goWhere);
}

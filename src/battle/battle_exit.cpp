/*
 * Takes a battle from its decision to the scene that follows. finish, Retreat and abandon set
 * isDecided and stop the running tasks; an ordinary battle then fills BattleDataCache and reports
 * to the server, whose answer reaches ExitBattleCB and leads to a result page or straight to
 * BackToLobby. A replay goes through ExitReplay, which compares logs and sends no report. Where
 * whenOver is set, it takes the place of the report and of the change of scene. The pausing
 * methods stop the battle with a time scale of 0 and give it back PlaySpeed.
 */
#include "battle/battle_log_difference.h"
#include "battle/result/ui_battle_res.h"
#include "battle/screen/operator_manager.h"
#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/language_loader.h"
#include "core/music_manager.h"
#include "core/my_scene_manager.h"
#include "engine/base/empty.h"
#include "engine/frame/game_clock.h"
#include "masterdata/config_data.h"
#include "net/battle_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "net/team.h"
#include "startup/replay_check_mode.h"
#include "story/event_mode.h"
#include "ui/dialogs/android_back_manager.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tutorial/tutorial_system.h"

Routine TurnBaseBattleController::finish(BATTLE_RESULT result) {
    // Set before anything else, so that from here on canPause refuses and Retreat does nothing
    // while the closing scene plays.
    isDecided = true;
    closePages();
    const bool isWon = result == BATTLE_RESULT::WIN;
    MusicManager::play(isWon ? ProjectConfig::BATTLE_WIN_BGM : ProjectConfig::BATTLE_LOSE_BGM, 0.5f, 3.5f);
    BattleEvents::talk(isWon ? "win" : "winHard");
    calmDown();
    // After a victory team 0 cheers, otherwise the other side. This follows calmDown, which puts
    // the same figures to rest.
    for (const Figure& figure : UIBattleUnit::onField())
        if ((figure->Data->Team == 0) == isWon) figure->cheer();
    co_await WaitForSecondsGame(1.25);
    // Must come before ExitBattle, which may start sendReport as a new task; stopping afterwards
    // would end the report too.
    stopTasks();
    ExitBattle(result);
    co_await Wait::frame();
}

// What is shown now may come in the very frame in which the player pauses.
void TurnBaseBattleController::closePages() {
    turnBaseBattleUI->ClosePages();
    // A running clock means that nothing has paused the battle, so pop-ups may stay. When it
    // stands still, the scale is also set by hand, because the question about retreating does not
    // restore it when merely closed here.
    if (GameClock::timeScale() > 0) return;
    UIPopUp_::Close();
    if (systemSetting) systemSetting->Close();
    GameClock::timeScale(PlaySpeed);
}

void TurnBaseBattleController::calmDown() {
    for (const Figure& figure : UIBattleUnit::onField()) figure->rest();
    turnBaseBattleUI->EnemyFocus(nullptr);
    turnBaseBattleUI->ActionEnds();
    turnBaseBattleUI->CloseSkillNameLabel();
}

// Ends a battle that cannot go on, without a report. In a replay the problem is kept in
// checkProblem, and ExitReplay gets false so that it skips the comparison, which would overwrite
// that text.
void TurnBaseBattleController::abandon(const std::string& problem) {
    isDecided = true;
    stopTasks();
    if (!isReplay) {
        logWarning(problem);
        BackToLobby();
        return;
    }
    logError(problem);
    ReplayCheckMode::checkProblem = problem;
    ExitReplay(false);
}

void TurnBaseBattleController::ExitBattle(BATTLE_RESULT result) {
    if (isReplay) return ExitReplay(true);
    // Other modes are not reported. What was played is copied into the last... fields before
    // ClearSetting, and the way leads directly to BackToLobby.
    if (BattleDataCache::battleMode != BATTLE_MODE::DEFAULT) {
        BattleDataCache::lastType = BattleDataCache::type();
        BattleDataCache::lastAreaID = BattleDataCache::areaID;
        BattleDataCache::lastQuestID = BattleDataCache::questID;
        BattleDataCache::lastBattleMode = BattleDataCache::battleMode;
        BattleDataCache::ClearSetting();
        return BackToLobby();
    }
    // addStars gives the victory star without looking at the result, so it may be called only for
    // a win.
    if (result == BATTLE_RESULT::WIN) addStars();
    BattleDataCache::result = result;
    for (const auto& point : BattleDataCache::restPoint) {
        // Several units may have one asset id: those of one place in different waves, and a companion who is also a
        // guest.
        const Unit unit = ListUnitData.find([&](const Unit& u) { return u->restPoint == point; });
        // A point without a unit is reported with zeros.
        point->hp = unit ? unit->hp : 0;
        point->wave = unit ? unit->wave_id : 0;
        point->battle = unit ? unit->battle_id : 0;
    }
    // Made after the stars, the result and the rest points have been written, so that the copy is
    // taken of the finished state.
    cacheCopy = New<BattleDataCacheCopy>();
    if (whenOver)
        whenOver();
    else
        startTask(sendReport());
}

void TurnBaseBattleController::addStars() {
    using Star = BattleMapData::Information::StarCondition;
    for (size_t i = 0; i < map->starType.size(); i++) {
        const Star kind = map->starType[i];
        const List<int> limit = map->GetStarCondition(int(i));
        // The limit itself still counts: with a limit of 10, turn 10 earns the star and turn 11
        // does not. A star without a limit in its list is not given.
        const bool isInTime = kind == Star::PassedInTurns && !limit.empty() && TurnCount <= limit[0];
        if (kind == Star::Victory || isInTime) BattleDataCache::starType.add(int(kind));
    }
}

// Waits its turn when another request still runs: without the report the player could not leave.
Routine TurnBaseBattleController::sendReport() {
    // Opened once before the waiting starts and closed by the answer, so it covers both the wait
    // for other requests and the request itself.
    UILoading::Open(0);
    const ServerAPI::callback_sro answered = On(this, [this](ServerAPI::Response response) {
        UILoading::Close(0);
        ExitBattleCB(response);
    });
    while (!ServerAPI::ExitBattle(answered)) co_await Wait::frame();
}

// Sorts the answers from the worst to the best: no usable reply, a lost login, refusals, then
// success. The order matters, since reply is filled only when tryRead has succeeded, and the
// fields below are read only after that.
void TurnBaseBattleController::ExitBattleCB(Shared<ServerResponseObject> response) {
    GameClock::timeScale(1);
    APIData::ExitBattleResult reply;
    const bool isEmpty = response->Result.empty();
    if (response->IsFailed || response->IsDisconnect || isEmpty || !json::tryRead(response->Result, reply)) {
        retryTimes++;
        // From now on a code of -1 is no longer repeated silently, as a count of 0 or more is
        // never within a limit of -1; it leads to the lobby instead.
        retryTimeMax = -1;
        UIPopUp_::Open(
            Caption::Get("uipop_system"),
            Caption::Get("2_lobby_quest_exitBattle") + Caption::Get(isEmpty ? "error_resultEmpty" : "error_connect"),
            On(this, [this] { startTask(sendReport()); }));
        return;
    }
    if (reply.reLogin) return ServerAPI::ProcessResponse(response, nullptr);
    // Repeats without asking. Once the limit is 3, counts of 1, 2 and 3 still pass, and at 4 the
    // next line gives up and goes to the lobby.
    if (reply.errorCode == -1 && retryTimes <= retryTimeMax) {
        retryTimes++;
        retryTimeMax = 3;
        startTask(sendReport());
        return;
    }
    if (reply.errorCode == -1 || reply.errorCode == -2) return BackToLobby();
    if (reply.errorCode < 0)  // the server may take it later, as after its maintenance
        return UIPopUp_::Open(Caption::Get("uipop_system"),
                              ServerAPI::failureText(reply.errorCode, LanguageLoader::ProcessString(reply.result),
                                                     "2_lobby_quest_exitBattle", "2_lobby_quest_exitBattle"),
                              On(this, [this] { startTask(sendReport()); }), On(this, [this] { BackToLobby(); }),
                              Caption::Get("2_lobby_quest_again"), Caption::Get("2_lobby_quest_giveUp"));
    // After RetreatToTitle there is no result page, and neither the end story nor the update list
    // is prepared.
    if (wayOut != MySceneManager::LOBBY) return BackToLobby();
    // The only place here that allows the end story; playEndStory takes the flag back.
    isEndingWhenBackLobby = true;
    ServerAPI::UserDataAdditionUpdateList.addRange(reply.updateList);
    const bool isWon = BattleDataCache::result == BATTLE_RESULT::WIN;
    // A win without rewards shows no page and goes straight to the lobby. A defeat opens its page
    // even then, so showResult may receive empty rewards.
    const Ref<Object> page = resultPage = isWon && !reply.finalRewards ? nullptr : openResultPage(isWon);
    if (!page) return BackToLobby();
    if (UIBattleRes* const result = page->get<UIBattleRes>())
        showResult(*result, reply.finalRewards);
    else
        page->active(true);  // its close button leads on
}

// Only a won quest goes on by itself; arenas and bosses may always be tried again.
void TurnBaseBattleController::showResult(UIBattleRes& page, const Shared<BattleResult>& rewards) {
    using Speed = BattleMapData::MapSpeedBattleType;
    // The first case that fits wins: going on to the next quest, then arenas and bosses with their
    // button for another try, then a counted repeat, then a plain page. The texts and the two
    // callbacks are prepared for several of these cases.
    const Text title = "x_btSettle_winTitle_normal", type = BattleDataCache::type(), kind = map->teamType();
    const auto team = ClientData::instance->GetTeam(type, BattleDataCache::teamID);
    const List<Text> members = map->whoGoes(team->member);
    const Callback<> leave = On(this, [this] { BackToLobby(); });
    const Callback<> loop = On(this, [this] { SettleAutoLoopCB(BattleDataCache::lastType); });
    const bool isWon = BattleDataCache::result == BATTLE_RESULT::WIN;
    // A reference, so the countdown below changes the cache and carries over to the next battle.
    int& left = BattleDataCache::autoContinuousCounter;
    if (isWon && map->canAutoNext) {
        page.Initialize(title, rewards, members, On(this, [this] { BackToLobbyNoMoreAutoNext(); }),
                        On(this, [this] { SettleAutoNextCB(); }), false);
    } else if (type == BATTLE_TYPE::PVP || type == BATTLE_TYPE::PVP_3v3 || kind == BATTLE_TYPE::PVE_WB ||
               kind == BATTLE_TYPE::PVE_RB) {
        page.Initialize_PVE(title, rewards, members, leave, loop);
    } else if (isWon && map->mapSpeedBattleType == Speed::AutoContinuous && left >= 2) {
        left--;
        page.Initialize(title, rewards, members, leave, On(this, [this] { SettleAutoAgainCB(); }), true);
    } else {
        page.Initialize(title, rewards, members, leave);
    }
}

// The quest's own page, the usual one, or what the screen has; none when there is no page at all.
Ref<Object> TurnBaseBattleController::openResultPage(bool isWon) {
    const auto usual = [=](std::string_view key) {
        return ConfigStringData::GetInstance()->GetConfig((isWon ? "x_btSettle_" : "x_btSettle_lose_") +
                                                          std::string(key));
    };
    // Bundle and asset are replaced together, never one alone. A won quest needs both of its own;
    // a lost one falls back only when its bundle is empty, so with a bundle but no asset nothing
    // is opened below and the built-in lose panel is used.
    Text bundle = isWon ? map->winResultPrefab_bundle : map->loseResultPrefab_bundle;
    Text asset = isWon ? map->winResultPrefab_asset : map->loseResultPrefab_asset;
    if (bundle.empty() || (isWon && asset.empty())) bundle = usual("uiBundle"), asset = usual("uiAsset");
    Ref<Object> page;
    if (!bundle.empty() && !asset.empty())
        page = FileManager::OpenUI(bundle, asset, turnBaseBattleUI->GetTurnPanelParent(), false);
    if (!page) page = isWon ? turnBaseBattleUI->GetWinPanelObject() : turnBaseBattleUI->GetLosePanelObject();
    // Done after the page has been sought, and also when none was found, as the lobby follows
    // then.
    turnBaseBattleUI->SetActiveUIPanel(false);
    OperatorManager::Close();
    return page;
}

// Brings back the page kept by ExitBattleCB; does nothing when there was none.
void TurnBaseBattleController::showResultAgain() {
    if (!resultPage) return;
    resultPage->active(true);
    turnBaseBattleUI->SetActiveBlacker(false);
}

void TurnBaseBattleController::ExitReplay(bool isCheckSucceed) {
    if (isCheckSucceed) {
        // What was packed may have been packed by another client: only the texts count.
        const std::string difference = battleLogDifference(DecompressBattleLog, BattleDataCache::battleLog);
        const bool isRetreat = BattleDataCache::replayRawData->result == int(BATTLE_RESULT::RETREAT);
        // A recorded retreat stops where the player gave up, while the replay may play on. It is
        // enough that the recorded log is found within the new one: "t0p1;t0p2;" agrees with
        // "t0p1;t0p2;t0p3;".
        const bool wentFurther = isRetreat && BattleDataCache::battleLog.find(DecompressBattleLog) != std::string::npos;
        const bool agrees = difference.empty() || wentFurther;
        ReplayCheckMode::checkProblem = agrees ? "" : "驗證失敗-battleLog不符合: " + difference;
        if (agrees)
            logInfo("驗證成功!");
        else if (!isRetreat)
            logError(ReplayCheckMode::checkProblem);
    }
    // checkProblem is settled by now, so whenOver can read the outcome.
    if (whenOver) return whenOver();
    BattleDataCache::ClearSetting();
    BackToLobby();
}

void TurnBaseBattleController::BackToLobby() {
    if (whenOver) return whenOver();
    // The cleaning waits inside the callback because playEndStory still reads the result, the
    // counter and wentOnByItself to decide whether a story is played.
    playEndStory([this] {
        // Carried over ClearSetting, so that the wish to stop outlasts the battle.
        const bool wantsToStay = BattleDataCache::noMoreAutoNext;
        BattleDataCache::ClearSetting();
        BattleDataCache::noMoreAutoNext = wantsToStay;
        BattleDataCache::autoContinuousCounter = 0;
        BattleDataCache::wentOnByItself = false;
        GameClock::timeScale(1);
        turnBaseBattleUI->SetActiveBlacker(true);
        MySceneManager::SwitchScene(wayOut);
    });
}

// A run of battles does not wait for somebody to read again what was read before.
bool TurnBaseBattleController::passesOverStories() const {
    return (BattleDataCache::autoContinuousCounter > 0 || BattleDataCache::wentOnByItself) &&
           BattleDataCache::alreadyPassedBattleBeforEnter;
}

// Once, and only when the quest was won and the server knows it.
void TurnBaseBattleController::playEndStory(Callback<> then) {
    // The exchange stands first in the condition so that the flag is cleared even when no story is
    // due. A second call therefore goes straight to then.
    const bool isDue = std::exchange(isEndingWhenBackLobby, false) && !map->endStory.empty() &&
                       BattleDataCache::result == BATTLE_RESULT::WIN;
    if (!isDue || passesOverStories()) return then();
    CoRoutineHub::GetInstance()->startTask(_TriggerEvent(map->endStory, map->GetOutline(true), std::move(then), false));
}

// A story or a guide would stand still, too, and in its first frames it does not lie over the buttons yet.
bool TurnBaseBattleController::canPause() const {
    return !isDecided && !EventMode::eventRunning() && !TutorialSystem::InTutorial();
}

// The clock stops only once the page is there. Stopping it earlier would leave the battle frozen
// with no page whose closing starts it again.
void TurnBaseBattleController::OpenSetting() {
    if (!canPause()) return;
    const Ref<Object> page = turnBaseBattleUI->OpenUI("prefab", "UISystem", true);
    systemSetting = page ? page->get<UIViewFlow>() : nullptr;
    if (!systemSetting) return;
    // Restores the speed the player has chosen, which need not be 1.
    systemSetting->closeCB = On(this, [this] { GameClock::timeScale(PlaySpeed); });
    GameClock::timeScale(0);
}

void TurnBaseBattleController::AskToQuit() {
    if (!canPause()) return;
    GameClock::timeScale(0);
    AndroidBackManager::AskToQuit(On(this, [this] { GameClock::timeScale(PlaySpeed); }));
}

void TurnBaseBattleController::RetreatBattle() {
    if (isDecided) return;
    // Closing the settings runs their closeCB, which lets the clock run again; the scale may be
    // set to 0 only after that.
    if (systemSetting && systemSetting->object().active()) systemSetting->Close();
    GameClock::timeScale(0);
    // Agreeing retreats; declining leads back to the settings, which then take over the pause.
    UIPopUp_::Open(Caption::Get("x_btSettle_info_retreat"), Caption::Get("4_battle_retreat_" + map->teamType()),
                   On(this, [this] { Retreat(); }), On(this, [this] { OpenSetting(); }));
}

void TurnBaseBattleController::Retreat() {
    // Keeps a battle that is already decided from being ended and reported a second time.
    if (isDecided) return;
    isDecided = true;
    stopTasks();
    calmDown();
    // The question had stopped the clock, and no settings page is left to restore it.
    GameClock::timeScale(1);
    ExitBattle(BATTLE_RESULT::RETREAT);
}

// The server hears of it first.
void TurnBaseBattleController::RetreatToTitle() {
    // Set before retreating, because ExitBattleCB and BackToLobby choose their way by it. If the
    // battle was already decided, Retreat does nothing, but an exit under way still ends at the
    // title.
    wayOut = MySceneManager::TITLE;
    if (systemSetting) systemSetting->Close();
    Retreat();
}

// Plays a story inside the battle. endCB runs once, whatever happens.
Routine TurnBaseBattleController::_TriggerEvent(Text name, std::string outline, Callback<> endCB, bool showSkipPoPUP) {
    // The coroutine holds its arguments by value, so they outlast the caller, which has long
    // returned when the story ends.
    co_await EventMode::Play(turnBaseBattleUI->OpenUI("prefab", "EventMode", true), name, outline, showSkipPoPUP);
    endCB();
}

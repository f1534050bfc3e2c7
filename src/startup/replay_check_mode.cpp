/*
 * Replays recorded battles unattended and reports those that go wrong. After EnterTitle has
 * fetched the configuration, master data and bundles, run alternates between querying a page of
 * logs and checking its records one by one. The page also carries hasCompletedCount and
 * conditionKey, which the next query sends back to continue from there. Problems are counted by
 * player UID in battleLogRecords. Both fail and stop empty the page and ask the program to quit,
 * with fail passing kFailed.
 */
#include "startup/replay_check_mode.h"

#include "battle/battle_data_cache.h"
#include "battle/turn_base_battle_controller.h"
#include "core/local_database.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/records/json.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "engine/time/device_clock.h"
#include "engine/web/resends.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/master_data_manager.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/server_response_object.h"
#include "startup/bundle_load_operation.h"
#include "startup/bundle_manager.h"

DEFINE_COMPONENT(ReplayCheckMode)
DEFINE_RECORD(ReplayCheckMode::BattleReplay_Setting)
DEFINE_RECORD(ReplayCheckMode::ReplayLog)

Text ReplayCheckMode::checkProblem;

using Setting = ReplayCheckMode::BattleReplay_Setting;

static Setting loadSetting() {
    const std::string file = files::folders().persistent + "/ReplaySetting.txt";
    Setting setting;
    // A missing file is created with the default settings, so there is something to edit. An
    // unreadable one is not overwritten.
    if (const Text text = files::tryRead(file); text == nullptr)
        files::write(file, json::write(setting));
    else if (!json::tryRead(text, setting))
        logWarning("ReplaySetting.txt cannot be read; the usual settings hold.");
    return setting;
}

using Outcome = Shared<ServerAPI::Response>;
using Call = std::function<void(const ServerAPI::callback_sro&)>;

// Sends it again for a while when it fails.
static Routine send(Call call, Text name, Outcome outcome) {
    // The outcome belongs to the caller and keeps the last response even when the resends are used
    // up, so a caller that depends on success has to check it.
    for (Resends resends;;) {
        *outcome = nullptr;
        call([outcome](ServerAPI::Response response) { *outcome = response; });
        // Works for resends only because the outcome was cleared before the call; otherwise the
        // previous failure would end the wait at once.
        co_await Wait::until([outcome] { return *outcome != nullptr; });
        const ServerResponseObject& response = **outcome;
        if (!response.IsFailed && !response.IsDisconnect) co_return;
        if (!resends.again()) co_return;
        logWarning(name + " API Failed, retry...");
        co_await Wait::realSeconds(resends.pause());
    }
}

Routine ReplayCheckMode::run() {
    logInfo("資料初始化");
    replay_Setting = loadSetting();
    StartTime = DeviceClock::now();
    co_await Wait::frame();
    try {
        co_await EnterTitle();
    } catch (const GameError& e) {
        fail(std::string("MasterData 下載失敗: ") + e.what());
    }
    // EnterTitle returns normally after calling fail, so quitting is tested before the first query
    // as well.
    while (!isQuitting()) {
        co_await CronJob_AutoBattleReplay();
        for (const auto& record : page.BattleLogs) {
            // Tested before the record is counted: with maxAmount 100, the 100th record still runs
            // and the 101st does not.
            if (const std::string limit = limitReached(); !limit.empty()) co_return stop(limit);
            processed++;
            // Uses find because an index would create an entry for players without problems, and
            // stop reports the number of entries.
            const int* const problems = battleLogRecords.find(record->UID);
            // With problemSkipTimes 2, a player's records are skipped once two of them had
            // problems. Skipped records still count as processed.
            if (problems && *problems >= replay_Setting.problemSkipTimes) continue;
            co_await BeginVerifyReplayData(record);
            if (!checkProblem.empty()) co_await RecordProblemReplayAndCount(record);
        }
    }
}

// --- What every start does before the player's data come

Routine ReplayCheckMode::EnterTitle() {
    // Comes first because isLocalStaticData is read from this configuration further down.
    co_await SystemConfig::LoadConfigFromURL();
    logInfo("開始下載MasterData");
    const auto outcome = New<ServerAPI::Response>();
    co_await send([](auto reply) { ServerAPI::DownloadClientInfo(reply); }, "DownloadClientInfo", outcome);
    Shared<APIData::ClientInfo> info;
    if ((*outcome)->IsFailed || (*outcome)->Result.empty()) co_return fail("MasterData 下載失敗");
    if (!json::tryRead((*outcome)->Result, info) || !info || info->errorCode != 0)
        co_return fail("MasterData 下載失敗 (伺服器維修中?!)");
    ClientData::instance->clientInfo = info;
    // When the setting is "true", the download and its cache check are left out, and Setup works
    // with the data already there.
    if (SystemConfig::instance->global().get("isLocalStaticData") != "true") {
        co_await LocalDatabase::_InitialDownload(info->fileurl() + "table/clientData.zip");
        if (!LocalDatabase::HasLocalCache) co_return fail("MasterData 下載失敗 (伺服器維修中?!)");
    }
    logInfo("MasterData 下載完成");
    logInfo("MasterData 解壓縮中");
    co_await MasterDataManager::instance->Setup();
    // Setup's result is not looked at, so the area table serves as the test of whether usable data
    // arrived.
    if (BattleAreaData::GetInstance()->GetTable().empty()) co_return fail("MasterData 下載失敗: 沒有關卡資料");
    BundleManager::SetSourceBundleURL(info->cdnurl());  // battles run by scripts
    co_await BundleManager::Initialize();
    if (BundleManager::isInitDone()) co_await BundleManager::PrepareAllBundles();
    // Both tests are needed: a missing manifest means that PrepareAllBundles was not run, while
    // hasFailed() tells of bundles that could not be had.
    if (!BundleManager::isInitDone() || BundleManager::hasFailed())
        co_return fail("MasterData 下載失敗 (伺服器維修中?!)");
    ServerAPI::GetServerTime(ServerClock::GetServerTimeCB);
    co_await Wait::seconds(0.5);
    logInfo("MasterData 準備完畢");
}

// --- Battle after battle

Routine ReplayCheckMode::CronJob_AutoBattleReplay() {
    const auto outcome = New<ServerAPI::Response>();
    // Count and key are captured by value, so each resend asks for the same page.
    co_await send([count = page.hasCompletedCount,
                   key = page.conditionKey](auto reply) { ServerAPI::QueryBattleReplay("replay", count, key, reply); },
                  "QueryBattleReplay", outcome);
    logInfo(format("尚未完成資料獲取：當前資料量 {0}", page.hasCompletedCount));
    // The records of the last page are done; dropping them before the reply is read keeps them
    // from being run again.
    page.BattleLogs = nullptr;
    if ((*outcome)->IsFailed || !json::tryRead((*outcome)->Result, page) || page.errorCode < 0)
        co_return fail("QueryBattleReplay API Failed");
    // Both values at -1 mark the end of the logs. A page that is merely empty leads to another
    // query from run.
    if (page.hasCompletedCount == -1 && page.conditionKey == -1) co_return stop("");
    TotalBattleLogsCount += page.BattleLogs.count();
    if (!page.BattleLogs.empty()) logInfo(format("查詢到 {0} 筆資料", page.BattleLogs.count()));
}

Routine ReplayCheckMode::BeginVerifyReplayData(Shared<BattleLog> record) {
    constexpr double kLongest = 3600;
    checkProblem = "";
    BattleDataCache::ClearSetting();
    BattleDataCache::battleMode = BATTLE_MODE::REPLAY;
    BattleDataCache::replayRawData = record;
    Object& battle = turnBaseBattleControllerTemplate->copy(object());
    const auto isOver = New<bool>(false);
    // The callback and the replay data have to be in place before active(true) sets the battle
    // going.
    componentOf<TurnBaseBattleController>(battle).whenOver = [isOver] { *isOver = true; };
    battle.active(true);
    // The limit of 3600 is measured on GameClock, not on the device's clock.
    const double end = GameClock::time() + kLongest;
    co_await Wait::until([isOver, end] { return *isOver || GameClock::time() > end; });
    // Hitting the limit counts as a problem of the record, so run reports it and goes on to the
    // next battle.
    if (!*isOver) checkProblem = "the battle did not end";
    battle.destroy();
    BattleDataCache::ClearSetting();
    // Undoes any speed that the battle has set, so the next one starts at the normal rate.
    GameClock::timeScale(1);
    co_await Wait::frame();
}

Routine ReplayCheckMode::RecordProblemReplayAndCount(Shared<BattleLog> record) {
    logError(format("{0} {1}-{2}: {3}", record->UID, record->areaID, record->questID, checkProblem));
    // A player's first problem creates the entry and makes it 1; run compares this count with
    // problemSkipTimes.
    battleLogRecords[record->UID]++;
    // The outcome is not examined: a report that doesn't get through leaves the run going, and the
    // problem is in the log already.
    co_await send([record](auto reply) { ServerAPI::RecordProblemReplay(record, reply); },
                  "RecordProblemReplayAndCount", New<ServerAPI::Response>());
}

// Empty while the run may go on.
std::string ReplayCheckMode::limitReached() const {
    const double hours = (DeviceClock::now() - StartTime).totalHours();
    logInfo(format("當前處理資料數：{0} / {1}  目前過了 {2:0.00} 小時。", processed, TotalBattleLogsCount, hours));
    // A value of -1 switches a limit off. Limits are tested between records, so a battle under way
    // is finished first.
    if (replay_Setting.maxTime != -1 && hours > replay_Setting.maxTime) return "已達到設定時間！";
    if (replay_Setting.maxAmount != -1 && processed >= replay_Setting.maxAmount) return "已達到設定的驗證數量！";
    return "";
}

// Nobody is here to log in anew.
void ReplayCheckMode::onDestroyed() {
    if (!ServerUtil::logins()) fail("the session has ended");
}

// Nobody may take what was not checked for checked.
void ReplayCheckMode::fail(const std::string& why) {
    logError(why);
    page.BattleLogs = nullptr;
    quitProgram(kFailed);
}

void ReplayCheckMode::stop(const std::string& why) {
    if (!why.empty()) logInfo(why);
    logInfo("驗證完畢!");
    // The first number counts players with at least one problem, the second the records processed,
    // including skipped ones.
    logInfo(format("{0} / {1} players have CheckProblem", battleLogRecords.count(), processed));
    page.BattleLogs = nullptr;
    quitProgram();
}

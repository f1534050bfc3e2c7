/*
 * Prepares the game's data after the title has been entered, each step starting the next. The
 * client info is fetched and stored, the version compared, the archive downloaded and the master
 * data set up; only then does the start button appear. The version check and the archive's address
 * both read the stored client info, so it has to come first. A failure ends the chain with a
 * message or a button, and a retry begins again at DownloadClientInfo().
 */
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/language_loader.h"
#include "core/local_database.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "masterdata/master_data_manager.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/server_response_object.h"
#include "startup/title_mode.h"

void TitleMode::DownloadClientInfo() {
    // The settings can be opened already, and another language loads the title anew.
    ServerAPI::DownloadClientInfo([title = Ref(this)](const ServerAPI::Response& response) {
        if (title) title->DownloadClientInfoCB(response);
    });
}

void TitleMode::DownloadClientInfoCB(const ServerAPI::Response& response) {
    // A re-login that is already running takes over, so no error is shown and no retry offered.
    if (response->reLoginRuns()) return;
    const auto retry = On(this, [this] { DownloadClientInfo(); });
    if (response->IsFailed || response->IsDisconnect) return tell(Caption::Get("0_title_Error_Failed"), retry);

    Shared<APIData::ClientInfo> info;
    json::tryRead(response->Result, info);
    // Any code but 0 is an error here, while the login counts only negative ones. The server's own
    // text is preferred; an empty one gives way to the general message.
    if (!info || info->errorCode != 0) {
        const std::string message = info ? LanguageLoader::ProcessString(info->result) : "";
        return tell(message.empty() ? Caption::Get("0_title_Error_ResultEmpty") : message, retry);
    }
    showStatus("0_title_EnterTitle_GetConfigCB");
    ClientData::instance->clientInfo = info;
    if (IsCurrectVersion()) startTask(DownloadMasterData());
}

// Major versions have to be equal, and this client's minor version must not be older.
static bool isCompatible(const Text& mine, const Text& server) {
    // The server's version loses its last part before it is split, the client's does not. With
    // mine "2.5" and server "2.4.17", "2.4" is left: 2 equals 2 and 5 is not below 4, so they fit.
    // A server version "2.4" shrinks to "2", has no minor part and is refused. Minor versions are
    // compared as numbers, so 10 is newer than 9.
    const List<Text> my = split(mine, "."), theirs = split(server.substr(0, server.rfind('.')), ".");
    int myMinor = 0, theirMinor = 0;
    return my.size() > 1 && theirs.size() > 1 && my[0] == theirs[0] && parseNumber(my[1], myMinor) &&
           parseNumber(theirs[1], theirMinor) && myMinor >= theirMinor;
}

bool TitleMode::IsCurrectVersion() {
    showStatus("0_title_IsCurrectVersion_Checked");
    const Text& server = ClientData::instance->clientInfo->game_server_version;
    const Text& mine = SystemConfig::instance->global().get("game_version");
    if (isCompatible(mine, server)) return true;
    logWarning(format("version info -> my:{0}, server:{1}", mine, server));
    // The start button was turned off by ResetUI() and stays so, because returning false keeps
    // DownloadMasterData() from being started.
    stop("0_title_isTooOld", UpdateButton);
    tell(Caption::Get("0_title_IsCurrectVersion_NotCorrectVer", server), ForceUpdateApplication);
    return false;
}

Routine TitleMode::downloadArchive() {
    const Text url = ClientData::instance->clientInfo->fileurl() + "table/clientData.zip";
    // The download is a task of the hub; this routine only looks at its shared progress until it
    // has ended, well or badly.
    CoRoutineHub::GetInstance()->startTask(LocalDatabase::_InitialDownload(url));
    while (!LocalDatabase::IsInitialFinish()) {
        // Cut, not rounded: 0.999 shows as 99%.
        const int percent = int(LocalDatabase::DownloadingProgress * 100);
        UILabelMessage->text(Caption::Get("0_title_DownloadMasterData_StartDownload") + toText(percent) + "%");
        co_await Wait::seconds(0.01);
    }
}

Routine TitleMode::DownloadMasterData() {
    if (SystemConfig::instance->global().get("isLocalStaticData") != "true") {
        co_await downloadArchive();
        // That the download has ended does not say that it worked; this flag decides.
        if (!LocalDatabase::HasLocalCache) co_return askToRetryDownload();
    }
    showStatus("0_title_DownloadMasterData_DownloadFinished");
    co_await Wait::seconds(0.5);

    showStatus("0_title_DownloadMasterData_UnzipMasterData");
    try {
        // Also runs when the download was left out for local data. A GameError leads to the same
        // retry as a failed download.
        co_await MasterDataManager::instance->Setup();
    } catch (const GameError& e) {
        logError(std::string("The master data cannot be loaded: ") + e.what());
        co_return askToRetryDownload();
    }
    co_await Wait::seconds(0.5);

    isMasterDataDownloadFinished = true;
    showStatus("0_title_synceServerTime");
    ServerAPI::GetServerTime(ServerClock::GetServerTimeCB);
    co_await Wait::seconds(0.5);

    UIPopUp_::Close();
    // Nothing is awaited from here to the end, so the button and isPreparseStartFinished change
    // together. OpenUserTreatyPanel() relies on that flag when its panel is closed.
    CanLoginNow(true);
    UILabelMessage->text("");
    isPreparseStartFinished = true;
}

// A full device gets a message of its own, as a retry alone would not help there. Leaving the
// dialog by its second choice does nothing, and the RetryButton stays for later.
void TitleMode::askToRetryDownload() {
    const char* const message =
        files::hasRoom() ? "0_title_DownloadMasterData_DownloadFailed" : "0_title_DownloadMasterData_notSaved";
    stop("0_title_hasNoData", RetryButton);
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(message), On(this, [this] { RetryDownloadMasterData(); }),
                   [] {});
}

// Anew from the question where the data are: they may have moved.
void TitleMode::RetryDownloadMasterData() {
    RetryButton->active(false);
    DownloadClientInfo();
}

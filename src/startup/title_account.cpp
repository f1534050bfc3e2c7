/*
 * Brings another device's account to this one and, on request, clears what the game has
 * downloaded. A transfer goes from the input box to takeAccount(), which asks the server and
 * answers through `failed` or `done`. Until the reply has passed its checks the present account
 * stays untouched; then the running game is ended, the identity in memory replaced and
 * saveAccount() called. Transfer and cleaning both end in the title scene being loaded again when
 * they succeed, so that everything starts from the new state.
 */
#include "core/caption.h"
#include "core/download_img_manager.h"
#include "core/language_loader.h"
#include "core/my_scene_manager.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/bundle/bundle_cache.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "masterdata/config_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "startup/bundle_manager.h"
#include "startup/title_mode.h"
#include "ui/dialogs/ui_loading.h"

static constexpr const char* kTransfer = "0_title_transfer";
static constexpr const char* kRepair = "0_title_clearCache";

// --- An account from another device

void TitleMode::TransferAccount() {
    CanLoginNow(false);
    ToTransferAccount();
}

void TitleMode::ToTransferAccount() {
    // A configured length counts only when IsValidConfig() accepts it, otherwise the limit is 12.
    // The same number goes into the message and the input box, so the two cannot disagree.
    const int configured = ConfigIntData::GetInstance()->GetConfig("0_title_transferIDSize");
    const int limit = ConfigIntData::IsValidConfig(configured) ? configured : 12;
    InputBox->Msg(Caption::Get(kTransfer), Caption::Get("0_title_useTransferID_msg", limit),
                  On(this, [this](const Text& id) { TransferAccountYes(id); }), backToStart(),
                  New<UIPopUpInputData>(Caption::Get("0_title_useTransferID_defaultHint"), "", limit,
                                        UIInput::Validation::Alphanumeric),
                  Caption::Get("ui_confirm"), Caption::Get("ui_cancel"));
}

void TitleMode::TransferAccountYes(const Text& inputValue) {
    // Confirming this message leads back to the input box, the other choice to the start button.
    // The server is not asked.
    if (inputValue.empty())
        return UIPopUp_::Open(Caption::Get(kTransfer), Caption::Get("0_title_useTransferID_hint_value_empty"),
                              On(this, [this] { ToTransferAccount(); }), backToStart());
    // Both callbacks below close it with the same 0; a new way out of the transfer has to do so
    // too.
    UILoading::Open(0);
    takeAccount(inputValue, nullptr,
                On(this,
                   [this](int, const Text& why) {
                       UILoading::Close(0);
                       tell(why, backToStart(), kTransfer);
                   }),
                [] {
                    UILoading::Close(0);
                    // Makes ResetInfo() skip ClientData::Reset() when the title is entered again,
                    // because the memory already holds the new account. EnterTitle() sets it back
                    // to false.
                    isFirstTime = true;
                    tell(
                        Caption::Get("0_title_useTransferID_resultSuccess"),
                        [] { MySceneManager::SwitchScene(MySceneManager::TITLE); }, kTransfer);
                });
}

// Static and without any title object, so it can be called from elsewhere. Failures found here are
// reported with code 0, those named by the server with its own negative code.
void TitleMode::takeAccount(const Text& transferID, const Text& password, Callback<int, Text> failed, Callback<> done) {
    // A code works once: the account would be on neither device.
    if (!hasRoomForAccount()) return failed(0, Caption::Get("error_storage"));
    logInfo("The player asks for the account of another device");
    // The checks go from the connection to the content, so that the player reads the nearest
    // reason. Each failure returns before anything of the old account is changed.
    const auto answered = [failed, done](const ServerAPI::Response& response) {
        if (response->IsFailed || response->IsDisconnect)
            return failed(ServerAPI::CONNECT, Caption::Get("0_title_useTransferID") + Caption::Get("error_connect"));
        if (response->Result.empty())
            return failed(ServerAPI::RESULT_EMPTY,
                          Caption::Get("0_title_useTransferID") + Caption::Get("error_resultEmpty"));
        Shared<APIData::UseTransferResult> result;
        json::tryRead(response->Result, result);
        if (result && result->errorCode < 0)
            return failed(result->errorCode, Caption::Get("0_title_useTransferID_resultFailed") + "\n" +
                                                 LanguageLoader::ProcessString(result->result));
        // A reply without an error code still has to carry a usable seqID, otherwise this device
        // would swap its account for none.
        if (!result || !LocalDataCacheObject::isAccount(result->seqID))
            return failed(0, Caption::Get("0_title_useTransferID_resultFailed"));
        // From here on there is no way back to the old account: the game that used it ends before
        // the identity is replaced.
        ServerUtil::endGame();
        UILoading::ResetAll();  // what the last game waited for does not come any more
        ClientData::instance->UpdateLocalDataCache(result->seqID, result->publicID, nullptr);
        // `done` waits until the account is written or the player gives up writing it.
        saveAccount(done);
    };
    ServerAPI::UseTransferID(transferID, answered, nullptr, password);
}

// Asked before the server is, both for a transfer and for the first login of a new player, since a
// lack of room found afterwards comes too late.
bool TitleMode::hasRoomForAccount() { return files::hasRoom(4096); }

// Confirming the message calls this again, so the player can make room and retry as often as
// needed. The other choice runs `then` with the account in memory only.
void TitleMode::saveAccount(Callback<> then) {
    if (ClientData::instance->SaveLocalDataCache()) return then();
    UIPopUp_::Open(
        Caption::Get("uipop_system"), Caption::Get("0_title_account_notSaved"), [then] { saveAccount(then); }, then);
}

// --- Downloads

void TitleMode::ClearCache() {
    UIPopUp_::Open(Caption::Get(kRepair), Caption::Get("ClearCache_Ask"), On(this, [this] { ClearCacheYes(); }),
                   nullptr);
}

void TitleMode::ClearCacheYes() {
    // The bundles are let go before the cache that they came from is cleared.
    BundleManager::UnloadAllBundles();
    // Both results are stored first and Repair() stands at the left of the condition below. In
    // this order && cannot skip one of the three steps when another has failed.
    const bool areBundlesCleared = bundleCache::clear(),
               arePicturesCleared = files::tryRemove(DownloadImgManager::GetBannerPath());
    if (SystemConfig::instance->Repair() && areBundlesCleared && arePicturesCleared)
        tell(Caption::Get("ClearCache_Success"), [] { MySceneManager::SwitchScene(MySceneManager::TITLE); }, kRepair);
    else
        tell(Caption::Get("ClearCache_Failed"), [] {}, kRepair);
}

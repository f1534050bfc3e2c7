/*
 * Runs the download screen as one chain of waits. InitResource keeps the bar moving while
 * BundleInitialize works, then has an avatar made if isOpenAvatar is set, fetches the player's
 * data and leaves through ToNextScene. Failed bundles don't end the chain: the player gets a
 * message, the address is asked for anew and the round is repeated. The banner loop runs beside
 * all this, and isReadADDone is what finally lets ToNextScene go on.
 */
#include "startup/download_mode.h"

#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/my_scene_manager.h"
#include "core/system_sfx.h"
#include "engine/base/reset.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/web/resends.h"
#include "masterdata/banner_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/server_response_object.h"
#include "net/user_data_response.h"
#include "startup/avatar_mode.h"
#include "startup/bundle_load_operation.h"
#include "startup/bundle_manager.h"

DEFINE_COMPONENT(DownloadMode)

Ref<DownloadMode> DownloadMode::instance;
bool DownloadMode::isOpenAvatar = false;
static const ResetStep reset([] { DownloadMode::isOpenAvatar = false; });

void DownloadMode::onCreated() {
    // The object is switched on with its tween held back; InitResource starts the tween through
    // FadeOut.
    FadeOutGO->enabled(false);
    FadeOutGO->object().active(true);
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    GoNextSceneButton->active(false);
}

void DownloadMode::onEnabled() {
    if (!instance) instance = this;
    SetLoading(false);
    startTask(InitResource());
    LoadNextBanner();
}

// Up to its last frame, a screen that is left too early may have opened some.
void DownloadMode::onDestroyed() {
    if (!areBundlesReady) BundleManager::UnloadAllBundles();
}

void DownloadMode::FadeIn(bool active) {
    FadeInGO->object().active(active);
    if (active) FadeInGO->restart();
}

void DownloadMode::SwitchUI(bool active) {
    dlRoot->active(active);
    bgRoot->active(active);
}

// Ends the wait in ToNextScene, which calls this itself when the player has nothing to choose.
void DownloadMode::SetReadADDone() {
    isReadADDone = true;
    SetLoading(true);
}

Routine DownloadMode::InitResource() {
    FadeOut();
    // With 30 of 120 bundles done the rate is 0.25. The lower bound of 1 avoids a division by zero
    // while no bundles are counted yet.
    for (const Task update = startTask(BundleInitialize()); update.isRunning(); co_await Wait::frame())
        DLPage->ProgressRate =
            float(BundleManager::DownloadingCurrent) / float(std::max(1, BundleManager::DownloadingMax));
    // From here on onDestroyed leaves the bundles open for the scenes that follow.
    areBundlesReady = true;
    SystemSFX::GetInstance()->forgetClips();  // those that had no bundle yet
    DLPage->ProgressRate = 1;
    co_await Wait::endOfFrame();
    DLPage->PLabel2->text(Caption::Get("1_download_abFinish"));
    co_await Wait::seconds(0.15);
    if (isOpenAvatar) {
        co_await createAvatar();
        // Without an avatar the way leads back to the title, and no player data is fetched.
        if (!AvatarMode::instance->isCreateAvatarSuccess) co_return MySceneManager::SwitchScene(MySceneManager::TITLE);
        DLPage->PLabel2->text(Caption::Get("1_avatar_createIsDone"));
    }
    co_await updateUserData();
    co_await ToNextScene();
}

// --- Bundles

// The bundles may have moved; without an answer they are looked for where they were.
static Routine askForAddress() {
    // The callback holds its own share of the reply, so an answer that comes late still has a
    // place to be written to.
    const auto reply = New<ServerAPI::Response>();
    ServerAPI::DownloadClientInfo([reply](const ServerAPI::Response& response) { *reply = response; });
    co_await Wait::until([reply] { return *reply != nullptr; });
    Shared<APIData::ClientInfo> info;
    // A readable answer with an errorCode other than 0 counts as no answer, and the old clientInfo
    // stays.
    if ((*reply)->IsFailed || !json::tryRead((*reply)->Result, info) || !info || info->errorCode != 0) co_return;
    ClientData::instance->clientInfo = info;
}

// Each pass of the loop is a full round: address, manifest, size, bundles. Only a round without
// failures leaves it.
Routine DownloadMode::BundleInitialize() {
    for (bool isAsked = false;;) {
        BundleManager::SetSourceBundleURL(ClientData::instance->clientInfo->cdnurl());
        co_await loadManifest();
        if (BundleManager::isInitDone()) {
            co_await BundleManager::FileSizeFetch();
            // isAsked outlives the rounds, so a retry doesn't ask about the size again. It is set
            // only when there is something to download: a first round with a count of 0 leaves the
            // question open for a later one.
            if (BundleManager::needToUpdateFileCount > 0 && !std::exchange(isAsked, true))
                co_await answerOf(Caption::Get("1_download_abAsk_title"),
                                  Caption::Get("1_download_abAsk_msg",
                                               BundleManager::GetSizeText(BundleManager::needToUpdateFileSize)));
            co_await BundleManager::PrepareAllBundles();
        }
        if (!BundleManager::hasFailed()) co_return;
        co_await answerOf(
            Caption::Get("uipop_system"),
            Caption::Get("1_download_abFailed") + Caption::Get(files::hasRoom() ? "error_connect" : "error_storage"));
        co_await askForAddress();
        // From the start: the server may have a newer release by now. What has arrived is not fetched again.
        BundleManager::UnloadAllBundles();
        // isInitDone() tests this pointer. Left in place, it would make loadManifest return at
        // once with the old manifest instead of waiting for the new one.
        BundleManager::m_BundleManifest = nullptr;
    }
}

Routine DownloadMode::loadManifest() {
    for (Resends resends(2);;) {
        const auto request = BundleManager::Initialize();
        if (BundleManager::isInitDone()) co_return;  // the one of the last visit serves until the new one is there
        co_await request;
        // Returning without a manifest is possible once the resends are used up, so the caller has
        // to test isInitDone() itself.
        if (BundleManager::isInitDone() || !resends.again()) co_return;
        co_await Wait::realSeconds(resends.pause());
    }
}

Routine DownloadMode::answerOf(Text title, Text message) {
    UIPopUp_::Open(title, message, nullptr);
    // Open is given no callback here; that the player has closed the message shows only in MsgBox
    // becoming inactive.
    co_await Wait::whilst([this] { return MsgBox->object().isActiveInScene(); });
}

// --- The player

Routine DownloadMode::createAvatar() {
    // isDone only says that the avatar screen is finished. Whether an avatar was made is for
    // InitResource to check afterwards.
    AvatarMode::instance->Show();
    while (!AvatarMode::instance->isDone) co_await Wait::seconds(1);
}

Routine DownloadMode::updateUserData() {
    // Raised before the request: set after it, the flag could overwrite a callback that had
    // already run, and the wait below would never end.
    isUpdatingUserData = true;
    DLPage->PLabel2->text(Caption::Get("1_avatar_updatingUserData"));
    const List<Text> collections = APIData::CollectionName::GetDailyUpdateCollection();
    for (const char* name : {"Team", "Expedition", "BattleProgress", "Shop", "KnightData"}) collections.add(name);
    ServerClock::UpdateLastUpdateTime();
    ServerAPI::GetUserData(collections, true, false, On(this, [this] { isUpdatingUserData = false; }), true);
    co_await Wait::whilst([this] { return isUpdatingUserData; });
}

Routine DownloadMode::ToNextScene() {
    const bool hasBanner = !BannerData::GetInstance()->GetActiveList(BannerData::Type::LOADING_AD).empty();
    DLPage->object().active(!hasBanner);
    // The player decides when to go on only if there are banners to look at and system_skipad is
    // off. Otherwise SetReadADDone is called right away and the wait below falls through.
    const bool isPlayersChoice = GoNextSceneButton && hasBanner && !ClientConfig::Get<bool>("system_skipad");
    GoNextSceneButton->active(isPlayersChoice);
    if (!isPlayersChoice) SetReadADDone();
    co_await Wait::whilst([this] { return !isReadADDone; });
    MyUnitSprite::PreloadBtChar_team();
    co_await Wait::frame();
    FadeIn(true);
    // Gives the fade to black its time before the scene is replaced.
    co_await Wait::seconds(1);
    MySceneManager::SwitchScene(MySceneManager::LOBBY);
}

/*
 * Leads the title scene from its entry to the point where the data are fetched, and holds the
 * small helpers for messages and buttons that the rest of the class uses. onEnabled() starts
 * EnterTitle(), which clears the last session, finds the account, sets the background, waits for
 * the first settings, loads the configuration and then calls DownloadClientInfo(). The start
 * button stays off all this time. The static flags outlive the scene and carry news from one title
 * to the next.
 */
#include "startup/title_mode.h"

#include "core/caption.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/cv_manager.h"
#include "core/music_manager.h"
#include "core/my_scene_manager.h"
#include "core/system_config.h"
#include "core/system_sfx.h"
#include "engine/base/reset.h"
#include "engine/device/system_browser.h"
#include "engine/random/random.h"
#include "engine/text_print/fonts.h"
#include "masterdata/config_data.h"
#include "masterdata/lang_maintain_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_util.h"
#include "startup/settings_panel.h"
#include "startup/third_party_data.h"
#include "startup/title_background_loader.h"

DEFINE_COMPONENT(TitleMode)

Ref<TitleMode> TitleMode::instance;
bool TitleMode::isFirstTime = true;
bool TitleMode::transferAccountBySDK = false;
// Statics are not renewed with the scene, so this puts both back to their initial values.
static const ResetStep reset([] { TitleMode::isFirstTime = true, TitleMode::transferAccountBySDK = false; });

void TitleMode::onCreated() {
    if (!instance) instance = this;
    // Off until EnterTitle() has applied the volumes and seen the first settings done; it would
    // call TitleCV() too early.
    titleCV->enabled(false);
    ClientConfig::PreCheckFile();
    // Has to be done before EnterTitle() runs, as findAccount() may need to ask the player
    // something.
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    UIPopUpOptions::InitUIPopUp(nullptr, OptionBox);
}

void TitleMode::onEnabled() {
    ThirdPartyData::InitializeData();
    // Cleared on every entry, otherwise closing the treaty panel could show the start button
    // before the new data are there.
    isMasterDataDownloadFinished = isPreparseStartFinished = false;
    UILabelMessage->text("");
    startTask(EnterTitle());
}

Routine TitleMode::EnterTitle() {
    SwitchButton(menuButton, false);
    UI->active(false);
    ResetInfo();
    ResetUI();
    // Only now, because ResetInfo() still had to read the old value.
    isFirstTime = false;
    InitializeSystemSetting();
    co_await Wait::frame();

    UI->active(true);
    FadeOutGO->active(true);
    // UpdateUI() and StartGame() read the account's IDs, so it is loaded before either can run.
    co_await findAccount();
    const Text bgm = TitleBackgroundLoader::GetInstance()->SetBackground(BackgroundRoot, defaultBackground);
    co_await checkFirstSettings();

    // Voices and music begin only after the player has closed the first settings.
    titleCV->enabled(true);
    MusicManager::play(bgm.empty() ? defaultBackgroundMusic : bgm, 1, 1);
    co_await Wait::seconds(0.5);
    showStatus("0_title_EnterTitle_GetConfig");
    co_await SystemConfig::LoadConfigFromURL();
    co_await Wait::seconds(0.5);
    // Needs both the configuration, for the version, and the account, for the public ID.
    UpdateUI();
    DownloadClientInfo();
}

// Nothing new is begun before the player knows that there was something.
Routine TitleMode::findAccount() {
    using Trouble = LocalDataCacheObject::Trouble;
    // The state is asked for anew in each round. An unreadable account keeps the player here until
    // it can be read, while a damaged one is announced once and then left behind by the break.
    for (Trouble trouble; (trouble = LocalDataCacheObject::trouble()) != Trouble::None;) {
        const bool isDamaged = trouble == Trouble::Damaged;
        // Shared between the dialog's callback and the wait below.
        const auto isRead = New<bool>(false);
        UIPopUp_::Open(
            Caption::Get("uipop_system"),
            Caption::Get(isDamaged ? "0_title_account_damaged" : "0_title_account_unreadable"),
            [isRead] { *isRead = true; }, isDamaged ? "" : Caption::Get("0_title_again"));
        co_await Wait::until([isRead] { return *isRead; });
        if (isDamaged) break;
    }
    ClientData::instance->LoadLocalDataCache();
    ClientConfig::GiveToPlayer();
}

void TitleMode::ResetInfo() {
    // Skipped at the first title and after a transfer, whose new account would otherwise be reset.
    if (!isFirstTime) ClientData::Reset();
    ServerUtil::allowLogin();  // whichever way led here
}

void TitleMode::ResetUI() {
    PublicID->text("");
    // Stands in until UpdateUI() knows the version.
    VersionInfo->text(CopyrightInfo + "ver.-");
    CanLoginNow(false);
    RetryButton->active(false);
    UpdateButton->active(false);
}

void TitleMode::chooseFonts() {
    const Text language = LangMaintainData::GetLangTag();
    // Every tag other than "tc" and "sc" gets the Japanese forms.
    Fonts::language(language == "tc" ? "zh-Hant" : language == "sc" ? "zh-Hans" : "ja");
}

void TitleMode::InitializeSystemSetting() {
    chooseFonts();
    // Sound, music and voices are kept when the scene changes, so what plays here is not cut off
    // by the next one.
    SystemSFX::GetInstance()->object().surviveScenes();
    MusicManager::getMusicEmitter()->surviveScenes();
    CVManager::GetManager()->object().surviveScenes();
    MusicManager::refreshVolume();
    SystemSFX::GetInstance()->RefreshVolume();
    CVManager::GetManager()->RefreshVolume();
    SettingsPanel::ApplyQualityLevel();
}

// Also notes it when the player leaves the settings by choosing a language, which loads the title anew.
static Routine waitForFirstSettings(Ref<SwitchObjectButton> settings) {
    // Ends when the settings are closed or when their object is gone with the scene.
    co_await Wait::whilst([settings] { return settings && settings->active; });
    ClientConfig::Set(ClientConfigKey::ForBool::system_settingChecked, true);
}

Routine TitleMode::checkFirstSettings() {
    const bool isChecked = ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_settingChecked);
    if (isChecked) co_return firstTime_systemSetting->ForceClose();
    firstTime_systemSetting->ForceOpen();
    // Runs on the hub because the title's own tasks end with it: after a change of language the
    // setting would not be noted, and the next title would ask again.
    co_await CoRoutineHub::GetInstance()->startTask(waitForFirstSettings(firstTime_systemSetting));
    co_await Wait::seconds(0.1);
}

void TitleMode::UpdateUI() {
    VersionInfo->text(CopyrightInfo + "ver. " + SystemConfig::instance->global().get("game_version"));
    const Text& publicID = ClientData::instance->myLocalDataCache->publicID;
    // An account without a public ID leaves the label empty, as ResetUI() made it.
    if (!publicID.empty()) PublicID->text(Caption::Get("ui_publicid") + publicID);
    SwitchButton(menuButton, true);
}

void TitleMode::SwitchButton(const Slot<UIButton>& target, bool visible) {
    target->object().active(visible);
    // The grid has to be arranged anew, since its number of visible buttons has changed.
    buttonGrid->requestLayout();
}

void TitleMode::showStatus(std::string_view caption) { UILabelMessage->text(Caption::Get(caption)); }

void TitleMode::stop(std::string_view caption, const Slot<Object>& button) {
    showStatus(caption);
    button->active(true);
}

void TitleMode::tell(std::string_view message, Callback<> ok, std::string_view title) {
    UIPopUp_::Open(Caption::Get(title), message, ok);
}

// The way out for steps that failed or were cancelled: it returns the button that StartGame() or
// TransferAccount() took away.
Callback<> TitleMode::backToStart() {
    return On(this, [this] { CanLoginNow(true); });
}

void TitleMode::TitleCV() { SystemSFX::GetInstance()->Play(toText(Random::range(1, 13))); }
void TitleMode::ToNextScene() { MySceneManager::SwitchScene(MySceneManager::DOWNLOAD); }

void TitleMode::ForceUpdateApplication() {
    const Text address = ConfigStringData::GetInstance()->GetConfig("0_title_storeURL@");
    // The configured address goes first; the one in the server's client info is used only when
    // that is empty.
    const auto& clientInfo = ClientData::instance->clientInfo;
    SystemBrowser::open(address.empty() && clientInfo ? clientInfo->storeURL() : address);
}

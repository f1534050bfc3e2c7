#include "lobby/lobby_mode.h"

#include "battle/battle_data_cache.h"
#include "cards/my_unit_sprite.h"
#include "cards/teams/made_room.h"
#include "core/co_routine_hub.h"
#include "core/file_manager.h"
#include "core/music_manager.h"
#include "core/notifications_manager.h"
#include "core/project_config.h"
#include "core/system_sfx.h"
#include "core/title_step.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/device/platform_sdk.h"
#include "engine/random/random.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/toggle.h"
#include "engine/toolkit/ui_texture.h"
#include "lobby/point_hint.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/user_info.h"
#include "quests/expeditions/idle_game.h"
#include "shop/cashier/open_payments.h"
#include "shop/cashier/velnor_android_iap.h"
#include "startup/web_view_page.h"
#include "ui/controls/ui_watch_dog.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"
#include "ui/movers/mobile_screen_orientation.h"

DEFINE_COMPONENT(LobbyMode)

Ref<LobbyMode> LobbyMode::instance;
bool LobbyMode::isFirstTime = true;
int LobbyMode::tmpLastLevel = 0;
bool LobbyMode::isLevelUpAnimate = false;
static const ResetStep reset([] {
    LobbyMode::isFirstTime = true;
    LobbyMode::tmpLastLevel = 0;
    LobbyMode::isLevelUpAnimate = false;
});
static const TitleStep atTitle([] { LobbyMode::isFirstTime = true, LobbyMode::isLevelUpAnimate = false; });

bool LobbyMode::IsInLobby() {
    if (!instance || !instance->object().isActiveInScene()) return false;
    return !instance->LobbyUIRoot || instance->LobbyUIRoot->active();
}

static auto ownLook() {
    const UserInfo& player = *ClientData::instance->myProfile;
    return std::pair(player.name, player.look());
}

// Whichever way led here, the last battle is over. One that is being entered from the lobby goes on, if the server's
// answer is still to come: stories and questions have ended with the last lobby.
static void forgetBattle() {
    const bool isAwaited = BattleDataCache::isEnteringBattle && ServerAPI::isBusy();
    if (isAwaited && MySceneManager::LastScene != MySceneManager::BATTLE) return;
    const bool wantsToStay = BattleDataCache::noMoreAutoNext;
    BattleDataCache::ClearSetting();
    BattleDataCache::noMoreAutoNext = wantsToStay;
    BattleDataCache::autoContinuousCounter = 0;
    BattleDataCache::wentOnByItself = false;
}

void LobbyMode::onCreated() {
    if (instance) logWarning("WTF!? why instance not destroy.");
    forgetBattle();
    UILoading::ResetAll();  // what the last scene began in its last frame does not come back to it
    instance = this;
    UIPopManager::GetInstance()->UnlockPopup();  // the page that a banner led to went with the last lobby
    CustomBlockerStart(true, nullptr, false, 0);
    UIPopUp_::InitUIPopUp(UIInputRoot);
    UIPopUpInput::InitUIPopUp(UIInputRoot);
    UIPopUpDoubleInput::InitUIPopUp(UIInputRoot);
    UIPopUpNoReply::InitUIPopUp(UIInputRoot);
    UIPopUpOptions::InitUIPopUp(UIInputRoot);
    registerActions();
    pointHintManager = New<PointHint_Cashier>();
    InitializeIAPManager();
    SystemSFX::GetInstance()->RefreshVolume();
    ClientData::whenChanged(*this, [this, shown = ownLook()]() mutable {
        if (shown == ownLook()) return;
        shown = ownLook();
        RefreshLobbyCard(KEEP);
    });
}

// What the pages tell of today is no longer so after midnight.
static Routine tellOfNewDays() {
    for (std::string day = serverDay();; co_await Wait::seconds(1))
        if (std::exchange(day, serverDay()) != day) ClientData::changed();
}

void LobbyMode::onFirstFrame() {
    CoRoutineHub::GetInstance()->startTask(EnterLobby());
    startTask(tellOfNewDays());
}

// --- Arrival: what is new of the player comes first, behind the black

// Whatever one of its steps cannot use, the others follow, and the black lifts.
Routine LobbyMode::EnterLobby() {
    guarded([this] {
        ProfileUI->active(false);
        ForceStopCV();
    });
    co_await Wait::frame();
    guarded([this] { showBackground(); });
    co_await Wait::frame();
    if (ServerAPI::UserDataAdditionUpdateList.empty())
        GetUserDataCB();
    else
        TriggerUpdateUserData();
}

void LobbyMode::TriggerUpdateUserData() {
    UILoading::Open(0);
    const auto fetched = [this] {
        UILoading::Close(0);
        GetUserDataCB();
    };
    ServerClock::UpdateLastUpdateTime();
    ServerAPI::GetUserData(nullptr, true, false, On(this, fetched), true);
}

void LobbyMode::GetUserDataCB() {
    NotificationsManager::GetInstance();
    startTask(showLobby());
}

Routine LobbyMode::showLobby() {
    guarded([] { ReplayBGM(); });
    guarded([] { madeRoom::giveBack(); });
    co_await Wait::frame();
    co_await Wait::whilst([] { return UILoading::counterV0 > 0; });  // nobody sets out before the team is whole
    // The main story may go on with a battle at once; when that cannot be entered, the player has read why.
    guarded([this] { idleGameUI->AutoCheckProgress(); });
    co_await Wait::whilst([] { return BattleDataCache::isEnteringBattle; });
    CustomBlockerStart(false, nullptr, true, 1.45f);
    co_await Wait::frame();
    guarded([this] { ProfileUI->active(true); });
    guarded([this] { UpdateLobbyUI_campaign(); });
    co_await Wait::frame();
    guarded([this] { InitializeLobbyChar(); });
    co_await Wait::frame();
    guarded([this] { MustTriggerAfterEveryGetUserData(); });
    OpenPayments::deliver();
}

void LobbyMode::InitializeIAPManager() {
    const bool hasPlatform = PlatformSdk::userId() != 0;
    iapManager =
        New<IAPManager>(hasPlatform ? Shared<IIapPurchaseStrategy>(New<VelnorAndroidIAP>()) : New<EditorIAP>());
}

void LobbyMode::showBackground() {
    const List<Text> names = split(ConfigStringData::GetInstance()->GetConfig("2_lobby_bgChnageList"), ",");
    const Text& name = names[size_t(Random::range(0, names.count()))];
    if (name.empty() || !BackgroundRoot) return;
    if (FileManager::LoadTemplate("bg", name)) {
        FileManager::OpenUI("bg", name, BackgroundRoot, true);
        return;
    }
    BG->mainTexture(FileManager::LoadTexture("bg", name));
    BG->object().active(BG->mainTexture() != nullptr);
}

void LobbyMode::UpdateLobbyUI_campaign() {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    if (!lobbyCampaignUI && lobbyTopUI)
        lobbyCampaignUI = FileManager::OpenUI(config.GetConfig("2_lobby_campaignUI_uiBundle"),
                                              config.GetConfig("2_lobby_campaignUI_uiAsset"), lobbyTopUI, true);
}

void LobbyMode::ReplayBGM() {
    const Text music = ConfigStringData::GetInstance()->GetConfig("2_lobby_bgm");
    MusicManager::play(music.empty() ? ProjectConfig::MUSIC_LOBBY : std::string_view(music), 0, 0);
}

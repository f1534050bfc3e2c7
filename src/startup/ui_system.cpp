/*
 * Runs the settings page for the lobby and for battles. Enabling it restarts the opening tweens
 * and calls SetupUI, which adds to the setup of SettingsPanel and picks the buttons by whether a
 * TurnBaseBattleController exists. Three overrides give the base panel the battle's way back to
 * the title. The button handlers mostly pass the click on to the lobby, the title or the SDK
 * bridge; gift codes go to the server.
 */
#include "startup/ui_system.h"

#include "battle/turn_base_battle_controller.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/misc_utilities.h"
#include "core/project_config.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/server_request.h"
#include "startup/title_mode.h"
#include "startup/velnor_sdk_bridge.h"
#include "startup/web_view_page.h"
#include "ui/dialogs/ui_pop_up_input.h"

DEFINE_COMPONENT(UISystem)

static constexpr auto kPlaysStories = ClientConfigKey::ForBool::system_playEventWhenMainStory;

void UISystem::onEnabled() {
    for (const auto& tweener : startAnimate) tweener->restart();
    SetupUI();
}

void UISystem::SetupUI() {
    SettingsPanel::SetupUI();
    showSwitch(playEventWhenMainStoryMode, playEventWhenMainStoryMode_btn, kPlaysStories);
    updateAppBtn->active(MiscUtilities::CheckClientVersionIs({-1}));
    const auto battle = TurnBaseBattleController::Instance;
    for (const auto& part : lobbyOnly) part->active(!battle);
    // canReturnToTitle is also true outside a battle, hence the separate test for one.
    retreatBtn->active(battle && canReturnToTitle());
    for (const auto& button : {transferBtn_get, transferBtn_use})
        button->active(ProjectConfig::SYMBOL.empty() && !battle);
    // This line can only hide the button: one that is already inactive stays so, whatever the
    // battle allows.
    switchLanguageBtn->active(switchLanguageBtn->active() && canReturnToTitle());
    // Comes last, so that the grids are laid out with the buttons that remain.
    for (const auto& grid : btnGrid) grid->requestLayout();
}

// --- In a battle the way to the title is a retreat

bool UISystem::canReturnToTitle() const {
    // Without a battle the answer is yes; in one, the map's cantRetreat decides.
    const auto battle = TurnBaseBattleController::Instance;
    return !battle || !battle->map->cantRetreat;
}

std::string UISystem::returnNote() const {
    return TurnBaseBattleController::Instance ? "\n" + Caption::Get("2_lobby_system_endsBattle") : "";
}

void UISystem::returnToTitle() {
    const auto battle = TurnBaseBattleController::Instance;
    // In a battle the controller takes over and the base panel's own return is not run.
    battle ? battle->RetreatToTitle() : SettingsPanel::returnToTitle();
}

void UISystem::SwitchPlayEventWhenMainStoryMode() {
    takeSwitch(playEventWhenMainStoryMode, playEventWhenMainStoryMode_btn, kPlaysStories);
}

void UISystem::ContactUs() {
    LobbyMode::instance->webView->OpenWebview(Caption::Get("2_lobby_system_ContactUs@"),
                                              ConfigStringData::GetInstance()->GetConfig("0_title_supportURL@"));
}
void UISystem::OpenAnnouncement() { LobbyMode::TriggerAnnouncement(true); }
void UISystem::OpenLoginBonus() { LobbyMode::TriggerLoginBonusPage(true); }
void UISystem::Logout() {  // ends the program
    UIPopUp_::Open(
        Caption::Get("2_lobby_system_logout"), Caption::Get("2_lobby_system_logout_msg"),
        [] { VelnorSDK_Bridge::Instance()->Logout(); }, nullptr);
}
// Needs a running battle; SetupUI shows retreatBtn only during one.
void UISystem::Retreat() { TurnBaseBattleController::Instance->RetreatBattle(); }
void UISystem::UpdateApp() { TitleMode::ForceUpdateApplication(); }

// --- Gift codes

void UISystem::UseCoupon() {
    UIPopUpInput::Open(
        Caption::Get("2_lobby_system_Coupon"), Caption::Get("2_lobby_system_CouponMsg"),
        On(this, [this](const Text& code) { CouponYes(code); }), [] {},
        New<UIPopUpInputData>("", "", -1, UIInput::Validation::Alphanumeric, 2, -1, "coupon"),
        Caption::Get("ui_confirm"), Caption::Get("ui_cancel"));
}

void UISystem::CouponYes(const Text& code) {
    // Captures nothing, so the reply's callback can hold its own copy after this method has
    // returned.
    const auto tell = [](std::string_view message) {
        UIPopUp_::Open(Caption::Get("2_lobby_system_Coupon"), Caption::Get(message), [] {});
    };
    // An empty code is answered here and costs no request.
    if (code.empty()) return tell("x_hint_value_empty");
    ServerRequest::run(
        this, {.failedCaption = "2_lobby_system_CouponFailed", .close = On(this, [this] { Close(); })},
        [code](auto reply) { return ServerAPI::UseCoupon(code, reply); },
        [tell](const ServerReply&) { tell("2_lobby_system_CouponSuccess"); });
}

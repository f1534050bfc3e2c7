/*
 * Shows the message that belongs to reason and, on ClickOK, releases what the old session had
 * locked and moves on to GoScene. Both statics have to be set before the scene opens, as onCreated
 * already reads reason. For CrossDays the daily data is fetched before the scene changes.
 */
#include "startup/force_re_login_mode.h"

#include "battle/battle_data_cache.h"
#include "core/caption.h"
#include "engine/base/reset.h"
#include "net/server_api.h"
#include "net/server_util.h"
#include "net/user_data_response.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(ForceReLoginMode)

Text ForceReLoginMode::reason;
MySceneManager::Type ForceReLoginMode::GoScene = MySceneManager::NONE;
static const ResetStep reset([] {
    ForceReLoginMode::reason = nullptr;
    ForceReLoginMode::GoScene = MySceneManager::NONE;
});

// A reason that is not listed here is shown as a duplicate login.
static const char* captionOf(std::string_view reason) {
    if (reason == "404" || reason == "801") return "uipop_fr_standstill_too_long";
    if (reason == "CrossDays") return "uipop_fr_PassDay";
    if (reason == "CaptchaFail") return "z_Captcha_fail";
    if (reason == "CaptchaExpire") return "z_Captcha_expire";
    return "uipop_fr_duplicate_login";
}

void ForceReLoginMode::onCreated() {
    UILoading::ResetAll();  // calls that the re-login has ended don't come back to whoever waits for them
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    msg->text(Caption::Get(captionOf(reason)));
}

void ForceReLoginMode::ClickOK() {
    // Has to come before goOn, since fetchDailyData needs ServerAPI unlocked.
    Reset();
    // A second press while the daily data is still loading starts nothing new.
    if (!way.isRunning()) way = startTask(goOn());
}

// What the lost session was doing must not block the next one.
void ForceReLoginMode::Reset() {
    ServerUtil::allowLogin();
    ServerAPI::UnlockAPI();
    BattleDataCache::isEnteringBattle = false;
}

Routine ForceReLoginMode::fetchDailyData() {
    const UILoading::Scope loading;
    const auto isThere = New<bool>(false);
    ServerAPI::GetUserData(
        APIData::CollectionName::GetDailyUpdateCollection(), true, false, [isThere] { *isThere = true; }, true);
    co_await Wait::until([isThere] { return *isThere; });
}

Routine ForceReLoginMode::goOn() {
    if (reason == "CrossDays") co_await fetchDailyData();
    if (GoScene != MySceneManager::NONE) co_return MySceneManager::SwitchScene(GoScene);
    // Reached when no destination was set: the player sees an error, and the next ClickOK finds
    // TITLE here and goes there.
    GoScene = MySceneManager::TITLE;
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("uipop_switchSceneError"), [] {});
}

/*
 * Shows the amount of one kind of point and, for action points, counts down to the next. Follow
 * redraws each second for action points and once for other kinds; changes in ClientData redraw as
 * well. UpdateUI first has UpdateAPTime set nextUpdateTime, from which both the countdown and
 * isNewsDue work. The player's points are computed locally in between, and UpdateUserAP fetches
 * the server's state when it is due.
 */
#include "lobby/points/ui_recover_point_button.h"

#include <cmath>

#include "core/caption.h"
#include "core/my_scene_manager.h"
#include "core/notifications_manager.h"
#include "core/project_config.h"
#include "engine/frame/stamp.h"
#include "lobby/points/ui_recover_point.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "net/user_info.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(UIRecoverPointButton)

using Point = DefPointData::Type;

void UIRecoverPointButton::onCreated() {
    ClientData::whenChanged(*this, [this] { UpdateUI(); });
}

void UIRecoverPointButton::Show(Point type, bool canAdd) {
    canAdd_ = canAdd;
    add->active(canAdd);
    // The same kind needs just a redraw; its running task goes on.
    if (std::exchange(pointType, type) == type) return UpdateUI();
    // UpdateUI looks the data up again when this is null. The time has to go too, since
    // UpdateAPTime, its only other writer, runs for action points alone and an old countdown would
    // stay.
    defPointInfo = nullptr;
    nextUpdateTime = DateTime::unset();
    // Follow may have ended for the former kind, or may still be looping; stopping first keeps it
    // to one loop. While the component is off, onEnabled starts it later.
    if (isOn()) stopTasks(), startTask(Follow());
}

Routine UIRecoverPointButton::Follow() {
    for (;;) {
        UpdateUI();
        if (pointType != Point::ap) co_return;
        // Comes after UpdateUI, because isNewsDue reads the time set there.
        if (isNewsDue()) UpdateUserAP();
        co_await Wait::seconds(1);
    }
}

void UIRecoverPointButton::UpdateUI() {
    const auto& player = ClientData::instance->myProfile;
    if (!defPointInfo && pointType != Point::none) defPointInfo = DefPointData::GetInstance()->GetDataInfo(pointType);
    // Also guards UpdateAPTime, which uses the profile without a check.
    if (!defPointInfo || !player) return;
    const bool isAP = pointType == Point::ap;
    if (isAP) UpdateAPTime();

    // A kind without a fixed maximum, or with -1, shows "-".
    const bool hasMax = defPointInfo->max_type == "fixed" && defPointInfo->max_value != -1;
    pointName->text(defPointInfo->GetName());
    myPoint->text(isAP ? player->GetActionPoint() : int(std::nearbyint(player->GetPoint(defPointInfo->key))));
    pointMax->text(isAP ? Text(toText(player->GetMaxActionPoint())) : hasMax ? toText(defPointInfo->max_value) : "-");

    recoverTime->object().active(!nextUpdateTime.isUnset());
    const int rest =
        nextUpdateTime.isUnset() ? 0 : int(std::nearbyint((nextUpdateTime - ServerClock::serverTime()).totalSeconds()));
    // 125 seconds become "2:05".
    const std::string time = format("{0:0}:{1:00}", rest / 60, rest % 60);
    recoverTime->text(prefixKey.empty() ? time : Caption::Get(prefixKey, time));

    // At the limit the button is off just when the setting is 1. Otherwise it stays on, and a tap
    // gets the explanation from RecoverPoint.
    if (UIButton* const button = object().get<UIButton>())
        button->SetStateCustom(canAdd_ && (!isAtLimit() || ConfigIntData::GetInstance()->GetConfig(
                                                               "2_lobby_RecoverAP_OverMaxDontPOP") != 1));
}

void UIRecoverPointButton::UpdateAPTime() {
    const UserInfo& player = *ClientData::instance->myProfile;
    // Points have a fraction. With 7.25 points, an interval of 300 seconds and a maximum of 10,
    // the next one is 0.75 * 300 = 225 seconds away and the last 2.75 * 300 = 825. At exactly 7
    // the next is 8, a whole interval away.
    const double points = player.GetNowAPPoint(), interval = ClientData::GetAPInterval();
    const int next = int(std::floor(points)) + 1, most = player.GetMaxActionPoint();
    const auto until = [&](int value) {
        return ServerClock::serverTime() + TimeSpan::ofSeconds((value - points) * interval);
    };
    nextUpdateTime = points < most ? until(next) : DateTime::unset();
    // The notification is for the moment when all points are back; at the maximum it is unset.
    NotificationsManager::GetInstance()->SetLastRecoverAPTime(points < most ? until(most) : DateTime::unset());
}

// The server is asked once for each point that came back, and now and then while there are no more to come.
bool UIRecoverPointButton::isNewsDue() const {
    const int64_t last = std::max(askedAt, ClientData::instance->updateTime.get("UserData"));
    const TimeSpan interval = TimeSpan::ofSeconds(ClientData::GetAPInterval());
    // With an interval of 300 seconds and 225 to go, the last point came 75 seconds ago. News
    // older than that does not know of it, so it is due. With no point to come, a whole interval
    // has to pass.
    const TimeSpan sincePoint =
        nextUpdateTime.isUnset() ? interval : interval - (nextUpdateTime - ServerClock::serverTime());
    return TimeSpan::ofTicks(newStamp() - last) > sincePoint;
}

void UIRecoverPointButton::UpdateUserAP() {
    // These returns leave askedAt alone, so the request stays due and is tried again at the next
    // second.
    if (TutorialSystem::InTutorial() || !ClientData::instance->HasFlag(ProjectConfig::TUTORIAL_FLAG_END)) return;
    if (MySceneManager::LastScene != MySceneManager::LOBBY) return;  // the new lobby still looks at data of its own
    // Set before the request, so that the loop does not ask again each second while the reply is
    // out.
    askedAt = newStamp();
    ServerRequest::fetchAside({"UserData"});  // if that fails, the next point asks again
}

bool UIRecoverPointButton::isAtLimit() const {
    // Asks whether one more purchase would overshoot: with a limit of 1000 and 20 per purchase,
    // 980 points still pass and 981 do not. Callers must have checked defPointInfo.
    return defPointInfo->isPoint &&
           defPointInfo->GetPointByInfo(nullptr) + defPointInfo->consume_times > defPointInfo->max_limit;
}

void UIRecoverPointButton::RecoverPoint() {
    if (!defPointInfo) return;
    if (isAtLimit())
        return UIPopUp_::Open(Caption::Get("2_lobby_recoverPoint_systemLimit_title"),
                              Caption::Get("2_lobby_recoverPoint_systemLimit_msg"), nullptr);
    UIRecoverPoint::Open(pointType, On(this, [this] { UpdateUI(); }));
}

/*
 * Fills one row of the expedition list from a mission and the player's expedition there, or
 * refuses the row when the mission has run out and nobody was sent. Setup keeps both objects, and
 * RefreshStatus judges them anew against the server's clock, so the row can be updated later
 * without another Setup. Setup has to come first, because info is used unchecked.
 */
#include "quests/expeditions/ui_expedition_mission.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "net/expedition.h"
#include "net/server_clock.h"

DEFINE_COMPONENT(UIExpeditionMission)

bool UIExpeditionMission::Setup(const Mission& mission, const Shared<Expedition>& expedition, ClickCallback cb) {
    info = mission;
    status = expedition;
    clkCB = std::move(cb);
    const bool isStarted = status && status->isStarted;
    if (!isStarted && info->time()->IsExpiredTime(ServerClock::serverTime())) return false;
    const bool isReady = isStarted && status->accumulateCount > 0;
    // With the default cardFormat, mission 12 is named "0_0000012" when something is ready and
    // "1_0000012" otherwise, so ready rows come first in an ascending order by name.
    SetupUID(format(cardFormat, isReady ? 0 : 1, info->id));
    Name->text(info->GetName());
    info->GetSprite(Icon);
    ReadyHint->active(isReady);
    RefreshStatus();
    return true;
}

void UIExpeditionMission::RefreshStatus() {
    const bool isStarted = status && status->isStarted;
    const bool isClosed = !isStarted && !info->IsInTime();
    back->spriteName(isClosed ? "row_off" : "row");
    const bool isOver = info->time()->IsExpiredTime(ServerClock::serverTime());
    if (isClosed)
        return StatusHint->text(Caption::Get(isOver ? "ui_passed_expired" : "2_lobby_expedition_hint_closed"));
    if (!isStarted) return StatusHint->text(Caption::Get("2_lobby_expedition_hint_open", info->GetPerSecond() / 60));
    // Asked before the remaining time: finds that wait outrank the countdown of a run.
    if (status->accumulateCount > 0) return StatusHint->text(Caption::Get("2_lobby_expedition_hint_inComplete"));
    TimePeriod::RestTimeType type{};
    const std::string rest = TimePeriod(status->startTime, "", info->GetPerSecond()).GetTC_RestTime(type);
    StatusHint->text(Caption::Get("2_lobby_expedition_hint_processing", rest));
}

/*
 * Runs a refresh button that rests after use. Setup hands over the checks, the callback and the
 * length of the rest, and enables the component; onFrame then redraws the countdown from the time
 * that UpdateRefreshTime stored. A click during the rest opens a message, otherwise it asks
 * canRefresh and calls refreshCB. The click does not start the rest itself: that takes a call of
 * UpdateRefreshTime.
 */
#include "ui/controls/refresh_button.h"

#include "core/caption.h"
#include "engine/time/device_clock.h"
#include "masterdata/config_data.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(RefreshButton)

void RefreshButton::Setup(std::function<bool()> updateCheck, std::function<bool()> refreshCheck, Callback<> cb,
                          bool canUseBtn, const Text& key) {
    canUpdateCD = std::move(updateCheck);
    canRefresh = std::move(refreshCheck);
    refreshCB = std::move(cb);
    gapKey = key;
    const int seconds = key.empty() ? 60 : ConfigIntData::GetInstance()->GetConfig(key + "sec");
    // An invalid setting leaves the gap as it was, at first a minute.
    if (ConfigIntData::IsValidConfig(seconds)) refreshGap = seconds * TimeSpan::kSecond;
    RefreshUI(canUseBtn);
    enabled(true);
}

void RefreshButton::RefreshUI(bool canUseBtn) {
    refreshCountDown->object().active(canUseBtn);
    btn_refresh->SetStateCustom(canUseBtn);
    shownSecond = -1;
}

void RefreshButton::onEnabled() {
    // Without a callback there is nothing to refresh, so the component turns itself off until
    // Setup enables it.
    if (refreshCB) return;
    RefreshUI(false);
    enabled(false);
}

void RefreshButton::UpdateRefreshTime(int64_t ticks) {
    lastRefreshTicks = ticks;
    shownSecond = -1;
}

int64_t RefreshButton::elapsed() const { return DeviceClock::now().ticks() - lastRefreshTicks; }

// A clock that was set back must not lock the button.
bool RefreshButton::isResting() const { return elapsed() >= 0 && elapsed() <= refreshGap; }

static std::string restText(TimeSpan rest) {
    if (rest.days() > 0) return format("{0:0}d {1:00}h", rest.days(), rest.hours());
    if (rest.hours() > 0) return format("{0:0}h {1:00}m", rest.hours(), rest.minutes());
    return format("{0:0}m {1:00}s", rest.minutes(), rest.seconds());
}

void RefreshButton::onFrame() {
    if (!canUpdateCD || !canUpdateCD()) return;
    const bool rests = isResting();
    const int64_t second = rests ? elapsed() / TimeSpan::kSecond : -2;
    // -2 stands for not resting and -1 for nothing drawn yet, so a reset to -1 forces a redraw;
    // otherwise the widgets change once a second.
    if (std::exchange(shownSecond, second) == second) return;
    refreshCountDown->object().active(rests);
    if (rests) refreshCountDown->fillAmount(1 - float(double(elapsed()) / double(refreshGap)));
    refreshCountDownHint->object().active(rests);
    refreshCountDownHint->text(rests ? restText(TimeSpan::ofTicks(refreshGap - elapsed())) : "");
}

void RefreshButton::ClickBtnRefresh() {
    if (isResting()) return UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(gapKey + "ing"), nullptr);
    if (!canRefresh || canRefresh()) refreshCB();
}

/*
 * Looks up the row of its key once, at creation, and derives visibility and end time from it.
 */
#include "ui/controls/invisible_button.h"

#include "core/time_period.h"
#include "net/server_clock.h"

DEFINE_COMPONENT(InvisibleButton)

void InvisibleButton::onCreated() { showAsIn(InvisibleButtonData::GetInstance()->GetDataInfo(key)); }

// Outside of its time a row works the other way round.
void InvisibleButton::showAsIn(const Shared<InvisibleButtonData::Information>& row) {
    SetTimeHint("");
    if (!row) return object().active(false);
    const auto time = row->time();
    // With either date missing there is no window, and the row counts as in time.
    const bool hasWindow = !row->dateBegin.empty() && !row->dateEnd.empty();
    const bool isInTime = !hasWindow || time->IsInTime(ServerClock::serverTime(), true);
    // With invisible false, the button shows in time (false != true) and hides outside (false !=
    // false).
    object().active(row->invisible != isInTime);
    if (hasWindow && isInTime) SetTimeHint(time->GetTC_DateEnd());
}

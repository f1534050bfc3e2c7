/*
 * Writes a period's begin and end into two labels, and hides its object when there is no period.
 */
#include "core/ui_time_period.h"

DEFINE_COMPONENT(UITimePeriod)

void UITimePeriod::Setup(Shared<TimePeriod> period) {
    time = std::move(period);
    RefreshUI();
}

void UITimePeriod::RefreshUI() {
    if (!time) return object().active(false);
    dateBegin->text(time->GetTC_DateBegin(format));
    dateEnd->text(time->GetTC_DateEnd(format, endEmptyType));
}

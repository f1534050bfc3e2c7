/*
 * Builds the TimePeriod from the columns at the first call and returns that same one afterwards.
 */
#include "core/time_columns.h"

#include "core/time_period.h"

DEFINE_RECORD(TimeColumns)

Shared<TimePeriod> TimeColumns::time() const {
    if (!time_) time_ = New<TimePeriod>(dateBegin, dateEnd, weekdays, hourBegin, hourEnd, 0);
    return time_;
}

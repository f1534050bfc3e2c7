#pragma once
#include "engine/records/record.h"

class TimePeriod;

// When a record is on offer. Without dates, weekdays and hours it always is.
struct TimeColumns {
    RECORD(TimeColumns)
    FIELD(Text, dateBegin);
    FIELD(Text, dateEnd);
    FIELD(List<int>, weekdays);
    FIELD(int, hourBegin) = 0;
    FIELD(int, hourEnd) = 0;

    Shared<TimePeriod> time() const;  // made once

private:
    mutable Shared<TimePeriod> time_;
};

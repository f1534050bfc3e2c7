/*
 * Both times go through TimePeriod; the gift's own is built on first use and kept, the time of
 * receipt is worked out anew on each call.
 */
#include "net/gift.h"

#include "core/time_period.h"

DEFINE_RECORD(Gift)
DEFINE_RECORD(GiftReceived)

Shared<TimePeriod> Gift::time() const {
    if (!time_) time_ = New<TimePeriod>("", endTime, nullptr, 0, 24, 0);
    return time_;
}

DateTime GiftReceived::GetReceivedTime() const { return TimePeriod("", receivedTime, 0).GetEndTime(); }

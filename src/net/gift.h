#pragma once
#include "masterdata/gift_contents.h"

class TimePeriod;

// An entry of the gift box.
struct Gift : GiftSlot {
    RECORD(Gift)
    FIELD(Text, uuid);
    FIELD(Text, from);
    FIELD(Text, message);
    COLUMNS(GiftSlot)
    FIELD(Text, endTime);
    FIELD(int64_t, ticks) = 0;  // orders the gifts

    Shared<TimePeriod> time() const;  // has no begin, so ask IsExpiredTime: IsInTime always holds

private:
    mutable Shared<TimePeriod> time_;
};

// An entry of the list of received gifts.
struct GiftReceived : Gift {
    RECORD(GiftReceived, Gift)
    FIELD(Text, receivedTime);

    DateTime GetReceivedTime() const;
};

#pragma once
#include "engine/records/record.h"

class TimePeriod;

// An entry of the gift box.
struct Gift {
    RECORD(Gift)
    FIELD(Text, uuid);
    FIELD(Text, from);
    FIELD(Text, message);
    FIELD(int, id) = 0;
    FIELD(int, rare) = 0;
    FIELD(int, limit) = 0;
    FIELD(int, buildID) = 0;
    FIELD(int, buildID_suffix) = 0;
    FIELD(int, amount) = 0;
    FIELD(Text, endTime);
    FIELD(int64_t, ticks) = 0;  // orders the gifts

    Shared<TimePeriod> time() const;

private:
    mutable Shared<TimePeriod> time_;
};

// An entry of the list of received gifts.
struct GiftReceived : Gift {
    RECORD(GiftReceived, Gift)
    FIELD(Text, receivedTime);

    DateTime GetReceivedTime() const;
};

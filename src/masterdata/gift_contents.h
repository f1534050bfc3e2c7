#pragma once
#include <array>
#include <span>

#include "engine/records/record.h"

struct Stuff;

// One reward as static tables and the server write it: six columns that end in the reward's number. Without an id and
// an amount above 0 it gives nothing. ClientData::GetGifts makes a list of them.
struct GiftSlot {
    RECORD(GiftSlot)
    FIELD(int, id) = 0;
    FIELD(int, rare) = 0;
    FIELD(int, limit) = 0;
    FIELD(int, buildID) = 0;
    FIELD(int, buildID_suffix) = 0;
    FIELD(int, amount) = 0;
};

// The rewards of the first slots; of the first ten for -1.
List<Shared<Stuff>> rewardsOf(std::span<const GiftSlot> slots, int count);

// Twenty rewards: the keys "id_gift1", "rare_gift1" ... "amount_gift20".
struct GiftContents {
    RECORD(GiftContents)
    std::array<GiftSlot, 20> gifts;
    static void numberedKeys(NumberedKeys& keys);
};

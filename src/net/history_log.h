#pragma once
#include "net/stuff.h"

// A change of the player's currencies.
struct Log_Stuff {
    RECORD(Log_Stuff)
    FIELD(int, type) = 0;
    FIELD(int, id) = 0;
    FIELD(int, amount) = 0;
    FIELD(int, after) = 0;
    FIELD(DateTime, createdAt);
};

// A past draw.
struct Log_Gacha {
    RECORD(Log_Gacha)
    FIELD(Text, name);
    FIELD(List<Shared<Stuff>>, result);
    FIELD(List<Shared<Stuff>>, extraResult);
    FIELD(DateTime, createdAt);
};

#pragma once
#include "masterdata/item_data.h"
#include "net/stuff.h"

// What the next request to use items consumes, and on what.
struct UseItemCache {
    static Shared<ItemData::Information> startedItemInfo;
    static List<Shared<Stuff>> stuffs;
    static Text assetID;  // usually a card

    static void Clear();
};

struct UseItemType {
    static constexpr const char* USE = "use";
    static constexpr const char* ASK = "ask";
};

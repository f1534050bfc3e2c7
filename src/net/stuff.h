#pragma once
#include "engine/records/record.h"

// An item and an amount: every cost, reward, drop and content of a gift.
struct Stuff {
    RECORD(Stuff)
    FIELD(Text, assetID) = "";
    FIELD(int, id) = 0;
    FIELD(int, amount) = 0;
    FIELD(int, originID) = 0;  // the card that was converted into this one
    FIELD(int, rare) = 0;
    FIELD(int, limit) = 0;
    FIELD(int, buildID) = 0;
    FIELD(int, buildID_suffix) = 0;

    Stuff() = default;
    Stuff(int id, int amount) : id(id), amount(amount) {}
    // A negative limit means none.
    Stuff(int id, int amount, int rare, int limit, int buildID, int buildID_suffix);
    // The same content, without the identity and the origin of the other one.
    explicit Stuff(const Shared<Stuff>& dup);

    // The same content, whatever the amounts.
    bool IsEqual(const Stuff& otherStuff) const;
};

// A part of what a product contains.
struct ProductContent : Stuff {
    RECORD(ProductContent, Stuff)
    FIELD(bool, bonus_tag) = false;
};

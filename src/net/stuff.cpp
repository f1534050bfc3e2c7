/*
 * Builds items with amounts and compares them by content.
 */
#include "net/stuff.h"

DEFINE_RECORD(Stuff)
DEFINE_RECORD(ProductContent)

Stuff::Stuff(int id, int amount, int rare, int limit, int buildID, int buildID_suffix)
    : id(id),
      amount(amount),
      rare(rare),
      limit(limit < 0 ? 0 : limit),
      buildID(buildID),
      buildID_suffix(buildID_suffix) {}

Stuff::Stuff(const Shared<Stuff>& dup)
    : Stuff(dup->id, dup->amount, dup->rare, dup->limit, dup->buildID, dup->buildID_suffix) {}

bool Stuff::IsEqual(const Stuff& otherStuff) const {
    // `assetID` and `amount` are left out, but `originID` counts: a copy made by the constructor
    // above has 0 there, so it differs from a card converted from 7.
    return id == otherStuff.id && originID == otherStuff.originID && rare == otherStuff.rare &&
           limit == otherStuff.limit && buildID == otherStuff.buildID && buildID_suffix == otherStuff.buildID_suffix;
}

/*
 * Compares what ClientData holds now with what it held when the object was built. Construction and
 * gained() both read through things() and amounts(), so both sides are counted alike. Build it
 * before the request and call gained() once the user data is fresh; losses are not reported.
 */
#include "net/belongings.h"

#include "engine/base/empty.h"
#include "net/card.h"
#include "net/item.h"
#include "net/stuff.h"

Belongings::Belongings() {
    for (const auto& [assetID, thing] : things()) things_.insert(assetID);
    for (const auto& pass : ClientData::instance->myQualifies) passes_.emplace(pass->id, pass->endTime);
}

std::map<int, int> Belongings::amounts() {
    std::map<int, int> amounts;
    // Several stacks of one item are summed: 3 and 4 of the same id count as 7.
    for (const auto& item : ClientData::instance->myItems) amounts[item->id] += item->amount;
    return amounts;
}

Map<Text, Shared<Asset>> Belongings::things() {
    Map<Text, Shared<Asset>> things = kEmpty;
    for (const auto& card : ClientData::instance->myCards) things.set(card->assetID, card);
    for (const auto& [assetID, asset] : ClientData::instance->myAssets) things.set(assetID, asset);
    return things;
}

List<Shared<Stuff>> Belongings::gained() const {
    List<Shared<Stuff>> gained = kEmpty;
    for (const auto& [assetID, thing] : things()) {
        if (things_.contains(assetID)) continue;
        const auto stuff = New<Stuff>(thing->id, 1);
        stuff->assetID = assetID, stuff->rare = thing->rare, stuff->limit = thing->limit;
        gained.add(stuff);
    }
    for (const auto& [id, amount] : amounts()) {
        const auto before = amounts_.find(id);
        const int more = amount - (before == amounts_.end() ? 0 : before->second);
        if (more > 0) gained.add(New<Stuff>(id, more));
    }
    // The end belongs to the key, so a pass that was prolonged counts as gained again.
    for (const auto& pass : ClientData::instance->myQualifies)
        if (!passes_.contains({pass->id, pass->endTime})) gained.add(New<Stuff>(pass->id, 1));
    return gained;
}

/*
 * Keeps the pending item use in static storage and registers Clear, so that a reset empties it.
 */
#include "net/use_item_cache.h"

#include "engine/base/reset.h"

Shared<ItemData::Information> UseItemCache::startedItemInfo;
List<Shared<Stuff>> UseItemCache::stuffs;
Text UseItemCache::assetID = "";
static const ResetStep reset(UseItemCache::Clear);

void UseItemCache::Clear() {
    startedItemInfo = nullptr;
    stuffs.clear();
    assetID = "";
}

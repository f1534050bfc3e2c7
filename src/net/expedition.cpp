/*
 * Keeps an expedition's state and turns its start text into a time on first use. Copy takes over
 * newer data in place, so holders of the object see it.
 */
#include "net/expedition.h"

#include "engine/base/empty.h"

DEFINE_RECORD(Expedition)

Expedition::Expedition(int id) : id(id), startTime(""), assetIDs(kEmpty) {}

Expedition::Expedition(const Shared<Expedition>& copy)
    : id(copy->id), startTime(copy->startTime), assetIDs(copy->assetIDs.copy()), isStarted(copy->isStarted) {}

DateTime Expedition::startDateTime() const {
    if (start_.isUnset() && !startTime.empty()) DateTime::parse(startTime, start_);
    return start_;
}

bool Expedition::Copy(const Shared<Expedition>& copy) {
    if (!copy || copy->id != id) return false;
    startTime = copy->startTime;
    // Drops the parsed time; otherwise startDateTime would go on returning the old start.
    start_ = DateTime::unset();
    // The list stays the same one: screens hold it.
    const List<Text> sent = copy->assetIDs.copy();
    // The copy above must come first: if both share one list, clearing would empty the source too.
    assetIDs.clear();
    assetIDs.addRange(sent);
    isStarted = copy->isStarted;
    accumulateCount = copy->accumulateCount;
    return true;
}

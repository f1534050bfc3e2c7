#pragma once
#include "engine/records/record.h"

// One of the player's expeditions.
struct Expedition {
    RECORD(Expedition)
    FIELD(int, id) = 0;
    FIELD(Text, startTime);
    FIELD(List<Text>, assetIDs);
    FIELD(bool, isStarted) = false;
    FIELD(int, accumulateCount) = 0;  // finished rounds that wait to be received

    Expedition() = default;
    explicit Expedition(int id);
    explicit Expedition(const Shared<Expedition>& copy);

    DateTime startDateTime() const;  // unset before the start
    // Takes over the other's state; false when it is another expedition.
    bool Copy(const Shared<Expedition>& copy);

private:
    mutable DateTime start_;
};

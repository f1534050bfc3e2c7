#pragma once
#include "masterdata/battle_map_data.h"

// The layout of a castle's defence.
struct Castle {
    RECORD(Castle)
    FIELD(int, id) = 0;
    FIELD(List<Shared<BattleMapData::Information::PointData>>, pointObject);
    FIELD(bool, usage) = false;
    FIELD(Text, questInfo);

    Castle() = default;
    explicit Castle(const Shared<Castle>& copy);  // with a list of its own
};

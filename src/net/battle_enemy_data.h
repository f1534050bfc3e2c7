#pragma once
#include "engine/records/record.h"

// An opponent offered for a battle.
struct BattleEnemyData {
    RECORD(BattleEnemyData)
    FIELD(Text, UID);
    FIELD(int, questID) = 0;
};

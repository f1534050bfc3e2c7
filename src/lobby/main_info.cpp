/*
 * Finds the lowest id among the MAIN areas and keeps it until a reset.
 */
#include "lobby/main_info.h"

#include "engine/base/reset.h"
#include "masterdata/battle_area_data.h"

bool MainInfo::hasMultiArea = false;
static int first = -1;
static const ResetStep reset([] { first = -1, MainInfo::hasMultiArea = false; });

int MainInfo::areaID() {
    // While none is found, each call scans again. Ids 7, 3 and 5 give 3.
    if (first != -1) return first;
    int count = 0;
    for (const auto& area : BattleAreaData::GetInstance()->GetTable()) {
        if (area->category != BattleAreaData::Information::Category::MAIN) continue;
        if (first == -1 || area->id < first) first = area->id;
        count++;
    }
    hasMultiArea = count > 1;
    return first;
}

/*
 * Turns a bonus into the lobby command that leads to its shop, gacha or battle area. Other kinds
 * of bonus, and battles for which no area is found, give a command of type NONE, which callers
 * test before they offer or follow the way.
 */
#include "lobby/benefits/benefit_place.h"

#include <algorithm>

#include "masterdata/battle_map_data.h"
#include "net/benefit.h"

using Category = BattleAreaData::Information::Category;

static int areaOf(const Benefit& benefit) {
    const BattleAreaData& areas = *BattleAreaData::GetInstance();
    // A category outranks the ids: the latest area of that category is taken. Without one, the
    // first listed area counts, then param1 from 1 upwards, then the latest main area.
    if (benefit.category != 0) return areas.GetLatestAreaByCategory(Category(benefit.category));
    if (!benefit.paramArray1.empty()) return benefit.paramArray1[0];
    return benefit.param1 >= 1 ? benefit.param1 : areas.GetLatestAreaByCategory(Category::MAIN);
}

// Of the shops or ferries that it names, or of all, the first.
static int firstOf(const Benefit& benefit) {
    // Never below 1: with no array and param1 at -1 the result is 1.
    return std::max(benefit.paramArray1.empty() ? benefit.param1 : benefit.paramArray1[0], 1);
}

CommandData placeOf(const Benefit& benefit) {
    if (benefit.paramType == "shop") return {CommandType::SHOP, firstOf(benefit), 1};
    if (benefit.paramType == "gacha") return {CommandType::GACHA, firstOf(benefit), 1};
    if (benefit.paramType != "battle") return {};
    const int area = areaOf(benefit);
    if (area == -1) return {};
    const auto first = BattleMapData::GetInstance()->GetDataInfo_FirstQuest(area);
    const bool isOneQuest = benefit.category == 0 && benefit.paramArray1.empty() && benefit.param1 >= 1;
    const int wanted = isOneQuest && benefit.paramArray2.empty() ? benefit.param2 : -1;
    return {CommandType::QUEST, area, first ? first->questID : wanted};
}

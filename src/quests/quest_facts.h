#pragma once
#include "engine/base/callback.h"
#include "masterdata/battle_map_data.h"

// What all pages that lead into quests tell of them.
namespace questFacts {
using Quest = BattleMapData::Information;

bool isAreaOpen(int areaID);  // as the server says; until it has been asked, as it should be

List<Shared<Stuff>> finds(const Quest& quest);  // each kind once

std::string limitText(const Quest& quest);  // of what the team may cost
// The player's chosen team of that type.
bool isTeamAllowed(const Quest& quest, std::string_view teamType);
// 0 for what costs nothing: it needs no shortcut.
int affordableTimes(int cost);
// Says that it is too little, and offers more.
void offerStamina(Callback<> recovered);
}  // namespace questFacts

#pragma once
#include <string_view>

#include "engine/base/map.h"

// Quests by area: the area's id as text, then quest ids.
using QuestsByArea = Map<Text, List<int>>;

// What a player has passed: area id, quest id, the stars earned. A quest counts as passed when its list is not empty.
using QuestProgress = Map<Text, Map<Text, List<int>>>;

// The stars of a passed quest; empty when it is not passed. progress: the player's own when none.
List<int> starsOf(const QuestProgress& progress, std::string_view area, int quest);
bool allPassed(const QuestProgress& progress, std::string_view area, const List<int>& quests);

#pragma once
#include "engine/base/map.h"

// Quests by area: the area's id as text, then quest ids.
using QuestsByArea = Map<Text, List<int>>;
// What a player has passed: area id, quest id, the stars earned. A quest counts as passed when its list is not empty.
using QuestProgress = Map<Text, Map<Text, List<int>>>;

#pragma once
#include "masterdata/battle_map_data.h"

struct Card;

enum class MopUpQuestType : int { Card = 0, Ink = 1, Default = 2 };

// A quest that the player has mastered and may finish at once today.
struct SweepableQuest {
    Shared<BattleMapData::Information> quest;
    MopUpQuestType type = MopUpQuestType::Default;
    Shared<Card> card;  // whose own quest it is
};
using SweepableQuests = List<Shared<SweepableQuest>>;

SweepableQuests sweepableQuestsOfAreas();
// Those that the player's cards have, and those that give what strengthens the bond with them.
SweepableQuests sweepableQuestsOfCards();

#pragma once
#include "net/stuff.h"

// What a battle, a sweep or an expedition gave.
struct BattleResult {
    RECORD(BattleResult)
    FIELD(int, experience) = 0;
    FIELD(int, cardExperience) = 0;        // for every member card alike
    FIELD(Map<Text, int>, cardAttribute);  // the same
    FIELD(int, experience_player) = 0;
    FIELD(List<int>, experience_card);            // by member slot
    FIELD(Map<Text, List<int>>, attribute_card);  // the same
    FIELD(List<bool>, starCondition);
    FIELD(Shared<Stuff>, gift1);
    FIELD(Shared<Stuff>, gift2);
    FIELD(Shared<Stuff>, gift3);
    FIELD(List<Shared<Stuff>>, loots);
    FIELD(Text, ranking_type);
    FIELD(int, ranking_id) = 0;
    FIELD(Text, ranking_rewardPointType);
    FIELD(int, damage) = 0;
    FIELD(int, point) = 0;

    bool HasReward() const { return gift1 || gift2 || gift3 || !loots.empty(); }
    bool HasAnyExp() const;
};

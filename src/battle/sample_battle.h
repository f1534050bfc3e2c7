#pragma once
#include "battle/battle_run.h"

// A battle of the sample world, for programs and tests.
struct SampleBattle {
    int area = 1, quest = 1;
    int seed = 1;
    int level = 10;  // of the player's cards
    List<Text> team = {"1001", "1002", "1003", "1004"}, memory = {"2001", "2002"};

    // One on each map.
    static List<SampleBattle> everywhere(int seed);

    // Sets it up, with a player who owns just these cards. A friend lends the fourth card to a team of three.
    void enter() const;
    // The player taps about at random, in the same way for the same seed.
    BattleRunOptions tapping() const;
};

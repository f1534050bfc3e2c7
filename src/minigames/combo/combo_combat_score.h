#pragma once
#include <array>

// What a combo game has come to so far.
struct ComboCombatScore {
    int point = 0, kill = 0, combo = 0;
    std::array<int, 3> killed{};  // by EnemyLevel
};

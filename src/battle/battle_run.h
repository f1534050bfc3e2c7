#pragma once
#include <functional>

#include "battle/battle_data_cache.h"

class BattleUnitData;

struct BattleRunOptions {
    std::function<void(Ref<BattleUnitData>)> command;  // sets the unit's next skill and target; none: automatic
    double frameSeconds = 0.33;
    int longest = 200'000;  // frames
};

// Battles that run by themselves, as fast as they can: without a screen, a server or a player.
//
//   BattleDataCache::areaID = 1 ...;      // as for any battle
//   const BattleRun run;                  // fights it
//   BattleRun::again(run.stored());       // and once more from its record: empty when it takes the same course
class BattleRun {
public:
    explicit BattleRun(const BattleRunOptions& options = {});

    BATTLE_RESULT result = BATTLE_RESULT::NONE;  // NONE: it never began, or did not end in time
    std::string log;

    // The last battle as the server would keep it, also one with a screen; only until the next one begins.
    static Shared<BattleLog> stored();
    // What is wrong with a stored battle; empty when it takes the same course again.
    static std::string again(const Shared<BattleLog>& stored, const BattleRunOptions& options = {});

private:
    static bool play(const BattleRunOptions& options);
};

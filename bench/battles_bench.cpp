/*
 * Fights whole battles without opening a screen, one in each pass, and reports the time of one and
 * how many fit in a minute.
 */
#include <benchmark/benchmark.h>

#include "battle/battle_run.h"
#include "battle/battle_world.h"
#include "battle/sample_battle.h"
#include "bench/fresh.h"

static void battles(benchmark::State& state) {
    const Fresh fresh;
    const BattleWorld world;
    for (SampleBattle battle; auto _ : state) {
        // Quests 1 to 4 take turns as the seed grows: seed 5 gives quest 2, and that battle starts
        // with seed 6.
        battle.quest = battle.seed++ % 4 + 1;
        battle.enter();
        if (BattleRun().result == BATTLE_RESULT::NONE) state.SkipWithError("a battle has no end");
    }
    state.counters["battles a minute (1,000)"] =
        benchmark::Counter(double(state.iterations()) * 60, benchmark::Counter::kIsRate);
}
BENCHMARK(battles)->Name("one battle")->Unit(benchmark::kMillisecond);

#include <benchmark/benchmark.h>

#include "battle/battle_world.h"
#include "bench/fresh.h"
#include "cards/teams/auto_team.h"
#include "net/card.h"
#include "net/client_data.h"

// All but the drawing of what "Best team" does.
static void bestTeam(benchmark::State& state) {
    const Fresh fresh;
    const BattleWorld world;
    for (int i = 0; i < 500; i++)
        ClientData::instance->myCards.add(New<Card>("c" + toText(i), 1000 + i % 6, 3 + i % 3, i % 6, i * 40, 0));
    for (auto _ : state) benchmark::DoNotOptimize(AutoTeam::GetListAll());
}
BENCHMARK(bestTeam)->Name("best of 500 companions for a team (16 ms)")->Unit(benchmark::kMillisecond);

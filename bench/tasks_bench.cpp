#include <benchmark/benchmark.h>

#include "bench/fresh.h"
#include "engine/base/shared.h"
#include "engine/frame/frame.h"
#include "engine/task/tasks.h"

namespace {

Routine waitFor(double seconds) { co_await Wait::seconds(seconds); }
Routine waitUntil(Shared<bool> done) {
    co_await Wait::until([done] { return *done; });
}

void waiting(benchmark::State& state, auto wait) {
    const Fresh fresh;
    for (int i = 0; i < 10'000; i++) Tasks::start(nullptr, wait());
    for (auto _ : state) runFrame(1 / 60.0);
}

void forTime(benchmark::State& state) {
    waiting(state, [] { return waitFor(1e9); });
}
void forCondition(benchmark::State& state) {
    waiting(state, [done = New<bool>(false)] { return waitUntil(done); });
}

}  // namespace

BENCHMARK(forTime)->Name("frame with 10,000 tasks that wait for a time (40 us)")->Unit(benchmark::kMicrosecond);
BENCHMARK(forCondition)->Name("frame with 10,000 tasks that wait for a condition")->Unit(benchmark::kMicrosecond);

// The program itself, as a player starts it. It runs with a clock of its own, so that the pauses which the screens
// prescribe cost nothing and only its work is measured.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "bench/fresh.h"
#include "engine/base/error.h"
#include "sample/server/game_server.h"

namespace {

double childSeconds() {
    rusage used;
    getrusage(RUSAGE_CHILDREN, &used);
    return double(used.ru_utime.tv_sec + used.ru_stime.tv_sec) +
           double(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e6;
}

std::string folder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

void run(const std::string& steps) {
    const std::string device = Fresh::folder, log = device + ".log";
    const std::string command = folder() + "/client --headless --data " + device + " " + steps + " >" + log + " 2>&1";
    if (std::system(command.c_str()) != 0) throw GameError("the client failed; see " + log);
    files::remove(log);
}

// The fastest of some runs: what else the machine does can only slow them down.
void play(benchmark::State& state, const std::string& steps) {
    for (auto _ : state) {
        double fastest = 1e9;
        for (int i = 0; i < 5; i++) {
            const double before = childSeconds();
            run(steps);
            fastest = std::min(fastest, childSeconds() - before);
        }
        state.SetIterationTime(fastest);
    }
}

void firstFrame(benchmark::State& state) {
    const Fresh device;
    play(state, "--frames 1");
}

void startButton(benchmark::State& state) {
    const Fresh device;
    const GameServer server({.content = folder() + "/world/content"});
    const std::string steps =
        "--server 127.0.0.1:" + std::to_string(server.port()) + " --always done --wait StartButton";
    run(steps);  // downloads the tables
    play(state, steps);
}

}  // namespace

BENCHMARK(firstFrame)
    ->Name("from the program's start to its first frame (500 ms)")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(startButton)
    ->Name("from the program's start to the Start button, beside prescribed pauses (500 ms)")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

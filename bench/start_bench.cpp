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
    const std::string device = files::folders().persistent, log = device + ".log";
    const std::string command = folder() + "/client --headless --data " + device + " " + steps + " >" + log + " 2>&1";
    if (std::system(command.c_str()) != 0) throw GameError("the client failed; see " + log);
    files::remove(log);
}

// The fastest of some runs: what else the machine does can only slow them down.
double secondsOf(const std::string& steps) {
    double fastest = 1e9;
    for (int i = 0; i < 5; i++) {
        const double before = childSeconds();
        run(steps);
        fastest = std::min(fastest, childSeconds() - before);
    }
    return fastest;
}

void firstFrame(benchmark::State& state) {
    const Fresh device;
    for (auto _ : state) state.SetIterationTime(secondsOf("--frames 1"));
}

// From a second launch on, when the files are there.
void title(benchmark::State& state) {
    const Fresh device;
    const GameServer server({.content = folder() + "/world/content"});
    const std::string launch = "--server 127.0.0.1:" + std::to_string(server.port()) + " --always done ";
    const std::string toStart = launch + "--always GoNextSceneButton --wait StartButton ";
    run(launch + "--hall");
    for (auto _ : state) {
        const double start = secondsOf(toStart);
        const double lobby = secondsOf(toStart + "--click StartButton --wait 2_Lobby --gone customBlackBlocker");
        state.SetIterationTime(start);
        state.counters["from there to a lobby that can be tapped, ms (500)"] = (lobby - start) * 1000;
    }
}

}  // namespace

BENCHMARK(firstFrame)
    ->Name("from the program's start to its first frame (500 ms)")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(title)
    ->Name("from the program's start to the Start button, beside prescribed pauses (500 ms)")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

// The program itself, as a player starts it. It runs with a clock of its own, so that the pauses which the screens
// prescribe cost nothing and only its work is measured.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <cstdlib>
#include <filesystem>

#include "engine/base/error.h"
#include "sample/server/game_server.h"

namespace {

const std::string kDevice = "/tmp/client-bench";

double childSeconds() {
    rusage used;
    getrusage(RUSAGE_CHILDREN, &used);
    return double(used.ru_utime.tv_sec + used.ru_stime.tv_sec) +
           double(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e6;
}

void play(const std::string& steps) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
    const std::string command =
        folder + "/client --headless --data " + kDevice + " " + steps + " >" + kDevice + ".log 2>&1";
    if (std::system(command.c_str()) != 0) throw GameError("the client failed; see " + kDevice + ".log");
}

void firstFrame(benchmark::State& state) {
    std::filesystem::remove_all(kDevice);
    for (auto _ : state) {
        const double before = childSeconds();
        play("--frames 1");
        state.SetIterationTime(childSeconds() - before);
    }
    std::filesystem::remove_all(kDevice);
}

}  // namespace

BENCHMARK(firstFrame)
    ->Name("from the program's start to its first frame (500 ms)")
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

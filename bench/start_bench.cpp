// A whole start of the program, on a device that has everything already: how long until the player sees something, and
// until the start button is there.
#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <string>

namespace fs = std::filesystem;

namespace {

// What the player has to see or read on the way: makers' sign and warning, then the title's messages.
constexpr double kWaits = 8.4 + 3;

class Device {
public:
    Device() {
        char address[64] = {};
        server_ = popen((build_ + "/server --port 0 --content " + build_ + "/world/content & echo $!; wait").c_str(), "r");
        if (std::fscanf(server_, "%d http://%63s", &serverId_, address) != 2) throw std::runtime_error("no server");
        address_ = address;
        run("--always done --wait StartButton");
    }
    ~Device() {
        std::system(("kill " + std::to_string(serverId_)).c_str());
        pclose(server_);
        fs::remove_all(data_);
    }

    double run(const std::string& steps) const {
        const auto began = std::chrono::steady_clock::now();
        const std::string client =
            build_ + "/client --headless --data " + data_ + " --server " + address_ + " " + steps + " 2>/dev/null";
        if (std::system(client.c_str()) != 0) throw std::runtime_error("the start failed: " + client);
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
    }

private:
    const std::string build_ = fs::read_symlink("/proc/self/exe").parent_path();
    const std::string data_ = fs::temp_directory_path() / ("start-bench-" + std::to_string(getpid()));
    std::string address_;
    FILE* server_ = nullptr;
    int serverId_ = 0;
};

void FirstFrame(benchmark::State& state) {
    const Device device;
    for (auto _ : state) state.SetIterationTime(device.run("--real-time --frames 1"));
}

void StartButton(benchmark::State& state) {
    const Device device;
    for (auto _ : state) {
        const double seconds = device.run("--real-time --wait StartButton");
        state.SetIterationTime(seconds);
        state.counters["waits"] = kWaits;
        state.counters["own_work"] = seconds - kWaits;
    }
}

}  // namespace

BENCHMARK(FirstFrame)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(StartButton)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

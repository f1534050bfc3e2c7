// Every page of the game, opened by taps from the hall of a player who has seen a lot.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <map>

#include "app/scenes.h"
#include "app/steps.h"
#include "bench/fresh.h"
#include "core/system_config.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/input/hand.h"
#include "engine/scene/scene.h"
#include "engine/web/transfers.h"
#include "sample/server/game_server.h"
#include "tests/support/pages.h"

namespace {

const std::string kBuild = std::filesystem::read_symlink("/proc/self/exe").parent_path();

// Of this thread alone: the server and the workers have theirs.
double usedMilliseconds() {
    timespec used{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
    return double(used.tv_sec) * 1e3 + double(used.tv_nsec) / 1e6;
}

class Visitor {
public:
    Visitor() {
        files::folders().shipped = kBuild + "/world/shipped";
        SystemConfig::instance->UseServer("127.0.0.1", std::to_string(server_.port()));
        Screen::open(Screen::Kind::Blind, 1920, 1080);  // pictures that nobody draws would pile up
        defineScenes();
        Scene::load(kFirstScene);
        play({{"hall", ""}});
        hall_ = Hand::clickable();
    }
    ~Visitor() {
        resetAll();
        Screen::close();
    }

    // The longest frame from the last tap on; 0 where the way there can be gone only once.
    double open(const Page& page) try {
        const auto isTap = [](const auto& step) { return step.first == "click" || step.first == "open"; };
        const auto last = std::find_if(page.steps.rbegin(), page.steps.rend(), isTap).base();
        const auto tap = last - (last == page.steps.begin() ? 0 : 1);
        play({page.steps.begin(), tap});
        const double longest = std::max(play({tap, page.steps.end()}), frames(40));
        goHome();
        return longest;
    } catch (const GameError&) {
        return goHome(), 0;
    }

    // Gives the longest one.
    static double frames(int count) {
        double longest = 0;
        while (count-- > 0) {
            if (Transfers::busy()) Transfers::sleep(1 / 60.0);
            const double start = usedMilliseconds();
            runFrame(1 / 60.0);
            longest = std::max(longest, usedMilliseconds() - start);
        }
        return longest;
    }

private:
    static double play(std::vector<std::pair<std::string, std::string>> all) {
        double longest = 0;
        for (Steps steps(std::move(all)); steps.go();) longest = std::max(longest, frames(1));
        return longest;
    }
    static void tryClick(const char* name) {
        try {
            Hand::click(name);
            frames(1);
        } catch (const GameError&) {  // it is not there
        }
    }
    void goHome() {
        tryClick("skip");
        for (int i = 0; i < 10 && Hand::clickable() != hall_; i++) {
            Hand::key(Key::Escape);
            frames(40);
            tryClick("EventMode/ButtonYes");
        }
    }

    const Fresh fresh_;
    const GameServer server_{{.content = kBuild + "/world/content",
                              .data = fresh_.folder / "server",
                              .player = kBuild + "/../sample/server/veteran.json",
                              .hour = 10}};
    std::string hall_;
};

// Each for the first time: its template is read, its objects are made and its texts are set.
void everyPage(benchmark::State& state) {
    const std::vector<Page> pages = readPages("tests/pages/pages.txt");
    std::map<std::string, double> longest;
    for (auto _ : state) {
        Visitor visitor;
        for (const Page& page : pages) {
            const double frame = visitor.open(page);
            const auto known = longest.try_emplace(page.name, frame).first;
            known->second = std::min(known->second, frame);  // the faster of two rounds: others use the machine
        }
    }
    std::vector<std::pair<double, std::string>> slowest;
    for (const auto& [name, frame] : longest) slowest.emplace_back(frame, name);
    std::ranges::sort(slowest, std::greater());
    for (size_t i = 0; i < std::min<size_t>(5, slowest.size()); i++)
        state.counters[std::to_string(i + 1) + ": " + slowest[i].second + ", ms (16)"] = slowest[i].first;
}

void restingLobby(benchmark::State& state) {
    Visitor visitor;
    visitor.frames(300);
    for (auto _ : state) runFrame(1 / 60.0);
}

// What a player keeps in memory who goes from page to page all day. The server's book, which grows, is in it too.
void memory(benchmark::State& state) {
    const std::vector<Page> pages = readPages("tests/pages/pages.txt");
    const auto used = [] { return double(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6; };
    for (auto _ : state) {
        Visitor visitor;
        state.counters["in the hall, MB"] = used();
        double after[4];
        for (double& round : after) {
            for (const Page& page : pages) visitor.open(page);
            round = used();
        }
        state.counters["after every page, MB (150)"] = after[0];
        state.counters["more after each further round, MB (5)"] = (after[3] - after[1]) / 2;
    }
}

void size(benchmark::State& state) {
    const auto megabytes = [](const std::string& of) {
        double bytes = 0;
        if (!std::filesystem::is_directory(of)) return double(std::filesystem::file_size(of)) / 1e6;
        for (const auto& file : std::filesystem::recursive_directory_iterator(of))
            if (file.is_regular_file()) bytes += double(file.file_size());
        return bytes / 1e6;
    };
    for (auto _ : state) {
        state.counters["program, MB (20)"] = megabytes(kBuild + "/client");
        state.counters["what ships with it, MB (30)"] = megabytes(kBuild + "/world/shipped");
        state.counters["what it downloads, MB (60)"] = megabytes(kBuild + "/world/content");
    }
}

}  // namespace

BENCHMARK(size)->Name("sizes on the device")->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(everyPage)
    ->Name("every page opened for the first time, the longest frames")
    ->Iterations(2)
    ->Unit(benchmark::kSecond);
BENCHMARK(restingLobby)->Name("frame of the lobby at rest (1 ms)")->Unit(benchmark::kMillisecond);
BENCHMARK(memory)->Name("every page opened four times")->Iterations(1)->Unit(benchmark::kSecond);

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <thread>

#include "engine/base/reset.h"
#include "engine/draw/screen.h"
#include "engine/effect/particles.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/template/template.h"

namespace {

std::filesystem::path shipped() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "world/shipped";
}

Object& openScreen() {
    files::folders().shipped = shipped();
    Screen::open(Screen::Kind::Hidden, 1920, 1080);
    return Template::byName("pieces/screen")->make();
}

void closeScreen() {
    resetAll();
    Screen::close();
}

// As large as a figure and as full of small things.
std::string figurePicture() {
    const Pixels all = Pixels::decode(files::read((shipped() / "2D/ui.png").string()));
    Pixels picture(1000, 1050);
    for (int y = 0; y < picture.height; y++) std::copy_n(all.at(0, y), 4 * picture.width, picture.at(0, y));
    return picture.png();
}

// Of this thread, so that a busy machine changes little.
double millisecondsOf(auto&& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

// A page that loads six figures and shows them as soon as they are ready. Their way into the graphics memory counts,
// the painting of a machine without a graphics card does not.
void newFigures(benchmark::State& state) {
    openScreen();
    const std::string file = figurePicture();
    const auto round = [&] {
        double longest = 0;
        std::vector<Shared<Texture>> figures;
        for (int i = 0; i < 60; i++) {
            const double frame = millisecondsOf([&] {
                if (i < 6) figures.push_back(Texture::load(file, "figure")), figures.back()->prepare();
                Texture::deliver();
                runFrame(0.016);
            });
            longest = std::max(longest, frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        return std::max(longest, millisecondsOf([&] {
                            for (const auto& figure : figures) figure->onGpu();
                        }));
    };
    for (auto _ : state) {
        double fastest = 1e9;  // what else the machine does can only slow it down
        for (int i = 0; i < 5; i++) fastest = std::min(fastest, round());
        state.SetIterationTime(fastest / 1000);
    }
    state.counters["one that nobody prepared"] = millisecondsOf([&] { Texture::load(file, "figure")->onGpu(); });
    closeScreen();
}

void particles(benchmark::State& state) {
    Object& screen = openScreen();
    std::vector<Ref<Particles>> all;
    for (int i = 0; i < 12; i++)
        all.push_back(
            Template::parse("<object component='Particles' atlas='2D/ui' sprite='glow' rate='200' life='1'/>", "sparks")
                ->make(screen)
                .get<Particles>());
    for (int i = 0; i < 90; i++) runFrame(1 / 60.0);
    for (auto _ : state) runFrame(1 / 60.0);
    state.counters["particles"] = double(all.front()->count() * all.size());
    closeScreen();
}

}  // namespace

BENCHMARK(newFigures)
    ->Name("longest frame of a page with six new figures [16 ms]")
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(particles)->Name("frame with 12 x 100 particles [0.1 ms]")->Unit(benchmark::kMillisecond);

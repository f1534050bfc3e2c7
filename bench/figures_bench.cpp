/*
 * Times a frame in which twelve figures from the battle bundle walk on a hidden screen, and
 * reports how many draw calls the renderer counted.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "bench/fresh.h"
#include "engine/bundle/bundle.h"
#include "engine/camera/camera.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/figure/figure.h"
#include "engine/frame/frame.h"

static void walkingFigures(benchmark::State& state) {
    const Fresh fresh;
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "world/content/android";
    const Bundle bundle("battle", folder / "battle");
    Screen::open(Screen::Kind::Hidden, 1920, 1080);
    Object::make("camera").add<Camera>().orthographicSize = 540;
    const char* const cast[] = {"pip", "nori", "juniper", "bram", "hero_f", "murk"};
    for (int i = 0; i < 12; i++) {
        Object& o = Object::make("figure");
        // Spread evenly about the middle: the first stands at -825, the last at 11 * 150 - 825 =
        // 825.
        o.position({float(i) * 150 - 825, -150});
        o.scale(0.37f);
        Figure& figure = o.add<Figure>();
        // Six names for twelve figures, so each one appears twice, six places apart.
        figure.data(bundle.load<SkeletonData>(std::string(cast[i % 6]) + "_SkeletonData"));
        figure.animation("walk");
    }
    // Three frames go by untimed, so that work done only at the start stays out of the result.
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    for (auto _ : state) runFrame(1 / 60.0);
    Screen::picture();
    state.counters["draw calls (30)"] = Screen::renderer().drawCalls();
    resetAll();
    Screen::close();
}
BENCHMARK(walkingFigures)->Name("frame with 12 figures that walk (500 us)")->Unit(benchmark::kMicrosecond);

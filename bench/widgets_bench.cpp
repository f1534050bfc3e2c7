#include <benchmark/benchmark.h>

#include "engine/base/reset.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_sprite.h"

namespace {

// 20 panels with 50 boxes each, and a text in every box.
std::vector<Object*> fillScreen() {
    const auto atlas = New<Atlas>(New<Texture>(64, 64), List<Sprite>{{"box", {0, 0, 64, 64}, {20, 20, 20, 20}}});
    Object& root = Object::make("root");
    root.add<UIRoot>();
    std::vector<Object*> widgets;
    for (int p = 0; p < 20; p++) {
        Object& panel = Object::make("panel", root);
        panel.add<UIPanel>();
        for (int i = 0; i < 100; i++) {
            Object& o = Object::make("widget", panel);
            const int cell = p * 50 + i / 2;
            o.position({float(cell % 20) * 96 - 912, float(cell / 20) * 21 - 515});
            if (i % 2) {
                o.add<UILabel>().text("Level " + std::to_string(i));
                o.get<UILabel>()->fontSize(16);
            } else {
                o.add<UISprite>().atlas(atlas);
                o.get<UISprite>()->spriteName("box");
                o.get<UISprite>()->size(90, 20);
            }
            widgets.push_back(&o);
        }
    }
    return widgets;
}

void frames(benchmark::State& state, int moving, bool appears = false) {
    Screen::open(Screen::Kind::Hidden, 1920, 1080);
    const auto widgets = fillScreen();
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    int frame = 0;
    for (auto _ : state) {
        frame++;
        for (int i = 0; i < moving; i++) {
            Object& o = *widgets[size_t(i) * widgets.size() / size_t(moving)];
            o.position(o.position() + Vec3(frame % 2 ? 1 : -1, 0));
        }
        if (appears) widgets[7]->active(frame % 2);
        runFrame(1 / 60.0);
    }
    Screen::picture();
    state.counters["draw calls (30)"] = Screen::renderer().drawCalls();
    resetAll();
    Screen::close();
}

void atRest(benchmark::State& state) { frames(state, 0); }
void moving200(benchmark::State& state) { frames(state, 200); }
void appearing(benchmark::State& state) { frames(state, 0, true); }

}  // namespace

BENCHMARK(atRest)->Name("frame with 2,000 widgets at rest (2,000 us)")->Unit(benchmark::kMicrosecond);
BENCHMARK(moving200)->Name("frame with 2,000 widgets, 200 of them moving")->Unit(benchmark::kMicrosecond);
BENCHMARK(appearing)->Name("frame with 2,000 widgets, one comes or goes")->Unit(benchmark::kMicrosecond);

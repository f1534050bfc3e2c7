#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/reset.h"
#include "engine/draw/screen.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_widget.h"

// A page of rows, as screens have them, while one sign turns: nothing else may be laid out or painted again.
static void turningSign(benchmark::State& state) {
    files::folders().shipped = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "world/shipped";
    Screen::open(Screen::Kind::Hidden, 1920, 1080);
    std::string rows;
    for (int i = 0; i < 60; i++)
        rows +=
            "<entry height='16' padding='4,0'><sprite sprite='icon_map' width='12' height='12'/><label text='Row'/>"
            "<box stretch='1'/><bar value='0.5' height='10'/><button text='Buy' height='14'/></entry>";
    Object& screen = Template::byName("pieces/screen")->make();
    Template::parse(
        "<window title='Page'><sprite name='sign' sprite='rays'/><column gap='0'>" + rows + "</column></window>",
        "page")
        ->make(screen);
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    Object& sign = *screen.child(0).child("body")->child("sign");
    int painted = 0;
    screen.eachInChildren<UIWidget>([&](UIWidget& w) { w.onPainted = [&painted] { painted++; }; });
    for (auto _ : state) {
        sign.turn({0, 0, 1});
        runFrame(1 / 60.0);
    }
    state.counters["painted"] = painted;
    resetAll();
    Screen::close();
}
BENCHMARK(turningSign)->Name("frame of a page with 60 rows and a turning sign")->Unit(benchmark::kMicrosecond);

/*
 * Times whole pages on a hidden screen: opened, hidden and shown again, beside a turning sign, and
 * filled with card tiles. The benchmarks share openScreen() and closeScreen(), make their page
 * from XML text under the screen's object, and then run frames. What happens before the loop is
 * not timed.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/reset.h"
#include "engine/bundle/bundle.h"
#include "engine/draw/screen.h"
#include "engine/files/files.h"
#include "engine/frame/frame.h"
#include "engine/template/template.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_widget.h"
#include "ui/lists/base_scroll_view.h"

namespace {

// Taken from the place of the running program, so the data is found whatever folder the program is
// started from.
const std::filesystem::path kBuild = std::filesystem::read_symlink("/proc/self/exe").parent_path();

// Rows as screens have them.
std::string page(int count) {
    std::string rows;
    for (int i = 0; i < count; i++)
        rows +=
            "<entry height='16' padding='4,0'><sprite sprite='icon_map' width='12' height='12'/><label text='Row'/>"
            "<box stretch='1'/><bar value='0.5' height='10'/><button text='Buy' height='14'/></entry>";
    // turningSign() looks for the sign by this name.
    return "<window title='Page'><sprite name='sign' sprite='rays'/><column gap='0'>" + rows + "</column></window>";
}

Object& openScreen() {
    files::folders().shipped = kBuild / "world/shipped";
    Screen::open(Screen::Kind::Hidden, 1920, 1080);
    return Template::byName("pieces/screen")->make();
}

void closeScreen() {
    resetAll();
    Screen::close();
}

// From its template's text, or copied as a kept page is; until all of it is laid out and painted.
void opening(benchmark::State& state, bool isFirst) {
    Object& screen = openScreen();
    const std::string xml = page(43);
    // When the page is only copied, this is the one time its text is parsed, and it is not timed.
    Shared<Template> source = Template::parse(xml, "page");
    int widgets = 0;
    for (auto _ : state) {
        if (isFirst) {
            // Forgetting the templates makes the timed part parse the text again instead of
            // finding it kept.
            Template::forgetAll();
            source = Template::parse(xml, "page");
        }
        Object& made = source->make(screen);
        runFrame(1 / 60.0);
        screen.get<UIPanel>()->drawList();
        state.PauseTiming();
        // Counted anew in each pass, so the counter tells the widgets of one page and not the sum
        // of all passes.
        widgets = 0;
        made.eachInChildren<UIWidget>([&](UIWidget&) { widgets++; });
        // Removed while the clock stands still, so the next pass opens its page on a screen
        // without the old one.
        made.destroyNow();
        state.ResumeTiming();
    }
    state.counters["widgets"] = widgets;
    source = nullptr;
    closeScreen();
}

}  // namespace

// The lobby hides its pages and shows them again.
static void shownAgain(benchmark::State& state) {
    Object& screen = openScreen();
    Object& shown = Template::parse(page(43), "page")->make(screen);
    for (auto _ : state) {
        // A pass takes two frames, one with the page hidden and one with it back, and the time
        // reported is for both together.
        shown.active(false);
        runFrame(1 / 60.0);
        shown.active(true);
        runFrame(1 / 60.0);
        screen.get<UIPanel>()->drawList();
    }
    closeScreen();
}
BENCHMARK(shownAgain)->Name("page hidden and shown again [2 ms]")->Unit(benchmark::kMillisecond);

// While one sign turns, nothing else may be laid out or painted again.
static void turningSign(benchmark::State& state) {
    Object& screen = openScreen();
    Template::parse(page(60), "page")->make(screen);
    // The page is laid out and painted for the first time here, before the counting starts.
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    Object& sign = *screen.child(0).child("body")->child("sign");
    int painted = 0;
    // Adds up the paintings of all widgets over all passes. The hooks refer to the local count, so
    // no widget may be painted after this function returns.
    screen.eachInChildren<UIWidget>([&](UIWidget& w) { w.onPainted = [&painted] { painted++; }; });
    for (auto _ : state) {
        sign.turn({0, 0, 1});
        runFrame(1 / 60.0);
    }
    state.counters["painted"] = painted;
    closeScreen();
}

// 1,000 companions in lines of six, as one looks through them.
static void cardTiles(benchmark::State& state) {
    // Declared before the screen is opened and gone only when the function ends, so the bundle
    // outlasts closeScreen().
    const Bundle icons("icon", kBuild / "world/content/android/icon");
    Object& screen = openScreen();
    const char* const page =
        "<list style='long' width='1320' height='900' cellWidth='220' cellHeight='300' maxPerLine='6'>"
        "<card name='ObjectTemplate' component='BaseScrollViewObject'/></list>";
    BaseScrollView& list = *Template::parse(page, "page")->make(screen).get<BaseScrollView>();
    List<int> cards;
    for (int i = 0; i < 1000; i++) cards.add(i);
    // Runs for a row when the list fills it, so the search for the two labels is part of a frame's
    // time. Card 130 shows 130 % 60 = 10 in both.
    list.CreateRecycle<BaseScrollViewObject>(cards, [](const List<int>& cards, int i, auto& row, auto) {
        for (const char* const label : {"levelLabel", "limitLabel"})
            row.object().template eachInChildren<UILabel>([&](UILabel& l) {
                if (l.object().name() == label) l.text(cards[size_t(i)] % 60);
            });
    });
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    for (int frame = 0; auto _ : state) {
        // Turns back every 200 frames: 199 passes move by 40, the next 200 by -40. That is a swing
        // of 8,000 units, or about 26 lines of 300, so new lines keep coming into view.
        list.ScrollView->moveRelative({0, ++frame / 200 % 2 ? -40.f : 40.f});
        runFrame(1 / 60.0);
    }
    closeScreen();
}
// A plain list keeps what it drew while something else moves.
static void tilesBesideSign(benchmark::State& state) {
    const Bundle icons("icon", kBuild / "world/content/android/icon");
    Object& screen = openScreen();
    std::string tiles;
    // All 200 tiles exist as objects, unlike in cardTiles(), where the list recycles its rows.
    for (int i = 0; i < 200; i++) tiles += "<card/>";
    const std::string page =
        "<box><sprite name='sign' sprite='rays'/><box width='1320' height='900'>"
        "<panel component='UIScrollView' clips='true'><column>" +
        tiles + "</column></panel></box></box>";
    // The sign is a child of the outer box and lies outside the clipping panel that holds the
    // tiles.
    Object& sign = *Template::parse(page, "page")->make(screen).child("sign");
    for (int i = 0; i < 3; i++) runFrame(1 / 60.0);
    for (auto _ : state) {
        sign.turn({0, 0, 1});
        runFrame(1 / 60.0);
    }
    closeScreen();
}
BENCHMARK(tilesBesideSign)
    ->Name("frame with 200 card tiles beside a turning sign (100 us)")
    ->Unit(benchmark::kMicrosecond);

BENCHMARK(cardTiles)->Name("list of 1,000 card tiles scrolls, a frame (2,000 us)")->Unit(benchmark::kMicrosecond);

BENCHMARK(turningSign)->Name("frame of a page with 60 rows and a turning sign")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(opening, first, true)->Name("page opened for the first time [16 ms]")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(opening, again, false)->Name("page copied from its template")->Unit(benchmark::kMillisecond);

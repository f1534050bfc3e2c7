/*
 * Times frames of a list in two forms: a plain grid, and a grid that recycles its rows. ListBench
 * builds the window and the items, and show() hands them to the list and runs three frames. The
 * benchmarks call show() before their loops, so the first filling is not timed. What they add is
 * resting, scrolling, jumping, or sorting and merging.
 */
#include <benchmark/benchmark.h>

#include "engine/base/reset.h"
#include "engine/draw/screen.h"
#include "engine/frame/frame.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_sprite.h"
#include "ui/lists/base_scroll_view.h"

namespace {

constexpr double kFrame = 1 / 60.0;

// A list of rows with a frame, an icon and two texts each.
struct ListBench {
    ListBench(bool isPooled, int count) {
        Screen::open(Screen::Kind::Hidden, 1920, 1080);
        Object& root = Object::make("root");
        root.add<UIRoot>();
        Object& window = Object::make("window", root);
        // Inactive while it is put together, so the window first becomes active when the list
        // already has its scroll view, its template and its grid.
        window.active(false);
        UIPanel& panel = window.add<UIPanel>();
        panel.clips(true);
        panel.clipSize({800, 900});
        list = window.add<BaseScrollView>();
        list->ScrollView = window.add<UIScrollView>();
        list->ObjectTemplate = row(window);
        Object& inside = Object::make("grid", window);
        inside.position({0, 400});
        // Stores the mode and tests it at once. show() reads the same flag later, so the grid made
        // here and the way of filling it agree.
        if ((list->IsRecycleObjectPool = isPooled)) {
            list->RecycleGrid = inside.add<UIRecycleGrid>();
            list->RecycleGrid->itemTemplate = list->ObjectTemplate->object();
            list->RecycleGrid->cellHeight = 100;
            list->RecycleGrid->asyncLoad = false;
        } else {
            UIGrid& grid = inside.add<UIGrid>();
            grid.cellHeight = 100;
            grid.maxPerLine = 1;
            list->Grid = grid;
        }
        window.active(true);
        // Each item equals its own index, so both forms of the list show the same texts.
        for (int i = 0; i < count; i++) items.add(i);
    }
    ~ListBench() {
        resetAll();
        Screen::close();
    }

    // Builds the row that serves as the template: two boxes that share an atlas, and two labels.
    // fill() finds the labels by the names "title" and "note", so the names must agree in both
    // places.
    static BaseScrollViewObject& row(Object& parent) {
        const auto atlas = New<Atlas>(New<Texture>(64, 64), List<Sprite>{{"box", {0, 0, 64, 64}, {20, 20, 20, 20}}});
        Object& row = Object::make("row", parent);
        for (const int width : {780, 80}) {
            UISprite& box = Object::make("box", row).add<UISprite>();
            box.atlas(atlas);
            box.spriteName("box");
            box.size(width, 90);
        }
        Object::make("title", row).add<UILabel>();
        Object::make("note", row).add<UILabel>().fontSize(20);
        return row.add<BaseScrollViewObject>();
    }
    // Item 120 reads "Row 120" and "Level 20".
    static void fill(BaseScrollViewObject& row, int item) {
        row.object().child("title")->get<UILabel>()->text("Row " + std::to_string(item));
        row.object().child("note")->get<UILabel>()->text("Level " + std::to_string(item % 50));
    }
    // The recycling list calls back with an index into the items, the plain one with the item
    // itself. ShowList() gives a task that has to be started, and the frames at the end let it go
    // on.
    void show() {
        if (list->IsRecycleObjectPool)
            list->CreateRecycle<BaseScrollViewObject>(
                items, [](const List<int>& items, int i, auto& row, auto) { fill(row, items[size_t(i)]); });
        else
            list->startTask(
                list->ShowList(items, [](int, int item, BaseScrollViewObject& row, bool&) { fill(row, item); }));
        frames(3);
    }
    static void frames(int count) {
        while (count-- > 0) runFrame(kFrame);
    }

    Ref<BaseScrollView> list;
    List<int> items;
};

// Arguments: whether only the visible rows exist, and how many there are.
void atRest(benchmark::State& state) {
    ListBench b(state.range(0), int(state.range(1)));
    b.show();
    for (auto _ : state) b.frames(1);
}

void scrolling(benchmark::State& state) {
    ListBench b(state.range(0), int(state.range(1)));
    b.show();
    for (int frame = 0; auto _ : state) {
        // The direction changes every 100 frames: 99 passes move by 30, the next 100 by -30, and
        // so on. The list thus swings within 3,000 units instead of running into one end and
        // resting there.
        b.list->ScrollView->moveRelative({0, ++frame / 100 % 2 ? -30.f : 30.f});
        b.frames(1);
    }
}

void jumping(benchmark::State& state) {
    ListBench b(state.range(0), int(state.range(1)));
    b.show();
    for (int jump = 0; auto _ : state) {
        // Jumps far apart but the same in every run: with 200 rows the lines are 129, 68, 7 and so
        // on. 7919 is prime and shares no factor with 190 or 4,990, so every line comes up once
        // before one repeats. The list must have more than ten rows.
        const int line = ++jump * 7919 % (b.items.count() - 10);
        if (state.range(0))
            b.list->RecycleGrid->MoveToIndex(line);
        else
            b.list->ScrollView->dragAmount({0, float(line) / float(b.items.count() - 10)});
        b.frames(1);
    }
}

void merging(benchmark::State& state) {
    ListBench b(false, 200);
    b.show();
    for (bool isUp = false; auto _ : state) {
        // The order turns round in every pass, starting with descending, so no pass sorts by the
        // order that the pass before it asked for.
        if (isUp)
            b.list->SetSort(BaseScrollView::SortByNumericNameAscending);
        else
            b.list->SetSort(BaseScrollView::SortByNumericNameDesc);
        isUp = !isUp;
        BaseScrollView::Rows rows;
        for (int i = 0; i < 20; i++) {
            rows.add(b.list->CreateObject());
            // Each new row takes the UID of one in the list, at places 0, 10 and so on up to 190,
            // so the list must hold at least 191 rows here.
            rows.back()->SetupUID(b.list->GetObject(i * 10)->GetUID());
            b.fill(*rows.back(), i);
        }
        b.list->MergeUpdate(rows, 1);
        b.frames(2);
    }
}

}  // namespace

BENCHMARK(atRest)->Name("list of 200 rows at rest, a frame")->Args({0, 200})->Unit(benchmark::kMicrosecond);
BENCHMARK(atRest)->Name("list of 5,000 rows at rest, a frame")->Args({1, 5000})->Unit(benchmark::kMicrosecond);
BENCHMARK(scrolling)->Name("list of 200 rows scrolls, a frame")->Args({0, 200})->Unit(benchmark::kMicrosecond);
BENCHMARK(scrolling)->Name("list of 5,000 rows scrolls, a frame")->Args({1, 5000})->Unit(benchmark::kMicrosecond);
BENCHMARK(jumping)->Name("list of 200 rows jumps, a frame")->Args({0, 200})->Unit(benchmark::kMicrosecond);
BENCHMARK(jumping)->Name("list of 5,000 rows jumps, a frame")->Args({1, 5000})->Unit(benchmark::kMicrosecond);
BENCHMARK(merging)->Name("200 rows sorted, 20 replaced, 2 frames")->Unit(benchmark::kMicrosecond);

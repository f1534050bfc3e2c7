/*
 * Exercises the list that places its rows in a UITable, or, without a grid, among the children of
 * the template's parent. Both tests add the component to an inactive object and set its fields
 * before activating it. They then start ShowList or ShowListWitchInfo as a task, run three frames
 * and read the names of the rows.
 */
#include "ui/lists/base_ui_table.h"

#include <gtest/gtest.h>

#include "engine/toolkit/ui_table.h"
#include "tests/ui/lists/list_screen.h"
#include "ui/lists/base_scroll_view.h"

TEST(BaseUITable, ShowsTheRowsThatAreWantedAndHintsWhenThereAreNone) {
    ListScreen<UITable> screen;
    Object& row = Object::make("row", screen.root);
    row.add<BaseUITableObject>();
    row.add<UIWidget>().size(100, 30);
    Object& hint = Object::make("hint", screen.root);
    screen.window->active(false);
    auto& table = screen.window->add<BaseUITable>();
    table.Grid = screen.grid;
    table.ObjectTemplate = row.get<BaseUITableObject>();
    table.HintEmptyObject.add(hint);
    screen.window->active(true);
    EXPECT_FALSE(row.active());

    const auto run = [&](Routine routine) {
        table.startTask(std::move(routine));
        player::frames(3);
        std::string shown;
        for (const auto& o : table.GetSortObjects())
            shown += o->name() + ":" + std::to_string(int(o->position().y)) + " ";
        return shown;
    };
    bool done = false;
    // Rows are 30 high and placed by their middle, so the first stands at -15 and each next one 30
    // lower.
    EXPECT_EQ(run(table.ShowList(List<int>{1, 2, 3, 4}, nullptr, [&] { done = true; })),
              "000000:-15 000001:-45 000002:-75 000003:-105 ");
    EXPECT_TRUE(done);
    EXPECT_FALSE(hint.active());

    table.SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto large = [](int, int item, BaseUITableObject&, bool& isShown) { isShown = item > 5; };
    // The row for item 1 is hidden and leaves no gap: the third item moves up to -45 but keeps its
    // number 2.
    EXPECT_EQ(run(table.ShowListWitchInfo(List<int>{7, 1, 9}, large)), "000000:-15 000002:-45 ");
    EXPECT_EQ(table.counter(), 2);
    // Without a setup function ShowListWitchInfo shows no row, whereas ShowList above shows every
    // item.
    EXPECT_EQ(run(table.ShowListWitchInfo(List<int>{7}, nullptr)), "");
    EXPECT_TRUE(hint.active());
}

TEST(BaseUITable, WithoutAGridItsRowsStandBehindTheirTemplate) {
    ListScreen<UITable> screen;
    Object& row = Object::make("row", screen.root);
    Object::make("title", row);
    Object& tile = Object::make("tile", row);
    tile.add<BaseUITableObject>();
    Object::make("more", row);
    row.active(false);
    auto& table = row.add<BaseUITable>();
    table.ObjectTemplate = tile.get<BaseUITableObject>();
    row.active(true);
    const auto names = [&] {
        player::frames(3);
        std::string all;
        for (const Object* child : row.children()) all += child->name() + " ";
        return all;
    };
    table.startTask(table.ShowList(List<int>{1, 2, 3}));
    // The rows go directly behind the template, so what follows it in the parent, here more, stays
    // last. Sorting later changes the order of the children within that stretch.
    EXPECT_EQ(names(), "title tile 000000 000001 000002 more ");
    table.SetSort(BaseScrollView::SortByNumericNameDesc);
    table.Refresh();
    EXPECT_EQ(names(), "title tile 000002 000001 000000 more ");
}

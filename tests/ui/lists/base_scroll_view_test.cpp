/*
 * Exercises a scrolling list whose rows are found by their uid: filling it again and again,
 * sorting, merging, removing, scrolling to a place, fading, marking and sliding out. The fixture
 * wires the list to the view and grid of a ListScreen, and tests fill it through show or hand in
 * single rows from newRow. ShowList and Refresh work over several frames, so player::frames has to
 * run before positions are checked. shown reads the object names in the list's sort order.
 */
#include "ui/lists/base_scroll_view.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "tests/ui/lists/list_screen.h"
#include "ui/lists/base_ui_table_object.h"

namespace {

struct BaseScrollViewTest : testing::Test, ListScreen<UIGrid> {
    BaseScrollViewTest() {
        grid->cellHeight = 100, grid->maxPerLine = 1;
        Object& row = Object::make("row", root);
        row.add<BaseScrollViewObject>();
        row.add<UIWidget>().size(600, 100);
        hint = Object::make("hint", root).add<UILabel>();
        // The window is inactive while the list gets its view, grid, template and hint, so all of
        // them are in place when it first becomes active.
        window->active(false);
        list = window->add<BaseScrollView>();
        list->ScrollView = view;
        list->Grid = grid;
        list->ObjectTemplate = row.get<BaseScrollViewObject>();
        list->HintEmptyLabel = hint;
        window->active(true);
        list->SetSort(BaseScrollView::SortByNumericNameAscending);
    }

    using Setup = BaseScrollView::SetupFunction<int>;
    // A setup hides its item by setting the last argument to false. toTop picks the place to
    // scroll to; 0 asks for none.
    void show(std::initializer_list<int> items, Setup setup = nullptr, int toTop = 0) {
        list->startTask(list->ShowList(List<int>(items), setup, nullptr, toTop));
        player::frames(2);
    }
    static void named(int, int item, BaseScrollViewObject& row, bool&) { row.SetupUID(std::to_string(item)); }

    // The names of what is displayed, from the top.
    std::string shown() const {
        std::string all;
        for (const auto& o : list->GetSortObjects()) all += o->name() + " ";
        return all;
    }
    // The row is made by the list but not listed until AddObject or MergeUpdate takes it.
    Ref<BaseScrollViewObject> newRow(const char* uid) {
        const auto row = list->CreateObject();
        row->SetupUID(uid);
        return row;
    }

    Ref<BaseScrollView> list;
    Ref<UILabel> hint;
};

}  // namespace

TEST_F(BaseScrollViewTest, ShowsOneRowForEachItemAndUsesRowsAgain) {
    show({7, 8, 9, 10, 11});
    EXPECT_EQ(shown(), "000000 000001 000002 000003 000004 ");
    EXPECT_EQ(list->GetObject("000001")->object().position().y, -100);
    EXPECT_FALSE(hint->object().active());

    const auto oddOnly = [](int, int item, BaseScrollViewObject&, bool& isShown) { isShown = item % 2; };
    show({7, 8, 9}, oddOnly);
    EXPECT_EQ(shown(), "000000 000002 ");
    EXPECT_EQ(list->counter(), 2);
    show({8, 8}, oddOnly);
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(hint->object().active());
    show({1, 1, 1, 1, 1});
    EXPECT_EQ(list->GetObjects().size(), 5u);
    EXPECT_EQ(shown(), "000000 000001 000002 000003 000004 ");
}

TEST_F(BaseScrollViewTest, RowsWithOneUidAreUsedAgainToo) {
    const auto oddOnly = [](int, int item, BaseScrollViewObject&, bool& isShown) { isShown = item % 2; };
    // Items 3 and 5 stand second and fourth, yet their rows are named 000000 and 000001. The
    // rounds repeat this, so a row that an earlier round lost track of would still be a child of
    // the grid after Clear.
    for (int i = 0; i < 3; i++) show({2, 3, 4, 5}, oddOnly);
    EXPECT_EQ(shown(), "000000 000001 ");
    EXPECT_TRUE(list->RemoveList({"000000"}));
    list->Clear();
    player::frames(1);
    EXPECT_EQ(grid->object().children().size(), 0u);
}

TEST_F(BaseScrollViewTest, SortsNumbersBeforeTextsDownwardsUnlessTold) {
    show({9, 10, 100}, named);
    EXPECT_EQ(shown(), "9 10 100 ");
    list->SetSort(BaseScrollView::SortByNumericNameDesc);
    list->AddObject(*newRow("a9"));
    list->AddObject(*newRow("a10"));
    // Numbers go down by value. Texts come before them, and a9 before a10 is also what descending
    // plain text gives, as 9 is greater than 1.
    EXPECT_EQ(shown(), "a9 a10 100 10 9 ");
}

TEST_F(BaseScrollViewTest, MergesAndRemovesByUid) {
    show({1, 2, 3, 4}, named);
    const auto kept = list->GetObject("2"), replaced = list->GetObject("3"), added = newRow("3");
    // Three cases in one merge: the new row 3 replaces the listed one, row 2 is listed already and
    // stays, and 5 is added. Rows 1 and 4 are not mentioned and stay too. The Ref to the replaced
    // row turns false because that row is destroyed.
    list->MergeUpdate({added, kept, newRow("5")});
    player::frames(2);
    EXPECT_EQ(shown(), "1 2 3 4 5 ");
    EXPECT_TRUE(kept && added);
    EXPECT_FALSE(replaced);

    // One unknown uid fails the whole call: row 1 is not removed either, so five rows remain.
    EXPECT_FALSE(list->RemoveList({"1", "9"}));
    EXPECT_FALSE(list->Remove("9"));
    EXPECT_EQ(list->GetObjects().size(), 5u);
    EXPECT_TRUE(list->RemoveList({"1", "4"}));
    EXPECT_TRUE(list->Remove("5"));
    EXPECT_EQ(shown(), "2 3 ");
    // RemoveOld keeps the uids it is given, so row 2 goes. The row that stays is the listed 3, not
    // the new one passed in.
    list->RemoveOld({newRow("3")});
    EXPECT_EQ(list->GetLastObject(), added);
    list->RemoveOldest();
    EXPECT_EQ(list->GetLastObject(), nullptr);
    list->AddObject(*newRow("1"));
    list->AddObject(*newRow("1"));
    EXPECT_EQ(list->GetObjects().size(), 1u) << "shown, but not listed twice";
}

TEST_F(BaseScrollViewTest, RefreshesScrollToAPlace) {
    show({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}, named, 1);
    const float start = window->position().y;
    const auto refresh = [&](int toTop, float toValue = -1) {
        list->Refresh(toTop, toValue);
        player::frames(2);
        return window->position().y - start;
    };
    // 15 rows of 100 in a window of 700 leave 1500 - 700 = 800 to scroll, and a quarter of that is
    // 200.
    EXPECT_EQ(refresh(2, 0.25f), 200);
    for (int i = 20; i < 28; i++) list->AddObject(*newRow(std::to_string(i).c_str()));
    // 23 rows leave 2300 - 700 = 1600 to scroll. No new value is given, so the 0.25 from before
    // still holds and gives 400.
    EXPECT_EQ(refresh(2), 400) << "a quarter of a longer list";
    EXPECT_EQ(refresh(3), 1600);
    EXPECT_EQ(refresh(0), 1600);
    show({1, 2, 3}, named);
    EXPECT_EQ(window->position().y, start) << "never an empty window above more rows";
    show({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23}, named, 3);
    view->contentPivot = {0, 0};
    // With the pivot at the bottom the places count from there: a quarter is 1600 - 400 = 1200,
    // and place 1 is the lower end.
    EXPECT_EQ(refresh(2, 0.25f), 1200);
    EXPECT_EQ(refresh(1), 1600);
    view->contentPivot = {0, 1};
    refresh(3);
    list->Clear();
    EXPECT_EQ(refresh(1), 0) << "nothing is left, but the next rows start at the top";
    list->AddObject(*newRow("1"));
    EXPECT_EQ(refresh(0), 0);
    for (int i = 2; i < 11; i++) list->AddObject(*newRow(std::to_string(i).c_str()));
    refresh(1);
    view->moveRelative({0, 200});
    list->Refresh();
    player::frames(2);
    EXPECT_EQ(window->position().y, start + 200);
    list->Refresh(1);
    EXPECT_TRUE(list->refreshing);
    player::frames(2);
    EXPECT_FALSE(list->refreshing);
    EXPECT_EQ(window->position().y, start);
}

TEST_F(BaseScrollViewTest, AListHiddenWhileItFadesInIsSeenAgain) {
    list->isTweenAlpha = true;
    list->Refresh();
    EXPECT_EQ(view->panel().alpha(), 0);
    window->active(false);
    // Hiding ends the refresh while the alpha is still 0, so showing the list again has to bring
    // it back to 1, or its rows would stay invisible.
    EXPECT_FALSE(list->refreshing);
    window->active(true);
    player::frames(1);
    EXPECT_EQ(view->panel().alpha(), 1);
    list->Refresh();
    player::frames(30);
    EXPECT_EQ(view->panel().alpha(), 1);
}

TEST_F(BaseScrollViewTest, ARowOfBothKindsHasOneUid) {
    const auto row = newRow("1");
    auto& other = row->object().add<BaseUITableObject>();
    // With both flags set, a uid given to either component reaches the other, so the passing on
    // must not go round in a circle.
    row->checkBaseUITableObject = other.checBaseScrollViewObject = true;
    row->SetupUID("2");
    EXPECT_EQ(other.GetUID(), "2");
    other.SetupUID("3");
    EXPECT_EQ(row->GetUID(), "3");
    EXPECT_EQ(row->object().name(), "3");
}

TEST_F(BaseScrollViewTest, OfNewRowsWithOneUidTheLastStays) {
    const auto first = newRow("1"), second = newRow("1");
    list->MergeUpdate({first, second});
    player::frames(2);
    EXPECT_EQ(shown(), "1 ");
    EXPECT_FALSE(first);
    EXPECT_TRUE(list->Remove("1"));
    EXPECT_EQ(shown(), "");
}

TEST_F(BaseScrollViewTest, MarksTheChosenUidWhicheverRowShowsIt) {
    const auto mark = [&](const char* uid) {
        const auto row = list->GetObject(uid);
        // A mark is made on first use and is active then. Row 3 gets its mark after Choose, so it
        // still reads as active until the next show.
        if (!row->chosen) row->chosen = Object::make("mark", row->object());
        return row->chosen->active();
    };
    show({1, 2, 3}, named);
    EXPECT_TRUE(mark("2")) << "whoever does not choose may use the marks otherwise";
    list->Choose("2");
    EXPECT_TRUE(mark("2"));
    EXPECT_TRUE(mark("3"));
    show({2, 3, 1}, named);
    EXPECT_EQ(list->GetObject(0)->GetUID(), "2");
    EXPECT_TRUE(mark("2"));
    EXPECT_FALSE(mark("3"));
    list->Choose("");
    EXPECT_FALSE(mark("2"));
}

TEST_F(BaseScrollViewTest, ARowSlidesOutAndTheOthersCloseUp) {
    show({1, 2, 3, 4}, named);
    EXPECT_EQ(list->GetObject("3")->item<int>(), 3);
    const auto task = list->startTask(list->SlideOut("2"));
    player::frames(6);
    EXPECT_GT(list->GetObject("2")->object().position().x, 100);
    // The gap stays open during the slide; row 3 moves from -200 to -100 by the time the task is
    // done.
    EXPECT_EQ(list->GetObject("3")->object().position().y, -200);
    EXPECT_TRUE(player::waitFor([&] { return task.done(); }, 1));
    EXPECT_EQ(shown(), "1 3 4 ");
    EXPECT_EQ(list->GetObject("3")->object().position().y, -100);
    show({1, 3, 4}, named);
    EXPECT_EQ(shown(), "1 3 4 ");
    EXPECT_EQ(list->GetObject("3")->object().position(), Vec3(0, -100));
}

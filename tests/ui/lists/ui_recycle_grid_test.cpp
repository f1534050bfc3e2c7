/*
 * Exercises a grid that shows long lists with a few lines of cells, moved round and filled anew as
 * the view scrolls. The fixture uses cells of 200 x 200, three per line, and sets each cell's uid
 * to its entry. expectRightCells can therefore work out from a cell's place which entry it must
 * show, whatever way it got there. setups counts how many cells were filled, to prove that moves
 * do no needless work.
 */
#include "ui/lists/ui_recycle_grid.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/base/log.h"
#include "engine/input/touch_area.h"
#include "engine/random/subtractive_random.h"
#include "tests/ui/lists/list_screen.h"
#include "ui/lists/base_scroll_view_object.h"
#include "ui/lists/ui_bar.h"

namespace {

struct RecycleGridTest : testing::Test, ListScreen<UIRecycleGrid> {
    RecycleGridTest() {
        Object& cell = Object::make("cell", root);
        cell.add<BaseScrollViewObject>().InitPopupAnimation = false;
        cell.add<UIWidget>().size(200, 200);
        grid->itemTemplate = cell;
        grid->maxPerLine = 3;
        grid->asyncLoad = false;
        for (int i = 0; i < 100; i++) entries.add(std::to_string(i));
    }

    void create(const List<Text>& datas) {
        grid->CreateScrollView<BaseScrollViewObject>(
            datas, [this](const List<Text>& list, int i, BaseScrollViewObject& cell, auto) {
                setups++;
                cell.SetupUID(list[size_t(i)]);
            });
    }

    // What a player sees, as entries by their places; raises a failure when a place has none or a wrong one.
    void expectRightCells(const List<Text>& datas) const {
        const Rect seen = view->panel().clipArea();
        std::set<int> found;
        for (const auto& cell : grid->GetObjects()) {
            if (!cell->object().active()) continue;
            const Vec3 p = cell->object().position();
            // Column from x and line from -y, three to a line: a cell at (200, -400) shows entry 1
            // + 3 * 2 = 7.
            const int index = int(std::lround(p.x / 200)) + 3 * int(std::lround(-p.y / 200));
            EXPECT_EQ(cell->GetUID(), datas[size_t(index)]);
            found.insert(index);
        }
        const float top = 250 + 100 - seen.top();  // of the first line, above the window's top
        const int first = std::max(0, int(std::floor(top / 200)));
        const int last = std::min(datas.count() - 1, 3 * int(std::floor((top + 699) / 200)) + 2);
        for (int i = first * 3; i <= last; i++) EXPECT_TRUE(found.contains(i)) << i << " scrolled by " << top;
    }
    void scroll(float way) { view->moveRelative({0, way}); }
    const UIRecycleGrid::State& state() const { return grid->state(); }

    List<Text> entries;
    int setups = 0;
};

}  // namespace

TEST_F(RecycleGridTest, KeepsTheLinesThatCoverTheViewAndMovesThemRound) {
    create(entries);
    EXPECT_EQ(state().m_dataArrangeNum, 34);
    EXPECT_EQ(state().m_fillCount, 4);
    EXPECT_EQ(state().m_floorFillCount, 3);
    // Four lines can be needed to cover 700, and three more are kept, which makes 7 * 3 = 21 cells
    // for 100 entries.
    EXPECT_EQ(state().m_maxArrangeNum, 7);
    EXPECT_FLOAT_EQ(state().m_maxDistance, 6090);
    EXPECT_EQ(grid->GetObjects().size(), 21u);

    setups = 0;
    scroll(250);
    EXPECT_EQ(state().m_lastDataIndex, 1);
    EXPECT_EQ(state().m_maxIndex, 7);
    EXPECT_EQ(setups, 3) << "one line";
    expectRightCells(entries);
    scroll(-250);
    EXPECT_EQ(state().m_minIndex, 0);
    EXPECT_EQ(state().m_forwardCacheNum, 0);
    scroll(34 * 200 - 700);
    EXPECT_EQ(state().m_lastDataIndex, 30);
    expectRightCells(entries);
}

TEST_F(RecycleGridTest, EveryPlaceInViewShowsItsEntryHoweverItIsScrolled) {
    for (const int cache : {1, 3, 5}) {
        grid->m_cacheNum = cache;
        create(entries);
        // The fixed seed makes a failure repeatable.
        SubtractiveRandom random(7);
        float at = 0;
        for (int i = 0; i < 300 && !HasFailure(); i++) {
            // Small steps of up to 300 either way, with a leap of up to 4500 at every fifth. The
            // sum stays within 34 * 200 - 700 = 6100, the range of the view.
            const float next =
                std::clamp(at + float(random.next(i % 5 ? 600 : 9000) - (i % 5 ? 300 : 4500)), 0.f, 6100.f);
            scroll(next - at);
            at = next;
            expectRightCells(entries);
        }
    }
}

TEST_F(RecycleGridTest, JumpsFarWithoutFillingWhatLiesBetween) {
    List<Text> many;
    for (int i = 0; i < 15000; i++) many.add(std::to_string(i));
    create(many);
    setups = 0;
    grid->MoveToIndex(12001);
    EXPECT_EQ(state().m_lastDataIndex, 4000);
    EXPECT_LT(setups, 30);
    expectRightCells(many);
    grid->MoveToIndex(14999);
    expectRightCells(many);
    EXPECT_EQ(view->dragAmount().y, 1);
    grid->MoveToIndex(0);
    EXPECT_EQ(window->position().y, 0) << "no half line";
    expectRightCells(many);
    grid->MoveToIndex(14999);
    grid->ResetToBegin();
    expectRightCells(many);
}

TEST_F(RecycleGridTest, FollowsAListThatGrowsAndShrinks) {
    create(entries);
    grid->MoveToIndex(99);
    while (entries.size() > 50) entries.removeAt(entries.size() - 1);
    grid->RefreshData();
    EXPECT_EQ(state().m_lastDataIndex, 13);
    expectRightCells(entries);
    while (entries.size() > 4) entries.removeAt(0);
    grid->RefreshData();
    expectRightCells(entries);
    for (int i = 50; i < 99; i++) entries.add(std::to_string(i));
    grid->RefreshData();
    expectRightCells(entries);
    grid->ClearAll();
    EXPECT_EQ(grid->childList().size(), 0u);
}

TEST_F(RecycleGridTest, TheSameEntriesAnewStayWhereTheyStand) {
    const auto renew = [this](const List<Text>& now) {
        // The copy gives the grid a different list each time, as a fresh answer with the same
        // entries would.
        const List<Text> datas = now.copy();
        grid->RenewScrollView<BaseScrollViewObject>(datas, [](const List<Text>& list, int i, BaseScrollViewObject& cell,
                                                              auto) { cell.SetupUID(list[size_t(i)]); });
        expectRightCells(datas);
    };
    renew(entries);
    scroll(1730);
    const Vec2 place = view->panel().clipOffset();
    for (Text& entry : entries.items()) entry += "'";
    renew(entries);
    EXPECT_EQ(view->panel().clipOffset(), place);
    entries.removeAt(40);
    renew(entries);
    EXPECT_EQ(view->panel().clipOffset(), place) << "one fewer";
    while (entries.size() > 5) entries.removeAt(0);
    renew(entries);
    // Five entries need 400 of the 700 in view, so the old place no longer exists and the list
    // returns to its start.
    EXPECT_EQ(state().m_lastDataIndex, 0);
}

TEST_F(RecycleGridTest, TheFirstCellsComeOneAFrameAlsoWhileHidden) {
    grid->asyncLoad = true;
    window->active(false);
    create(entries);
    EXPECT_EQ(grid->GetObjects().size(), 1u);
    // IsAsyncLoading turns true when the first fill is complete: it is false with 1 of 21 cells
    // and true once all are there.
    EXPECT_FALSE(grid->IsAsyncLoading());
    player::frames(21);
    EXPECT_TRUE(grid->IsAsyncLoading());
    EXPECT_EQ(grid->GetObjects().size(), 21u);
    create(entries);
    EXPECT_TRUE(grid->IsAsyncLoading()) << "later ones come at once";
}

TEST_F(RecycleGridTest, MovesInTheMiddleOfTheFirstFillAndFarBeyondTheStart) {
    grid->asyncLoad = true;
    create(entries);
    player::frames(3);
    grid->MoveToIndex(60);
    player::frames(30);
    expectRightCells(entries);
    scroll(-4200);
    expectRightCells(entries);
}

TEST_F(RecycleGridTest, FillsAViewThatGetsAnotherSize) {
    create(entries);
    grid->MoveToIndex(30);
    view->panel().clipSize({640, 1300});
    view->panel().clipCenter({0, -300});
    player::frames(1);
    EXPECT_EQ(grid->GetObjects().size(), 30u);
    EXPECT_EQ(state().m_lastDataIndex, 10);
    expectRightCells(entries);
}

TEST_F(RecycleGridTest, ShortListsSpringBack) {
    view->staysWhenFitting = false;
    create({"a", "b"});
    const float start = window->position().y;
    player::drag({480, 200}, {480, 260}, 3);
    EXPECT_GT(window->position().y, start);
    player::frames(100);
    EXPECT_NEAR(window->position().y, start, 0.01);
}

TEST_F(RecycleGridTest, TheBarFollowsTheListAndMovesIt) {
    create(entries);
    UIBar& bar = Object::make("track", root).add<UIBar>();
    bar.object().position({400, 0});
    bar.bar = Object::make("thumb", bar.object());
    bar.bar->add<UIWidget>().size(20, 700);
    bar.bar->add<TouchArea>();
    bar.Setup(view);
    EXPECT_EQ(bar.bar->get<UIWidget>()->height(), 77) << "a ninth: 34 lines, 4 in view";
    const float top = bar.bar->position().y;
    // Half of what the thumb leaves free on the track: (700 - 77) / 2.
    EXPECT_EQ(top, 311.5f);

    scroll(3050);
    player::frames(1);
    EXPECT_NEAR(bar.bar->position().y, 0, 0.01);
    // The bar at 400 is touched at 680, which is 200 from the middle, so a pixel is two units. The
    // drag of 180 pixels would move the thumb by 360, but it stops at the end of the track.
    player::drag({680, 270}, {680, 270 - 180}, 3);
    EXPECT_EQ(bar.bar->position().y, -top);
    EXPECT_EQ(view->dragAmount().y, 1);
    expectRightCells(entries);
    const float end = bar.GetLastPosition();
    bar.ResetBar();
    EXPECT_EQ(state().m_lastDataIndex, 0);
    bar.GoPosition(end);
    EXPECT_EQ(state().m_lastDataIndex, 30);

    bar.object().add<UIWidget>().size(20, 350);  // a track may get its size later than the list
    player::frames(1);
    // A ninth of 350 would be 38, but the thumb is not made that small. It is still at the lower
    // end, (350 - 50) / 2 = 150 below the middle.
    EXPECT_EQ(bar.bar->get<UIWidget>()->height(), 50);
    EXPECT_EQ(bar.bar->position().y, -150);

    Hand::press(Hand::placeOf(*bar.bar)), player::frames(1);
    bar.object().active(false), player::frames(1);
    // The finger is lifted while the bar is hidden. The bar has to let go on its own, or it would
    // not follow the view afterwards.
    Hand::release(), player::frames(1);
    bar.object().active(true), view->resetPosition(), player::frames(1);
    EXPECT_EQ(bar.bar->position().y, 150) << "its page was closed while a finger held it";
}

TEST_F(RecycleGridTest, GroupsHaveTitles) {
    const Map<Text, List<Text>> groups{{"fruit", {"apple", "pear", "plum"}}, {"none", {}}, {"nuts", {"hazel"}}};
    const auto show = [&] {
        std::string all;
        const auto list = grid->CreateScrollView<BaseScrollViewObject>(
            groups,
            [](const List<Text>& list, int i, BaseScrollViewObject& cell, auto) { cell.SetupUID(list[size_t(i)]); });
        for (const Text& entry : list) all += (entry.empty() ? "-" : entry) + " ";
        for (const auto& cell : grid->GetObjects())
            if (!cell->titleData().empty())
                all += cell->titleData() + ":" + std::to_string(int(cell->object().position().y)) + " ";
        return all;
    };
    grid->maxPerLine = 2, grid->m_splitePadding = 50;
    EXPECT_EQ(show(), "apple pear plum - - - hazel - nuts:-750 none:-500 fruit:-50 ");
    EXPECT_TRUE(grid->CheckAllLineDataNull(2));
    int next = 0;
    EXPECT_TRUE(grid->TryGetNextTitleData(0, next));
    EXPECT_EQ(next, 2);
    grid->maxPerLine = 1, grid->m_splitePadding = 0;
    EXPECT_EQ(show(), "- apple pear plum - - hazel nuts:-1000 none:-800 fruit:0 ");
}

/*
 * Checks where grids and tables put the children of one holder, mostly by comparing a text of
 * names and whole-number positions. A layout comes about in three ways: layOut places at once,
 * requestLayout leaves it to the next frame, and reading a position before that frame does what is
 * pending. A hidden holder keeps its request until it is shown, and inner containers go before the
 * ones that measure them.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/text/compare.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_table.h"
#include "engine/toolkit/ui_widget.h"

namespace {

struct ContainerTest : testing::Test {
    // The comma runs resetAll before the holder is made, so the holder itself is not swept away.
    Object& holder = (resetAll(), Object::make("holder"));

    Object& child(const char* name, int width = 10, int height = 10) {
        Object& o = Object::make(name, holder);
        o.add<UIWidget>().size(width, height);
        return o;
    }
    std::string places() const {
        std::string all;
        for (const Object* o : holder.children()) {
            const Vec3 p = o->position();
            all += o->name() + ":" + std::to_string(int(p.x)) + "," + std::to_string(int(p.y)) + " ";
        }
        return all;
    }
};

int byNameDown(const Object& a, const Object& b) { return compareNames(b.name(), a.name()); }
[[maybe_unused]] int byNameDown(std::string_view a, std::string_view b) { return compareNames(b, a); }

}  // namespace

TEST_F(ContainerTest, GridsPlaceWhatIsShownInTheOrderAskedFor) {
    for (const char* name : {"10", "9", "b", "a"}) child(name).position({0, 0, 7});
    auto& grid = holder.add<UIGrid>();
    grid.cellWidth = 10, grid.cellHeight = 20, grid.maxPerLine = 2;
    runFrame(0.02);
    EXPECT_EQ(places(), "10:0,0 9:10,0 b:0,-20 a:10,-20 ");
    EXPECT_EQ(holder.child(3).position().z, 7);
    grid.sorting = UIContainer::Sorting::ByName;
    grid.flow = UIGrid::Flow::Columns;
    grid.layOut();
    // By name 9 comes before 10, so the two columns hold 9, 10 and a, b. The text still lists them
    // in child order.
    EXPECT_EQ(places(), "10:0,-20 9:0,0 b:10,-20 a:10,0 ");
    grid.sortBy(byNameDown);
    grid.maxPerLine = 0, grid.pivot = {0.5f, 0.5f};
    holder.child("b")->destroy();
    holder.child("9")->active(false);
    // What is left to place is a, then 10, in one column. The middle pivot moves both up by 10, to
    // 10 and -10. Hidden 9 and b, which is destroyed but still listed, keep their old places.
    grid.layOut();
    EXPECT_EQ(places(), "10:0,-10 9:0,0 b:10,-20 a:0,10 ");
}

TEST_F(ContainerTest, TablesFitTheirRowsAndColumnsToWhatStandsInThem) {
    child("a", 40, 10), child("b", 10, 30), child("c", 20, 20), child("d", 60, 10);
    auto& table = holder.add<UITable>();
    table.columns = 2;
    table.layOut();
    // Columns are 40 and 60 wide, rows 30 and 20 high, so d stands at 40 + 30 and -(30 + 5).
    EXPECT_EQ(places(), "a:20,-5 b:45,-15 c:10,-40 d:70,-35 ");
    table.padding = {1, 2}, table.cellPivot = {0.5f, 0.5f}, table.pivot = {0, 0};
    table.layOut();
    // Padding makes the columns 42 and 62 wide and the rows 34 and 24 high, 58 together. Counted
    // from the lower left corner, the middle of a is at 58 - 17 = 41.
    EXPECT_EQ(places(), "a:21,41 b:73,41 c:21,12 d:73,12 ");
}

TEST_F(ContainerTest, RequestsWaitUntilShownAndInnerContainersComeFirst) {
    Object& row = Object::make("row", holder);
    Object& inner = Object::make("inner", row);
    for (int i = 0; i < 3; i++) Object::make("x", inner).add<UIWidget>().size(10, 10);
    auto& outerTable = holder.add<UITable>();
    inner.add<UITable>();
    child("after");
    runFrame(0.02);
    // Three boxes of 10 stand above it: -(30 + 5). Measured before inner was laid out, they would
    // still lie on top of each other.
    EXPECT_EQ(places(), "row:0,0 after:5,-35 ");

    holder.active(false);
    outerTable.columns = 2;
    outerTable.requestLayout();
    runFrame(0.02);
    EXPECT_EQ(places(), "row:0,0 after:5,-35 ");
    holder.active(true);
    runFrame(0.02);
    EXPECT_EQ(places(), "row:0,0 after:15,-5 ");

    // Laid out at once while hidden, too early for what is inside.
    holder.active(false);
    outerTable.columns = 1;
    Object::make("x", inner).add<UIWidget>().size(10, 10);
    inner.get<UITable>()->requestLayout();
    outerTable.layOut();
    holder.active(true);
    // Inner lays out its four boxes now, and the outer table has to follow once more: -(40 + 5).
    runFrame(0.02);
    EXPECT_EQ(places(), "row:0,0 after:5,-45 ");
}

TEST_F(ContainerTest, PlacesReadBeforeTheFramesLayoutAreTheNewOnes) {
    Object &a = child("a"), &b = child("b");
    auto& grid = holder.add<UIGrid>();
    grid.cellWidth = 10;
    EXPECT_EQ(b.position().x, 10) << "just shown";
    const std::function<float()> readings[] = {
        [&] { return b.position().x; },
        [&] { return b.worldPosition().x; },
        [&] { return b.get<UIWidget>()->worldCorners()[0].x + 5; },
    };
    for (const auto& read : readings) {
        grid.cellWidth = grid.cellWidth + 10;
        grid.requestLayout();
        EXPECT_EQ(read(), grid.cellWidth);
    }
    // An order that reads places sees them as they stand.
    grid.sortBy([](const Object& l, const Object& r) { return int(r.position().x - l.position().x); });
    // b is at 40 and a at 0, so the larger x goes first and the two swap.
    grid.requestLayout();
    EXPECT_EQ(a.position().x, 40);

    grid.sorting = UIContainer::Sorting::ByChild;
    grid.requestLayout();
    EXPECT_EQ(b.position().x, 40);
    child("late");
    runFrame(0.02);
    EXPECT_EQ(places(), "a:0,0 b:40,0 late:80,0 ") << "the frame still lays out what came after the reading";
    // No request is pending, so a place set by hand outlives the frame.
    b.position({7, 0});
    runFrame(0.02);
    EXPECT_EQ(b.position().x, 7) << "once is enough";
}

/*
 * Tests how two kinds of list answer to scrolling and dragging. The fixture fills a grid with 15
 * items, and the grid's callback names each item after the entry it stands for. shown() can thus
 * read the entries in view from the names of the active children.
 */
#include <gtest/gtest.h>

#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "tests/ui/lists/list_screen.h"
#include "ui/lists/ui_focus_on_child.h"
#include "ui/lists/ui_wrap_content_multi_row.h"

struct WrapContentTest : testing::Test, ListScreen<UIWrapContentMultiRow> {
    WrapContentTest() {
        // The window stays inactive until size, callback and children are set, so that activating
        // it finds the grid complete.
        window->active(false);
        grid->object().position({});
        grid->itemSize = 200;
        grid->onItem = [](Ref<Object> item, int, int entry) { item->name(std::to_string(entry)); };
        for (int i = 0; i < 15; i++) Object::make("", grid->object()).add<UIWidget>().size(180, 180);
        window->active(true);
        player::frames(1);
    }
    // The entries in view, sorted.
    std::vector<int> shown() const {
        std::vector<int> all;
        for (const Object* item : grid->object().children())
            if (item->active()) all.push_back(std::stoi(item->name()));
        std::ranges::sort(all);
        return all;
    }
};

TEST_F(WrapContentTest, WholeLinesGoRoundAndShowNewEntries) {
    const Object& fifth = grid->object().child(4);
    EXPECT_EQ(fifth.position(), Vec3(200, -200));
    EXPECT_EQ(fifth.name(), "4");
    // 20 steps of 100 pass ten lines of 200, about 30 entries.
    for (int i = 0; i < 20; i++) view->moveRelative({0, 100});
    const std::vector<int> all = shown();
    EXPECT_EQ(all.front() % 3, 0) << "a whole line";
    EXPECT_LE(all.front(), 27);
    EXPECT_GE(all.back(), 35) << "2,000 further down";
    EXPECT_EQ(all.back() - all.front() + 1, int(all.size())) << "none is missing or twice";
}

TEST_F(WrapContentTest, NothingLiesBeyondTheLimits) {
    grid->minIndex = -6;
    grid->maxIndex = 0;
    for (int i = 0; i < 20; i++) view->moveRelative({0, 100});
    EXPECT_LE(shown().empty() ? 0 : shown().back(), 20);
    EXPECT_FALSE(view->endless) << "so that it springs back";
}

TEST(UIFocusOnChild, ALongDragGoesOnToTheNextChild) {
    ListScreen<UIFocusOnChild> screen;
    screen.view->movement = UIScrollView::Movement::Horizontal;
    for (int i = 0; i < 4; i++) {
        Object& child = Object::make(std::to_string(i), screen.grid->object());
        child.position({600.f * float(i), 0});
        child.add<UIWidget>().size(580, 300);
    }
    screen.grid->object().position({});
    screen.grid->nextPageThreshold = 50;
    screen.grid->recenter();
    player::frames(60);
    EXPECT_EQ(screen.grid->centeredObject()->name(), "0");
    screen.view->panel().object().getOrAdd<UIDragScroll>();
    screen.view->panel().object().getOrAdd<TouchArea>();
    // The hand moves by 40, a small part of the 600 between children, yet the list goes on instead
    // of returning to child 0.
    player::drag({600, 270}, {560, 270});
    player::frames(60);
    EXPECT_EQ(screen.grid->centeredObject()->name(), "1");
    EXPECT_NEAR(screen.view->object().position().x, -600, 1);
}

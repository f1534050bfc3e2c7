/*
 * Drives a scrolling list by code, finger, wheel and bar, and checks where its content comes to
 * rest. The scene is built afresh for each test: a bar on the right, and a clipped view with a
 * grid of rows that take touches and hand their drags to the view. Input takes effect as frames
 * are run, and the tests then read the view's position, its amounts or pixels. On a screen of 960
 * x 540 one pixel is 2 units, on 192 x 108 it is 10.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/draw/screen.h"
#include "engine/draw/texture.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_listener.h"
#include "engine/toolkit/ui_center_on_child.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_spring.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/toolkit/wheel.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

namespace {

// A window of 400 x 400 in the middle of the screen, over rows of 400 x 100 that are red, green and blue in turn.
struct ScrollViewTest : testing::Test {
    // Leaves the list laid out and at its start. A test that depends on the size of the screen has
    // to set it before this call.
    void open(int rows) {
        resetAll();
        Object& root = Object::make("root");
        root.add<UIRoot>();
        Object& track = Object::make("bar", root);
        track.position({300, 0});
        track.add<UIWidget>().size(20, 400);
        track.add<TouchArea>();
        bar = track.add<UIScrollBar>();
        bar->foreground = Object::make("thumb", track).add<UIWidget>();

        Object& frame = Object::make("frame", root);
        // The frame stays off until its rows are in, so that the view and the grid start with the
        // finished content.
        frame.active(false);
        frame.add<UIPanel>().clips(true);
        frame.get<UIPanel>()->clipSize({400, 400});
        view = frame.add<UIScrollView>();
        view->verticalBar = bar;
        grid = Object::make("grid", frame).add<UIGrid>();
        grid->cellHeight = 100, grid->maxPerLine = 1;
        for (int i = 0; i < rows; i++) addRow(i);
        frame.active(true);
        player::frames(1);
        view->resetPosition();
    }
    // The name is the index, which is how child("7") finds a row. Rows added after open get their
    // place with the grid's next layout, so callers request one.
    void addRow(int i) {
        static const Color colors[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
        Object& row = Object::make(std::to_string(i), grid->object());
        Pixels white(1, 1);
        white.rgba = {255, 255, 255, 255};
        auto& t = row.add<UITexture>();
        t.mainTexture(New<Texture>(white));
        t.color(colors[i % 3]);
        t.size(400, 100);
        row.add<TouchArea>();
        row.add<UIDragScroll>();
    }
    // Grows as the list is scrolled towards its end, because the view moves its own object up.
    float y() const { return view->object().position().y; }

    Ref<UIScrollView> view;
    Ref<UIScrollBar> bar;
    Ref<UIGrid> grid;
};

}  // namespace

TEST_F(ScrollViewTest, ShowsOnlyItsWindowAndScrollsByAmounts) {
    NEEDS_SCREEN(192, 108);
    open(10);
    player::frames(1);
    const Pixels top = takePicture("scroll_view_top");
    // The window covers pixels 34 to 74, counted from the bottom, and holds four rows, of which
    // the first and the fourth are red. Pixels 75 and 33 lie just outside.
    EXPECT_EQ(colorAt(top, 96, 69), Color(1, 0, 0));
    EXPECT_EQ(colorAt(top, 96, 39), Color(1, 0, 0));
    EXPECT_EQ(colorAt(top, 96, 75), kBlack);
    EXPECT_EQ(colorAt(top, 96, 33), kBlack);

    // An amount is a place and not a step, so the second call must change nothing. 600 of the 1000
    // units are out of the window; half of that is 300, which brings the fourth row to the top.
    for (int i = 0; i < 2; i++) view->dragAmount({0, 0.5f});
    EXPECT_EQ(view->dragAmount(), Vec2(0, 0.5f));
    player::frames(1);
    const Pixels middle = takePicture("scroll_view_middle");
    EXPECT_EQ(colorAt(middle, 96, 69), Color(1, 0, 0)) << "the fourth row";
    EXPECT_EQ(colorAt(middle, 96, 59), Color(0, 1, 0));
}

TEST_F(ScrollViewTest, WhatIsReadFollowsChangesInTheSameStep) {
    openTestScreen(192, 108);
    open(3);
    EXPECT_EQ(view->bounds().height, 300);
    EXPECT_FALSE(view->shouldMove());
    view->dragAmount({0, 1});
    EXPECT_EQ(view->dragAmount().y, 0) << "content that fits stays at its start";
    const float start = y();

    for (int i = 3; i < 8; i++) addRow(i);
    // No frame is run from here on, so the bounds have to take in each change when they are read.
    // Eight rows are 800 units, 400 more than the window.
    grid->requestLayout();
    EXPECT_EQ(view->bounds().height, 800);
    view->dragAmount({0, 1});
    EXPECT_EQ(y(), start + 400);
    EXPECT_EQ(view->bounds().height, 800);
    grid->cellHeight = 50;
    grid->requestLayout();
    // Cells of 50 hold rows that are still 100 high, so the content is 7 * 50 + 100 = 450. A move
    // of one unit is enough to bring the thumb up to date.
    view->moveRelative({0, -1});
    EXPECT_EQ(bar->foreground->height(), 400 * 400 / 450);
    grid->cellHeight = 100;
    grid->requestLayout();
    view->dragAmount({0, 1});
    // One row goes while the view is on and one while it is off, and both must count. Six rows
    // leave 200 to scroll, so the view comes back from 400 to 200.
    grid->object().child(7).active(false);
    view->object().active(false);
    grid->object().child(6).active(false);
    EXPECT_EQ(view->bounds().height, 600);
    view->restrictToBounds(true);
    EXPECT_EQ(y(), start + 200);
}

TEST_F(ScrollViewTest, FollowsTheFingerCoastsOnAndComesBack) {
    openTestScreen(960, 540);
    open(40);
    const float start = y();
    player::drag({480, 200}, {480, 260}, 3);
    const float left = y();
    EXPECT_GT(left, start + 60);
    player::frames(5);
    EXPECT_GT(y(), left) << "coasts on";
    player::frames(300);
    const float rest = y();
    player::frames(10);
    EXPECT_EQ(y(), rest);

    int finished = 0;
    // Set only now, so that the drag above is not counted.
    view->onDragFinished = [&] { finished++; };
    view->resetPosition();
    player::drag({480, 260}, {480, 200}, 3);
    EXPECT_LT(y(), start) << "pulled beyond the start";
    player::frames(120);
    EXPECT_NEAR(y(), start, 0.01);
    EXPECT_EQ(finished, 1);
    Hand::press({480, 360}), player::frames(1);
    // The finger goes 340 pixels, which is 680 units, yet the view gives way by less than 200.
    for (int i = 1; i <= 17; i++) Hand::moveTo({480, 360 - 20.f * float(i)}), player::frames(1);
    EXPECT_GT(y(), start - 200) << "however far it is pulled, half of the window stays full";
    Hand::release(), player::frames(120);

    player::drag({480, 260}, {480, 200}, 3);
    // The view is closed before it had time to come back, and must be at its start a frame after
    // it is shown again.
    view->object().active(false), player::frames(1);
    view->object().active(true), player::frames(1);
    EXPECT_NEAR(y(), start, 0.01) << "closed while it was beyond the start";

    finished = 0;
    view->movement = UIScrollView::Movement::Horizontal;
    player::drag({480, 200}, {480, 260}, 3);
    EXPECT_NEAR(y(), start, 0.01);
    EXPECT_EQ(finished, 0) << "nothing to scroll sideways";
}

TEST_F(ScrollViewTest, AFlingIsAsFastAsTheFingerWasAndATapEndsIt) {
    openTestScreen(960, 540);
    open(400);
    int clicks = 0;
    for (Object* row : grid->object().children()) row->add<TouchListener>().onClick = [&] { clicks++; };
    player::frames(1);
    // Gives the speed one frame after the release. The finger moves 10 pixels, or 20 units, a
    // frame; without resting frames the last step comes in the same frame as the release.
    const auto fling = [&](int restingFrames) {
        view->resetPosition();
        Hand::press({480, 200}), player::frames(1);
        for (int i = 1; i <= 6; i++) Hand::moveTo({480, 200 + 10.f * float(i)}), player::frames(1);
        player::frames(restingFrames);
        if (restingFrames == 0) Hand::moveTo({480, 270});
        Hand::release(), player::frames(1);
        return view->momentum().y;
    };
    const float speed = 20 * 60;  // units a second
    EXPECT_NEAR(fling(0), speed, 100);
    EXPECT_GT(fling(1), 0.7f * speed) << "phones often send the last movement a frame before the release";
    EXPECT_EQ(fling(8), 0);

    fling(0), player::frames(10);
    // The row is looked up anew for each tap, because another one may be at that point by then.
    player::click(*TouchArea::topmost({480, 270}).object);
    const float stopped = y();
    player::frames(30);
    EXPECT_EQ(y(), stopped);
    EXPECT_EQ(clicks, 0) << "the tap was for the list, not for the row that came by";
    player::click(*TouchArea::topmost({480, 270}).object), player::frames(30);
    EXPECT_EQ(y(), stopped) << "a tap moves nothing";
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, OfTwoFingersTheLastOneScrolls) {
    openTestScreen(960, 540);
    open(40);
    using What = InputEvent::What;
    // Each event gets a frame of its own, so that movements are taken one by one.
    const auto send = [](What what, int finger, float y) {
        Input::send({.what = what, .finger = finger, .position = {480, y}}), player::frames(1);
    };
    const float start = y();
    send(What::Down, 1, 200), send(What::Move, 1, 230);
    EXPECT_EQ(y(), start + 60);
    // Finger 2 takes over: its 50 pixels add 100 units, and what finger 1 does afterwards adds
    // nothing.
    send(What::Down, 2, 200), send(What::Move, 2, 250), send(What::Move, 1, 300);
    EXPECT_EQ(y(), start + 160);
    send(What::Up, 1, 300);
    // The finger swings between 250 and 251 and ends on 251, one pixel or 2 units further on.
    for (int i = 0; i < 10; i++) send(What::Move, 2, 250 + float(i % 2));
    EXPECT_EQ(y(), start + 162) << "still held";
    // The frames at rest use up the speed, so the release sets off no fling.
    player::frames(10), send(What::Up, 2, 251), player::frames(10);
    EXPECT_EQ(y(), start + 162);
}

TEST_F(ScrollViewTest, BarsFollowTheViewAndMoveIt) {
    openTestScreen(960, 540);
    open(3);
    player::frames(2);
    EXPECT_FALSE(bar->object().active()) << "nothing to scroll";

    for (int i = 3; i < 16; i++) addRow(i);
    grid->requestLayout();
    player::frames(2);
    EXPECT_TRUE(bar->object().active());
    // 1600 units of content in a window of 400 give a thumb of a quarter of the track, which is
    // 400 long.
    EXPECT_EQ(bar->foreground->height(), 100);
    view->dragAmount({0, 0.5f});
    EXPECT_NEAR(bar->value(), 0.5f, 1e-4);
    EXPECT_EQ(bar->foreground->object().position().y, 0);

    bar->value(1);
    EXPECT_NEAR(view->dragAmount().y, 1, 1e-4);
    // The thumb is at the lower end, so this press meets the bare track and brings the thumb to
    // the finger. Its middle can go 75 pixels up or down from 270, so the move to 200 above is
    // held at the top.
    Hand::press({630, 270 + 75}), player::frames(1);
    Hand::moveTo({630, 270 + 200}), player::frames(1);
    Hand::release(), player::frames(60);
    EXPECT_EQ(view->dragAmount().y, 0);
    // The finger takes the thumb 20 pixels above its middle and that distance is kept: with the
    // finger at 270 + 20 the middle is at 270, which is half way.
    Hand::press({630, 270 + 95}), player::frames(2);
    EXPECT_NEAR(view->dragAmount().y, 0, 1e-4) << "a thumb does not jump to the finger that takes it";
    Hand::moveTo({630, 270 + 20}), player::frames(1), Hand::release(), player::frames(1);
    EXPECT_NEAR(view->dragAmount().y, 0.5f, 1e-4);
}

TEST_F(ScrollViewTest, CentresTheChildWhereADragWouldEnd) {
    openTestScreen(960, 540);
    open(40);
    auto& center = grid->object().add<UICenterOnChild>();
    std::string seen;
    center.onCenter = [&](Ref<Object> o) { seen += o ? o->name() + " " : "none "; };
    center.onFinished = [&] { seen += "there "; };
    // Taken before any scrolling and used after it, since the window stays in place while the view
    // moves.
    const Vec2 window = view->panel().clipArea().center() + view->object().position().xy();

    center.centerOn(grid->object().child("7"));
    player::frames(200);
    EXPECT_EQ(seen, "7 there ");
    const auto placeOf = [&](const char* name) { return grid->object().child(name)->worldPosition().y; };
    EXPECT_NEAR(placeOf("7"), window.y, 0.01);

    // The drag itself covers 60 units, less than a row, which would make 8 the nearest. A higher
    // number shows that the coasting is counted in.
    player::drag({480, 200}, {480, 230}, 3);
    const std::string chosen = center.centeredObject()->name();
    EXPECT_GT(std::stoi(chosen), 8) << "where it would have coasted to";
    player::frames(200);
    EXPECT_NEAR(placeOf(chosen.c_str()), window.y, 0.01);
    // Giving up the child reports none at once, with no arrival after it.
    center.centerOn(nullptr);
    EXPECT_EQ(seen, "7 there " + chosen + " there none ");
}

TEST_F(ScrollViewTest, RevealsWhatHangsOutOfItsWindowAndMovesNoFurther) {
    open(10);
    const float top = y();
    // Rows 0 to 3 are in the window. Row 5 ends at 600, so the list moves by 200; row 1 begins at
    // 100, so it then goes back to 100.
    view->reveal(grid->object().child(2));
    EXPECT_EQ(y(), top) << "it is within the window already";
    view->reveal(grid->object().child(5));
    EXPECT_FLOAT_EQ(y(), top + 200);
    view->reveal(grid->object().child(1));
    EXPECT_FLOAT_EQ(y(), top + 100);
}

TEST_F(ScrollViewTest, FadesOutWhereThereIsMoreToSee) {
    NEEDS_SCREEN(192, 108);
    // With ten rows, the first four and the last four both begin and end with red, so the red
    // channel can be read at either edge in both positions.
    open(10);
    const auto red = [](int y) { return colorAt(takePicture("scroll_view_fading"), 96, y).r; };
    player::frames(1);
    EXPECT_EQ(red(73), 1);
    EXPECT_LT(red(35), 0.6f);
    view->dragAmount({0, 1});
    player::frames(1);
    EXPECT_LT(red(73), 0.6f);
    EXPECT_EQ(red(35), 1);
}

TEST_F(ScrollViewTest, AWheelTurnsTheListAsFarAsItGoes) {
    open(8);
    const Vec2 middle{float(Screen::width()) / 2, float(Screen::height()) / 2};
    const auto turned = [&](Vec2 notches) {
        turnWheel(middle, notches);
        player::frames(60);
        return std::round(y());
    };
    const float start = y();
    // One notch is 100 units, and eight rows leave 400 to scroll. From 300 five more notches stop
    // at 400, and nine back stop at the start.
    EXPECT_EQ(turned({0, -1}), start + 100);
    turnWheel(middle, {0, -1});
    EXPECT_EQ(turned({0, -1}), start + 300) << "notches add up";
    EXPECT_EQ(turned({0, -5}), start + 400);
    EXPECT_EQ(turned({0, 9}), start);
    // This notch is turned outside the window, so neither it nor the sideways turn below may move
    // the list.
    turnWheel({-1, -1}, {0, -1});
    EXPECT_EQ(turned({3, 0}), start) << "it does not go sideways";
    view->movement = UIScrollView::Movement::Horizontal;
    // Without a limit per line the rows stand side by side, and a wheel turned up or down has to
    // move the view sideways.
    grid->maxPerLine = 0, grid->requestLayout();
    player::frames(2), view->resetPosition(), player::frames(1);
    turnWheel(Hand::placeOf(grid->object().child(0)), {0, -1});
    player::frames(60);
    EXPECT_LT(view->object().position().x, -50) << "a row follows the usual wheel";
}

/*
 * Presses a card with pretend fingers and checks which operations the long press and swipe
 * detectors call on it. A listener on the same object writes down a word for each call, so one
 * string shows what came and in which order. Time is counted in frames: a press of 18 is still a
 * tap, one of 25 is long. The later tests add a scrolling list, a card that is hidden, a second
 * finger and a page that opens under two held tiles.
 */
#include "ui/controls/long_press_detector.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/draw/screen.h"
#include "engine/input/hand.h"
#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_panel.h"
#include "tests/support/player.h"
#include "tests/support/running_tutorial.h"

namespace {

// The detectors find these operations by name. Those for a tap and a release have names of the
// test's choosing, which it must set on the detector before they are called.
class Listener : public Component {
    COMPONENT(Listener, Component)
    OPERATION(OnLongPress)
    OPERATION(LetGo)
    OPERATION(Tapped)
    OPERATION(OnSlideLeft)
    OPERATION(OnSlideRight)
public:
    void OnLongPress() { heard += "long "; }
    void LetGo() { heard += "released "; }
    void Tapped() { heard += "tap "; }
    void OnSlideLeft() { heard += "left "; }
    void OnSlideRight() { heard += "right "; }
    std::string heard;
};
DEFINE_COMPONENT(Listener)

class Opener : public Component {
    COMPONENT(Opener, Component)
    OPERATION(OnLongPress)
public:
    void OnLongPress() { open(); }
    // Must be set before the press, since calling an empty std::function throws.
    std::function<void()> open;
};
DEFINE_COMPONENT(Opener)

struct LongPressTest : testing::Test {
    // The camera's 500 up and down on a screen of 1000 make one unit one pixel. The card of 400
    // around the middle thus reaches from 300 to 700 both ways.
    LongPressTest() {
        Screen::open(Screen::Kind::Blind, 1000, 1000);
        Object::make("camera").add<Camera>().orthographicSize = 500;
        card.add<TouchArea>().size = {400, 400};
        player::frames(1);
    }
    // Puts a finger down, moves it, waits, moves it again and lifts it.
    std::string press(Vec2 before, int frames, Vec2 after = {}) {
        // Forgets earlier presses, so that the answer tells of this one alone.
        listener.heard = "";
        Vec2 at(500, 500);
        Hand::press(at), player::frames(1);
        Hand::moveTo(at += before), player::frames(frames);
        Hand::moveTo(at += after), player::frames(1);
        Hand::release(), player::frames(1);
        return listener.heard;
    }
    // Members are made in the order they are declared, so this reset comes before the card, the
    // listener and all that the constructor adds.
    Object& card = (resetAll(), Object::make("card"));
    Listener& listener = card.add<Listener>();
};

}  // namespace

TEST_F(LongPressTest, TellsShortPressesFromLongOnes) {
    LongPressDetector& detector = card.add<LongPressDetector>();
    detector.longReleaseFunctionName = "LetGo";
    detector.SetClickFuncName("Tapped");
    EXPECT_EQ(press({}, 18), "tap ");
    EXPECT_EQ(press({}, 25), "long released ");
    // A move of 60 by 50 goes about 78 units and ends the press without even a tap. The next one,
    // 60 by 30, goes about 67 and still counts as holding. Once the long press has come, even a
    // move of 300, off the card, takes nothing back.
    EXPECT_EQ(press({60, 50}, 25), "") << "moved before its time";
    EXPECT_EQ(press({60, 30}, 25), "long released ");
    EXPECT_EQ(press({}, 25, {300, 0}), "long released ");
    {
        // Lives until the closing brace. While a tutorial runs, the same 25 frames count as a tap.
        const RunningTutorial tutorial;
        EXPECT_EQ(press({}, 25), "tap ");
    }
    LongPressDetector::GlobalEnabled = false;
    EXPECT_EQ(press({}, 25), "tap ");
    // The switch belongs to the class and would stay off for the tests that follow.
    LongPressDetector::GlobalEnabled = true;
    detector.noDelay = true;
    EXPECT_EQ(press({}, 1), "long released ");
}

TEST_F(LongPressTest, AFingerThatScrollsTheListHoldsNothing) {
    Object& list = Object::make("list");
    // The window is 300 high and the card 600, so there is something to scroll.
    list.add<UIPanel>().clipSize({1000, 300});
    list.get<UIPanel>()->clips(true);
    list.add<UIScrollView>();
    card.parent(list);
    card.add<UIWidget>().size(400, 600);
    card.add<UIDragScroll>();
    card.add<LongPressDetector>();
    player::frames(1);
    EXPECT_EQ(press({0, 40}, 25), "");
    player::frames(60);
    // A move of 10 leaves the hold alone, while 40 gave it to the list. No release operation was
    // named here, so only the long press is heard.
    EXPECT_EQ(press({0, 10}, 25), "long ");
}

TEST_F(LongPressTest, WhatWasHiddenIsNotHeld) {
    card.add<LongPressDetector>();
    Hand::press({500, 500}), player::frames(2);
    // The 30 frames would be enough for a long press if the card were still there.
    card.active(false), player::frames(30);
    EXPECT_EQ(listener.heard, "");
}

TEST_F(LongPressTest, BelongsToTheFingerThatHoldsIt) {
    LongPressDetector& detector = card.add<LongPressDetector>();
    detector.longReleaseFunctionName = "LetGo";
    detector.SetClickFuncName("Tapped");
    player::press(1, card), player::frames(25);
    // The first finger has had its long press and still holds. The second one makes a tap of its
    // own and doesn't release the first.
    player::press(2, card), player::lift(2);
    EXPECT_EQ(listener.heard, "long tap ");
    // The second finger is down again when the first is lifted. The release belongs to the first,
    // and the second adds nothing.
    player::press(2, card), player::lift(1);
    EXPECT_EQ(listener.heard, "long tap released ");
}

// Two tiles open one page.
TEST_F(LongPressTest, WhatIsHeldAtTheSameTimeIsCoveredByWhatTheFirstOneOpens) {
    Object& page = Object::make("page");
    page.active(false);
    // Drawn above the tiles and larger than the screen, the page covers both of them once it is
    // active.
    page.add<UIPanel>().sortingOrder(1);
    page.add<TouchArea>().size = {2000, 2000};
    Object& tiles = Object::make("tiles");
    tiles.add<UIPanel>();
    int opened = 0;
    for (const float x : {-300.f, 300.f}) {
        Object& tile = Object::make("tile", tiles);
        tile.position({x, 0});
        tile.add<TouchArea>().size = {200, 200};
        tile.add<Opener>().open = [&] { opened++, page.active(true); };
        tile.add<LongPressDetector>();
    }
    player::frames(1);
    int finger = 0;
    // Both fingers go down with no frame between them, so both holds come due together. Whichever
    // tile is served first opens the page, and the other must then lose its press.
    for (const Object* tile : tiles.children())
        Input::send({.what = InputEvent::What::Down, .finger = ++finger, .position = Hand::placeOf(*tile)});
    player::frames(60);
    EXPECT_EQ(opened, 1);
}

TEST_F(LongPressTest, SwipesNeedTheirWay) {
    card.add<SwipeDetector>();
    EXPECT_EQ(press({50, 0}, 1), "right ");
    // Only the way to the side counts: 30 and 20 to the left make the 50 that are needed, though
    // the finger also rises by 90. In the next case 49 are too few.
    EXPECT_EQ(press({-30, 90}, 1, {-20, 0}), "left ");
    EXPECT_EQ(press({49, 0}, 1), "");
}

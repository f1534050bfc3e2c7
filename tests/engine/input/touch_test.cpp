#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/camera/camera.h"
#include "engine/frame/frame.h"
#include "engine/input/recent_clicks.h"
#include "engine/input/touch_area.h"
#include "engine/input/touch_events.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_widget.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

namespace {

std::string seen;

// Writes down what happens to it.
class Feeler : public Component, public TouchEvents {
    COMPONENT(Feeler, Component)
public:
    std::function<void()> whenPressed, whenClicked;
    void note(std::string what) { seen += object().name() + ":" + what + " "; }
    void onPressed(bool isDown) override {
        note(isDown ? "down" : "up");
        if (isDown && whenPressed) whenPressed();
    }
    std::string_view controlId() const override { return "feeler"; }
    void onClicked() override {
        note("click");
        if (whenClicked) whenClicked();
    }
    void onDoubleClicked() override { note("double"); }
    void onDragged(Vec2 by) override { note("drag" + std::to_string(int(std::lround(by.x)))); }
    void onDraggedOver(Object& o) override { note("over-" + o.name()); }
    void onDraggedOut(Object& o) override { note("out-" + o.name()); }
    void onDropped(Object& o) override { note("drop-" + o.name()); }
    void onSelected(bool on) override { note(on ? "selected" : "left"); }
    void onTyped(std::string_view text) override { note(std::string(text)); }
};
DEFINE_COMPONENT(Feeler)

struct TouchTest : testing::Test {
    void SetUp() override {
        openTestScreen(960, 540);  // half the units
        resetAll();
        seen.clear();
        root = Object::make("root");
        root->add<UIRoot>();
        root->add<UIPanel>();
        player::frames(1);
    }
    Object& box(const char* name, Vec2 at, int size, Ref<Object> parent = nullptr) {
        Object& o = Object::make(name, parent ? parent : root);
        o.position(at);
        o.add<UIWidget>().size(size, size);
        o.add<TouchArea>();
        o.add<Feeler>();
        return o;
    }
    std::string take() { return std::exchange(seen, ""); }
    Ref<Object> root;
};

}  // namespace

TEST_F(TouchTest, TheTopmostAreaGetsTheTouch) {
    Object& a = box("a", {0, 0}, 300);
    Object& b = box("b", {100, 0}, 300);
    const auto touch = [&](Vec2 at) {
        player::frames(30);  // no second tap
        Hand::press(Vec2(480, 270) + at / 2), player::frames(1);
        const Ref<Object> pressed = Input::touches().front().pressed;
        Hand::release(), player::frames(1);
        return pressed ? pressed->name() : "";
    };
    EXPECT_EQ(touch({100, 0}), "b") << "later in the tree";
    EXPECT_EQ(touch({-100, 0}), "a");
    EXPECT_EQ(touch({-200, 0}), "");
    a.get<UIWidget>()->depth(1);
    EXPECT_EQ(touch({100, 0}), "a") << "higher depth";

    Object& window = Object::make("window", root);
    UIPanel& panel = window.add<UIPanel>();
    panel.clips(true), panel.clipSize({100, 100});
    box("c", {0, 0}, 300, window);
    EXPECT_EQ(touch({0, 0}), "c") << "higher panel";
    EXPECT_EQ(touch({100, 0}), "a") << "cut off";
    panel.alpha(0);
    EXPECT_EQ(touch({0, 0}), "a") << "faded out";
    panel.alpha(1), panel.depth(-1);
    EXPECT_EQ(touch({0, 0}), "c") << "inside of another panel";
    window.parent(nullptr);
    EXPECT_EQ(touch({0, 0}), "a");
    panel.sortingOrder(1);
    EXPECT_EQ(touch({0, 0}), "c");
    window.layerOfTree(3);
    root->get<UIRoot>()->camera().layers = 1;
    EXPECT_EQ(touch({0, 0}), "a") << "on a layer that is not shown";
    a.active(false);
    b.get<TouchArea>()->size = {10, 10};
    EXPECT_EQ(touch({0, 0}), "");
}

TEST_F(TouchTest, AShortWayIsAClickAndALongOneADrag) {
    box("a", {0, 0}, 200);
    box("b", {300, 0}, 200);
    player::drag({480, 270}, {489, 270}, 1);
    EXPECT_EQ(take(), "a:selected a:down a:up a:click ");
    player::click("a");
    EXPECT_EQ(take(), "a:down a:up a:click a:double ");
    player::click("a");
    EXPECT_EQ(take(), "a:down a:up a:click ");
    player::frames(30), player::click("a");
    EXPECT_EQ(take(), "a:down a:up a:click ") << "too late for a double click";
    player::drag({480, 270}, {630, 270}, 3);
    EXPECT_EQ(take(), "a:down a:drag100 a:out-a a:drag100 b:over-a a:drag100 a:up b:drop-a ");
    player::type("x"), player::click("b"), player::type("y");
    EXPECT_EQ(take(), "a:x a:left b:selected b:down b:up b:click b:y ");
}

TEST_F(TouchTest, WhoeverIsPressedDecidesAboutTheClick) {
    Object& a = box("a", {0, 0}, 200);
    a.get<Feeler>()->whenPressed = [] { Touch::current()->mayClick = false; };
    player::click("a");
    EXPECT_EQ(take(), "a:selected a:down a:up ");
    a.get<Feeler>()->whenPressed = [] { Touch::current()->isDrag = true; };
    player::drag({480, 270}, {481, 270}, 1);
    EXPECT_EQ(take(), "a:down a:drag2 a:up a:drop-a ");
    EXPECT_FALSE(Touch::current());
    a.get<Feeler>()->whenPressed = [&] { a.destroyNow(); };
    player::click("a");
    EXPECT_EQ(take(), "a:down ");
}

TEST_F(TouchTest, WhatComesOverAPressTakesItsClick) {
    Object& a = box("a", {0, 0}, 200);
    Hand::press({480, 270}), player::frames(1);
    box("beside", {0, 0}, 100);  // a list that moved on under the finger
    Hand::release(), player::frames(1);
    EXPECT_EQ(take(), "a:selected a:down a:up a:click ");

    Object& dialog = Object::make("dialog", root);
    dialog.active(false);
    dialog.add<UIPanel>();
    box("blocker", {0, 0}, 2000, dialog);
    a.get<UIWidget>()->depth(1);
    player::frames(30), Hand::press({480, 270}), player::frames(1);
    dialog.active(true);
    Hand::release(), player::frames(1);
    EXPECT_EQ(take(), "a:down a:up ");
}

TEST_F(TouchTest, WhatWasCoveredOrHiddenForAMomentIsHeldNoLonger) {
    Object& a = box("a", {0, 0}, 200);
    Object& page = Object::make("page", root);
    page.active(false);
    page.add<UIPanel>();
    box("blocker", {0, 0}, 2000, page);
    const auto cover = [&] { page.active(true), player::frames(1), page.active(false); };
    const auto hide = [&] { a.active(false), a.active(true); };
    const auto hold = [&](const std::function<void()>& meanwhile, Vec2 way = {}) {
        player::frames(60), take();
        Hand::press({480, 270}), player::frames(1);
        Hand::moveTo(Vec2{480, 270} + way), player::frames(1);
        meanwhile(), player::frames(1);
        const std::string before = take();
        Hand::release(), player::frames(1);
        return before + "| " + take();
    };
    hold([] {});
    EXPECT_EQ(hold(cover), "a:down a:up | ");
    EXPECT_EQ(hold(hide), "a:down a:up | ");
    EXPECT_EQ(hold(cover, {40, 0}), "a:down a:drag80 a:up | ") << "a swipe, too";
    a.add<EveryTap>();
    EXPECT_EQ(hold(cover), "a:down | a:up a:click ") << "an arrow";
    EXPECT_EQ(hold(hide), "a:down | a:up a:click ");
}

TEST_F(TouchTest, TheSecondOfTwoQuickTapsIsNotForWhatHasComeSince) {
    Object& a = box("a", {0, 0}, 200);
    Object& page = Object::make("page", root);
    page.add<UIPanel>();
    box("b", {0, 0}, 600, page);
    const auto tap = [](Vec2 at, int framesLater) {
        Hand::clickAt(Vec2(480, 270) + at / 2), player::frames(framesLater);
    };
    const auto open = [&] {
        player::frames(30), page.active(false), Input::select(nullptr), take();
        tap({}, 6);
        EXPECT_EQ(take(), "a:selected a:down a:up a:click ");
    };
    a.get<Feeler>()->whenClicked = [&] { page.active(true); };
    open(), tap({10, -25}, 6), tap({}, 18), tap({}, 20);
    EXPECT_EQ(take(), "") << "no finger hits the same spot twice";
    tap({}, 1);
    EXPECT_EQ(take(), "a:left b:selected b:down b:up b:click ") << "seen by now";

    open(), tap({150, 0}, 1);
    EXPECT_EQ(take(), "a:left b:selected b:down b:up b:click ") << "another place";
    open(), player::drag({480, 270}, {580, 270}, 2);
    EXPECT_EQ(take(), "a:left b:selected b:down b:drag100 b:drag100 b:up b:drop-b ");

    open(), page.active(false), tap({}, 1);
    EXPECT_EQ(take(), "") << "like the loading overlay it is gone again";
    a.get<Feeler>()->whenClicked = nullptr;
    player::frames(30), tap({}, 6), tap({}, 6), tap({}, 6);
    EXPECT_EQ(take(), "a:down a:up a:click a:down a:up a:click a:double a:down a:up a:click ") << "it has stayed";
    a.add<EveryTap>();
    player::frames(30), tap({}, 3), page.active(true), player::frames(3), page.active(false), tap({}, 1);
    EXPECT_EQ(take(), "a:down a:up a:click a:down a:up a:click a:double ") << "an arrow, covered for a moment";

    a.get<Feeler>()->whenClicked = [&] { page.active(true); };
    open();
    tap({}, 0), runFrame(0.6), runFrame(0.3);
    EXPECT_EQ(take(), "") << "tapped while the program was busy with the page";
    Hand::clickAt(Vec2(480, 270)), player::frames(1);
    EXPECT_EQ(take(), "a:left b:selected b:down b:up b:click ");
}

TEST_F(TouchTest, KeysAndFingersCanBeAskedForInEveryFrame) {
    using What = InputEvent::What;
    Input::send({.what = What::Down, .finger = 1, .position = {10, 10}});
    Input::send({.what = What::Down, .finger = 2, .position = {20, 10}});
    Input::send({.what = What::KeyDown, .key = Key::Escape});
    player::frames(1);
    EXPECT_EQ(Input::touches().size(), 2u);
    EXPECT_TRUE(Input::pointerWentDown() && Input::isHeld(Key::Escape) && !Input::wentUp(Key::Escape));
    Input::send({.what = What::Move, .finger = 2, .position = {25, 10}});
    Input::send({.what = What::Up, .finger = 1, .position = {10, 10}});
    Input::send({.what = What::KeyUp, .key = Key::Escape});
    player::frames(1);
    EXPECT_EQ(Input::touches().back().movement, Vec2(5, 0));
    EXPECT_TRUE(!Input::anythingWentDown() && !Input::isHeld(Key::Escape) && Input::wentUp(Key::Escape));
    player::frames(1);
    EXPECT_EQ(Input::touches().size(), 1u);
    EXPECT_FALSE(Input::wentUp(Key::Escape));
}

TEST_F(TouchTest, AHandSaysWhyItCannotClick) {
    const auto reason = [](const char* name) -> std::string {
        try {
            Hand::click(name);
            return "";
        } catch (const GameError& e) {
            return e.what();
        }
    };
    Object& a = box("a", {0, 0}, 100);
    EXPECT_EQ(reason("x"), "cannot click \"x\": there is none to be touched");
    EXPECT_EQ(reason("root/a"), "");
    EXPECT_EQ(reason("root/feeler"), "") << "by its id";
    box("blocker", {0, 0}, 500);
    EXPECT_EQ(reason("a"), "cannot click \"a\": \"blocker\" lies over it");
    a.position({5000, 0});
    EXPECT_EQ(reason("a"), "cannot click \"a\": it is out of sight");
}

/*
 * Plays buttons, toggles, a slider, text fields and a row of signs with a simulated finger and
 * keys, and checks what they show and report. Handlers append to the shared text seen; take hands
 * it over and empties it, so an expectation covers what came since the last take, in order. Most
 * controls stand under one root on a 1920 by 1080 screen, whose middle at 960, 540 is position 0,
 * 0. Presses, scale changes and first reports need frames, so the tests run some between an action
 * and its check.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/input/input.h"
#include "engine/input/touch_area.h"
#include "engine/text/characters.h"
#include "engine/toolkit/button.h"
#include "engine/toolkit/toggle.h"
#include "engine/toolkit/ui_input.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_slider.h"
#include "engine/toolkit/ui_tally.h"
#include "engine/tween/tween_place.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

namespace {

std::string seen;
std::string take() { return std::exchange(seen, ""); }

struct ControlsTest : testing::Test {
    void SetUp() override {
        openTestScreen(1920, 1080);
        resetAll();
        seen.clear();
        root = Object::make("root");
        root->add<UIRoot>();
        root->add<UIPanel>();
        player::frames(1);
    }
    template <class T>
    T& make(const char* name, Vec2 at = {}) {
        // Widget and touch area come before T, so both are there when it is added. In the middle
        // of the screen the 200 by 100 area covers 860 to 1060 across and 490 to 590 in height.
        Object& o = Object::make(name, root);
        o.position(at);
        o.add<UIWidget>().size(200, 100);
        o.add<TouchArea>();
        return o.add<T>();
    }
    // A toggle that writes its changes down.
    Toggle& toggle(const char* name, int group, bool startsOn = false) {
        // The children are counted before the new one joins: the first stands at -600, the next at
        // -350, which leaves 50 between their edges.
        Toggle& t = make<Toggle>(name, {float(root->childCount()) * 250 - 600, 0});
        t.group = group;
        t.startsOn(startsOn);
        t.onChange.add([&t] { seen += t.object().name() + (t.value() ? "+ " : "- "); });
        return t;
    }
    Ref<Object> root;
};

}  // namespace

TEST_F(ControlsTest, AButtonRunsItsHandlersUnlessItIsDisabled) {
    Button& b = make<Button>("ok");
    b.disabledColor = {1, 0, 0};
    b.onClick.add([] { seen += "click "; });
    UIWidget& look = *b.object().get<UIWidget>();
    player::frames(1);
    Hand::press({960, 540}), player::frames(10);
    EXPECT_EQ(b.state(), Button::State::Pressed);
    EXPECT_LT(b.object().scale().x, 1);
    Hand::release(), player::frames(10);
    EXPECT_EQ(b.object().scale().x, 1);
    EXPECT_EQ(take(), "click ");
    // A button may have a size of its own; after a press it has to return to 0.5, not to 1.
    b.object().scale(0.5f);
    player::click("ok"), player::frames(10);
    EXPECT_EQ(b.object().scale().x, 0.5f);
    EXPECT_EQ(take(), "click ");
    // The tap meets the scale somewhere between 0.5 and 1. The button must come to rest at the
    // goal of the tween, not at the value it had when it was pressed.
    TweenScale::Begin(b.object(), 0.15f, {1, 1, 1}), player::frames(2);
    player::click("ok"), player::frames(20);
    EXPECT_EQ(b.object().scale().x, 1) << "tapped while it was still growing";
    EXPECT_EQ(take(), "click ");

    b.enable(false);
    EXPECT_EQ(look.color(), Color(1, 0, 0));
    player::click("ok");
    EXPECT_EQ(take(), "");
    b.enable(true);
    EXPECT_EQ(look.color(), kWhite);

    Hand::press({960, 540}), player::frames(10);
    Hand::moveTo({960, 600}), player::frames(10);
    EXPECT_EQ(b.object().scale().x, 1) << "a finger that leaves it does not click";
    Hand::release(), player::frames(1);
    EXPECT_EQ(take(), "");
    player::drag({900, 540}, {1000, 560});
    EXPECT_EQ(take(), "click ") << "one that only strays on it does";

    Hand::press({960, 540}), player::frames(10);
    // No frame runs between hiding and the checks, so the button has to reset at once.
    b.object().active(false), b.object().active(true);
    EXPECT_EQ(b.object().scale().x, 1) << "hidden while it was pressed";
    EXPECT_EQ(b.state(), Button::State::Normal);
    Hand::release(), player::frames(1);

    Hand::press({960, 540}), player::frames(10);
    b.enable(false), player::frames(10);
    EXPECT_EQ(b.object().scale().x, 1) << "at its end while it was pressed, as a plus at the maximum";
    Hand::release(), player::frames(10);
    EXPECT_EQ(b.object().scale().x, 1);
}

TEST_F(ControlsTest, AButtonKnowsItsPictureWhateverHappenedBeforeItWasShown) {
    Object& o = Object::make("buy", root);
    o.active(false);
    UISprite& sprite = o.add<UISprite>();
    sprite.spriteName("plain");
    Button& b = o.add<Button>();
    b.pressedSprite = "pressed", b.disabledSprite = "disabled";
    b.enable(false);
    o.active(true);
    EXPECT_EQ(sprite.spriteName(), "disabled");
    // The copy is taken while the sprite shows "disabled", so its normal picture has to come from
    // the button and not from what the sprite shows.
    Button& copy = *o.copy(root).get<Button>();
    for (Button* button : {&b, &copy}) {
        button->enable(true);
        EXPECT_EQ(button->object().get<UISprite>()->spriteName(), "plain");
    }
    copy.object().get<UISprite>()->spriteName("own");
    Button& row = *copy.object().copyLoose().get<Button>();
    row.object().get<UISprite>()->spriteName("rare");
    // The loose copy joins the page here; "rare" has to win over the "own" it was copied with.
    row.object().parent(root);
    EXPECT_EQ(row.object().get<UISprite>()->spriteName(), "rare") << "what a copied row got before it is shown";
    // A picture changed while the button rests becomes the one a release returns to.
    sprite.spriteName("other");
    b.onPressed(true);
    EXPECT_EQ(sprite.spriteName(), "pressed");
    b.onPressed(false);
    EXPECT_EQ(sprite.spriteName(), "other");
}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
    Toggle& a = toggle("a", 1);
    toggle("b", 1, true);
    Toggle& lone = toggle("lone", 0);
    a.value(false), lone.value(true);
    EXPECT_EQ(take(), "") << "before the first frame only the start value changes";
    // The first frame reports the start value of a toggle even where it is off, hence "a- "
    // without a change.
    player::frames(1);
    EXPECT_EQ(take(), "a- b+ lone+ ");

    player::click("a");
    EXPECT_EQ(take(), "b- a+ ");
    // Tapping the one that is on changes nothing in group 1. Group 0 means no group, so lone goes
    // off by a tap.
    player::click("a"), player::click("lone");
    EXPECT_EQ(take(), "lone- ");
    a.value(true);
    EXPECT_EQ(take(), "");
    a.value(false);
    EXPECT_EQ(take(), "a- ") << "code may switch the last one off";
    a.value(true, false), take();
    a.object().active(false);
    player::click("b");
    EXPECT_TRUE(a.value()) << "hidden ones keep their value";
    a.object().active(true);
    // A panel of its own makes b another page, so its group 1 is no longer the group of a.
    root->child("b")->add<UIPanel>();
    player::click("a"), player::click("b");
    EXPECT_TRUE(a.value()) << "the same number on another page";
}

TEST_F(ControlsTest, ASliderFollowsTheFinger) {
    UISlider& s = make<UISlider>("volume");
    UIWidget& bar = Object::make("bar", s.object()).add<UIWidget>();
    bar.inset(10);
    s.foreground = &bar;
    s.onChange.add([&] { seen += std::to_string(int(std::lround(s.value() * 100))) + " "; });
    s.value(0.5f);
    player::frames(1);
    EXPECT_EQ(take(), "50 ");
    // The bar ends at the value's share of the width and keeps its insets: 200 * 0.5 - 2 * 10 =
    // 80. At value 0 this would be -20, and the width stops at 0 instead.
    EXPECT_EQ(bar.width(), 80);
    // (880 - 860) / 200 is 10 percent; past the right end the value is held at 100.
    player::drag({880, 540}, {2000, 540}, 2);
    EXPECT_EQ(take(), "10 100 ");
    // 0 / 0.f is not a number, which the slider takes as 0.
    s.value(0 / 0.f);
    EXPECT_EQ(take(), "0 ");
    EXPECT_EQ(bar.width(), 0);
}

TEST_F(ControlsTest, TypingEditsTheText) {
    UIInput& input = make<UIInput>("name");
    UILabel& label = Object::make("label", input.object()).add<UILabel>();
    input.label = &label;
    input.onChange.add([&] { seen += input.value() + "|"; });
    // Typing without focus goes nowhere, and a value set by code is not reported.
    player::type("lost"), input.value("x");
    // The caret starts at the end. Left steps over é as one character, so the 1 lands before it.
    player::click("name"), player::type("勇é"), player::key(Key::Left), player::type("1");
    EXPECT_EQ(take(), "x勇é|x勇1é|");
    player::key(Key::Backspace), player::key(Key::Backspace), player::key(Key::Delete);
    EXPECT_EQ(take(), "x勇é|xé|x|");

    input.characterLimit = 3, input.value("");
    player::type("a😀b");
    EXPECT_EQ(take(), "a😀|") << "one character that counts as two";
    input.validation = UIInput::Validation::Alphanumeric;
    input.value(""), player::type("ä-b2");
    EXPECT_EQ(take(), "b2|");
    input.secret = true, input.value("");
    player::type("abc");
    EXPECT_EQ(label.text(), "•••");

    player::key(Key::Enter);
    EXPECT_FALSE(input.isFocused());
}

TEST_F(ControlsTest, AnInputMethodComposesWhatIsTyped) {
    UIInput& input = make<UIInput>("name");
    UILabel& label = Object::make("label", input.object()).add<UILabel>();
    input.label = &label, input.characterLimit = 4;
    const auto compose = [](const char* text) {
        Input::send({.what = InputEvent::What::Composing, .text = text}), player::frames(1);
    };
    player::click("name"), player::type("勇"), compose("ni hao");
    // Composed text stands in the label but not in the value until it is typed or the focus goes.
    EXPECT_EQ(label.text(), "勇ni hao");
    for (const Key key : {Key::Left, Key::Backspace, Key::Enter, Key::Escape}) player::key(key);
    EXPECT_FALSE(Input::wentUp(Key::Escape)) << "the page stays";
    EXPECT_TRUE(input.isFocused());
    EXPECT_EQ(input.value(), "勇") << "the keys choose among the proposals";
    player::type("你好");
    EXPECT_EQ(label.text(), "勇你好");
    compose("ma"), compose("");
    EXPECT_EQ(label.text(), "勇你好") << "given up";
    // Losing the focus takes the composed text as typed; with it the value just reaches its limit
    // of 4.
    compose("嗎"), Input::select(nullptr), player::frames(1);
    EXPECT_EQ(input.value(), "勇你好嗎") << "a tap on the button of the dialog does not lose the last word";
}

TEST_F(ControlsTest, AFieldScrollsToTheCaretAndTakesBackWhatWasTyped) {
    UIInput& input = make<UIInput>("note");
    Object& window = Object::make("window", input.object());
    window.add<UIPanel>().clips(true);
    UILabel& label = Object::make("label", window).add<UILabel>();
    // No right edge is given, so the label grows with its text and the window clips what does not
    // fit.
    label.anchor({.left = 0, .bottom = 0, .top = 0}), label.shrinks(false);
    input.label = &label;
    input.value("before");
    player::click("note"), player::type(" a text that has no room in the field");
    // Gives the caret's place in the units of the field, whose edges are at -100 and 100.
    const auto caretAt = [&](int i) {
        return label.object().position().x + label.textOrigin().x + label.layout().caret(i).x;
    };
    const int end = characterCount(input.value());
    EXPECT_GT(label.width(), 200);
    EXPECT_LE(caretAt(end), 100);
    EXPECT_GT(caretAt(end), 50);
    player::key(Key::Home);
    EXPECT_EQ(caretAt(0), -100);

    player::key(Key::Escape);
    EXPECT_FALSE(Input::wentUp(Key::Escape)) << "nobody else takes it as the back key";
    EXPECT_EQ(input.value(), "before");
    EXPECT_FALSE(input.isFocused());
}

TEST_F(ControlsTest, TappingAToggleOnIsAChoice) {
    Toggle& a = toggle("a", 1);
    toggle("b", 1, true);
    a.onChosen.add([] { seen += "chosen "; });
    player::frames(1), take();
    a.value(true);
    EXPECT_EQ(take(), "b- a+ ");
    // The first two taps change the group; the third finds a already on, which tells onChosen and
    // not onChange.
    player::click("b"), player::click("a"), player::click("a");
    EXPECT_EQ(take(), "a- b+ b- a+ chosen ");
}

TEST_F(ControlsTest, SignsStandInTheirNumber) {
    Object& row = Object::make("hearts");
    Object::make("heart", row);
    row.add<UITally>().count(3);
    row.parent(root);
    const auto shown = [&] {
        return std::ranges::count_if(row.children(), [](const Object* o) { return o->active(); });
    };
    EXPECT_EQ(shown(), 3);
    // Zero comes first, as the 5 after it still need a heart to copy though none is shown.
    for (const int count : {0, 5, 1}) {
        row.get<UITally>()->count(count);
        EXPECT_EQ(shown(), count);
    }
}

/*
 * Runs tweeners, which are components of the object they change, and checks the values they put on
 * it frame by frame. A tweener is either added and given its two values by hand, or set off with
 * Begin, which takes the present value as the first. When a run without repeats is over the
 * tweener turns itself off and tells its handlers, and it does nothing more until it is started
 * again.
 */
#include "engine/tween/tweener.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/frame/frame.h"
#include "engine/frame/game_clock.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_stack.h"
#include "engine/toolkit/ui_widget.h"
#include "engine/tween/tween_color.h"
#include "engine/tween/tween_place.h"

namespace {

struct TweenerTest : testing::Test {
    Object& thing = (resetAll(), Object::make("thing"));
    std::string seen;

    // The x positions that are drawn with the next frames.
    std::string places(int frames, double seconds = 0.25) {
        std::string all;
        for (int i = 0; i < frames; i++) {
            runFrame(seconds);
            all += toText(thing.position().x) + " ";
        }
        return all;
    }
    auto note(std::string what) {
        return [this, what] { seen += what + " "; };
    }
};

}  // namespace

TEST_F(TweenerTest, RunsFromItsFirstValueToExactlyItsLast) {
    TweenPosition& t = TweenPosition::Begin(thing, 1, {8, 0});
    t.onFinished.add(note("finished"));
    t.whenDone([&] { seen += "done at " + toText(thing.position().x); });
    EXPECT_EQ(places(5), "0 2 4 6 8 ");
    EXPECT_EQ(seen, "finished done at 8");
    EXPECT_FALSE(t.enabled());
    // Showing the object again must not start the finished run, or the 3 set below would be
    // overwritten.
    thing.active(false), thing.active(true);
    thing.position({3, 0});
    EXPECT_EQ(places(2), "3 3 ");

    // Goes back from the tweener's own last value, 8, and not from the 3 where the object is now.
    t.playReverse();
    EXPECT_EQ(places(6), "8 6 4 2 0 0 ");
}

TEST_F(TweenerTest, RepeatsWaitsAndFollowsTheTimeScaleWhenTold) {
    TweenPosition& t = thing.add<TweenPosition>();
    t.from = {0, 0}, t.to = {4, 0}, t.repeat = Tweener::Repeat::PingPong;
    EXPECT_EQ(places(10), "0 1 2 3 4 3 2 1 0 1 ");
    t.repeat = Tweener::Repeat::Loop, t.delay = 0.5;
    t.reset();
    // Two frames go by for the delay. Where 4 would come the loop is back at 0, and it does not
    // wait a second time.
    EXPECT_EQ(places(8), "0 0 1 2 3 0 1 2 ");
    // The time scale is ignored unless told otherwise, so the run still goes from 2 to 3 while the
    // game stands still.
    GameClock::timeScale(0);
    EXPECT_EQ(places(1), "3 ");
    t.ignoresTimeScale = false;
    EXPECT_EQ(places(1), "3 ");
}

TEST_F(TweenerTest, TurnsTheShorterWay) {
    const std::pair<float, float> cases[] = {{-14, 0}, {10, 3605}, {350, 20}, {90, 0}};
    for (const auto& [from, to] : cases) {
        thing.angles({0, 0, from});
        TweenRotation::Begin(thing, 1, {0, 0, to});
        // The third frame is half way, as the first one shows the start. std::remainder brings a
        // difference into -180 to 180: from 10 to 3605 it is 3595, which becomes -5, so the middle
        // is at 7.5.
        for (int i = 0; i < 3; i++) runFrame(0.25);
        const float way = std::remainder(to - from, 360.f);
        EXPECT_NEAR(std::remainder(thing.angles().z - from - way / 2, 360.f), 0, 0.01) << from << " to " << to;
    }
}

TEST_F(TweenerTest, StartsWhenItsObjectIsShownWithItsFirstValueOnTheTarget) {
    thing.active(false);
    TweenPosition& t = thing.add<TweenPosition>();
    t.from = {5, 0}, t.to = {9, 0};
    // Values given while the object is off do not touch it until it is shown.
    EXPECT_EQ(places(1), "0 ");
    thing.active(true);
    EXPECT_EQ(places(2), "5 6 ");
}

TEST_F(TweenerTest, ANewBeginDropsTheRunInProgressButNotTheHandlersOfEveryRun) {
    TweenPosition::Begin(thing, 1, {8, 0}).whenDone(note("first"));
    thing.get<TweenPosition>()->onFinished.add(note("always"));
    places(3);
    // The first run is dropped at 4 together with its note. The second begins another of zero
    // seconds from within its own end, so 7 shows in the frame that would have shown 0.
    TweenPosition::Begin(thing, 0.5, {0, 0}).whenDone([&] {
        seen += "second ";
        TweenPosition::Begin(thing, 0, {7, 0}).whenDone(note("at once"));
    });
    EXPECT_EQ(places(4), "4 2 7 7 ");
    EXPECT_EQ(seen, "always second at once ");
    EXPECT_FALSE(thing.get<TweenPosition>()->enabled());
}

TEST_F(TweenerTest, FadesAPanelAWidgetOrAllThatIsInTheObject) {
    thing.add<UIStack>();  // shows nothing itself, as windows do
    Object& inside = Object::make("inside", thing);
    UIWidget& widget = inside.add<UISprite>();
    widget.alpha(0.5f);
    Object& row = Object::make("row", thing);
    row.add<UISprite>();
    row.active(false);
    TweenAlpha& whole = TweenAlpha::Begin(thing, 0, 0.5f);
    // A copy made during the fade has its full alpha and not a faded one.
    EXPECT_EQ(row.copy().get<UISprite>()->alpha(), 1);
    // With neither a panel nor a widget on the object, the fade multiplies what is inside: 0.5 of
    // the widget's own 0.5 is 0.25. That own value has to outlast a fade to 0, from which it could
    // not be worked out again.
    EXPECT_EQ(widget.alpha(), 0.25f);
    whole.from = 0, whole.to = 1;
    whole.reset();
    EXPECT_EQ(widget.alpha(), 0);
    whole.finish();
    EXPECT_EQ(widget.alpha(), 0.5f);

    UIPanel& panel = thing.add<UIPanel>();
    // Now that the object has a panel, the fade sets the alpha of the panel itself.
    TweenAlpha::Begin(thing, 0, 0.2f);
    EXPECT_EQ(panel.alpha(), 0.2f);
    TweenAlpha::Begin(inside, 0, 1);
    TweenColor::Begin(inside, 0, {1, 0, 0});
    EXPECT_EQ(widget.color(), Color(1, 0, 0));
}

TEST(Ease, EndsExactlyWhereItShould) {
    // An easing placed after OutBack in the enum needs a new bound here to be checked. The values
    // at 0.001 and 0.999 make sure that a curve does not jump at its ends.
    for (int i = 0; i <= int(Ease::OutBack); i++) {
        EXPECT_EQ(eased(Ease(i), 0), 0);
        EXPECT_EQ(eased(Ease(i), 1), 1);
        EXPECT_NEAR(eased(Ease(i), 0.001f), 0, 0.01) << i;
        EXPECT_NEAR(eased(Ease(i), 0.999f), 1, 0.01) << i;
    }
    // 1 - 0.5 * 0.5 = 0.75.
    EXPECT_EQ(eased(Ease::OutQuadratic, 0.5f), 0.75f);
    EXPECT_GT(eased(Ease::OutBack, 0.7f), 1);
}

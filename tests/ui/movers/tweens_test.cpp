/*
 * Tests the tweens that move positions, texture offsets, sliders, angles, labels and plain
 * numbers, and the entrance that replays them. Begin() attaches a tween to go and starts it; the
 * tests then either set its progress directly with sample(), so that the expected values can be
 * worked out by hand, or let frames pass where timing matters.
 */
#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_place.h"
#include "tests/support/player.h"
#include "ui/movers/entrance.h"
#include "ui/movers/tween_axis.h"
#include "ui/movers/tween_bar.h"
#include "ui/movers/tween_clock.h"
#include "ui/movers/tween_label.h"
#include "ui/movers/tween_shake.h"
#include "ui/movers/tween_value.h"

namespace {

class Listener : public Component {
    COMPONENT(Listener, Component)
public:
    // Makes Hear callable by its name, which is all that the tween is given in
    // OnValueChangedFunName.
    OPERATION(Hear)
    void Hear(Ref<TweenFloatValue> tween) { heard = tween->CurrentValue(); }
    float heard = 0;
};
DEFINE_COMPONENT(Listener)

struct TweensTest : testing::Test {
    // The comma makes the reset run first, so that go is created after it and is not swept away by
    // it.
    Object& go = (resetAll(), Object::make("go"));
};

}  // namespace

TEST_F(TweensTest, EachDrivesItsOwnNumberAndKeepsTheOthers) {
    go.position({1, 2, 3});
    go.add<UITexture>().uvRect({0.1f, 0.2f, 0.5f, 0.6f});
    // A duration of 0 applies the end at once and leaves the tween disabled.
    TweenX::Begin(go, 0, 10);
    TweenY::Begin(go, 0, 20);
    TweenZ::Begin(go, 0, 30);
    EXPECT_EQ(go.position(), Vec3(10, 20, 30));
    EXPECT_FALSE(go.get<TweenX>()->enabled());
    TweenU::Begin(go, 0, 0.3f);
    TweenV::Begin(go, 0, 0.4f);
    EXPECT_EQ(go.get<UITexture>()->uvRect(), Rect(0.3f, 0.4f, 0.5f, 0.6f));
    TweenUV::Begin(go, 1, {0.5f, 0.4f}).sample(0.5f, false);
    EXPECT_EQ(go.get<UITexture>()->uvRect(), Rect(0.4f, 0.4f, 0.5f, 0.6f));
    UISlider& slider = go.add<UISlider>();
    slider.value(0.2f);
    TweenProgress::Begin(slider, 1, 0.6f).sample(0.5f, false);
    EXPECT_FLOAT_EQ(slider.value(), 0.4f);
    // A new tween starts from the value as it stands: the one before stopped at 0.4, and half way
    // from there to 0.8 is 0.6.
    TweenUISlider::Begin(go, 1, 0.8f).sample(0.5f, false);
    EXPECT_FLOAT_EQ(slider.value(), 0.6f);
    TweenClock::Begin(go, 0, 90);
    EXPECT_NEAR(go.angles().z, 270, 1e-3) << "clockwise";
    // It starts from the angle 270 reached above, and half way to 0 is 135.
    TweenClock& back = TweenClock::Begin(go, 1, 0);
    back.sample(0.5f, false);
    EXPECT_NEAR(go.angles().z, 135, 1e-3);
}

TEST_F(TweensTest, RandomEndsAreDrawnForEachRun) {
    TweenX& t = TweenX::Begin(go, 1, 50);
    t.isRandom = true;
    t.sample(1, true);
    const float first = go.position().x;
    EXPECT_LE(std::fabs(first), 50);
    EXPECT_EQ(t.to, first);
    // Going back to 0 starts a new run, which draws a new end and overwrites to. The end drawn
    // last bounds the next one: after -30 it lies between -30 and 30.
    t.sample(0, false), t.sample(1, true);
    EXPECT_NE(t.to, first);
    EXPECT_LE(std::fabs(t.to), std::fabs(first));
}

TEST_F(TweensTest, LabelsCountAndWrite) {
    UILabel& label = go.add<UILabel>();
    TweenNumberLabel& number = TweenNumberLabel::Begin(go, 1, 10);
    // 0.55 of 10 is 5.5, and the fraction is cut off, not rounded.
    number.sample(0.55f, false);
    EXPECT_EQ(label.text(), "5");
    number.ease = Ease::OutBack;
    number.sample(0.7f, false);
    EXPECT_EQ(label.text(), "10") << "no further than the end";
    number.parseText = "{0:000} G";
    // 16777217 is 2^24 + 1, the first whole number a float cannot hold. It would turn into
    // 16777216 if the label counted in floats.
    number.to = 16777217;
    number.sample(1, true);
    EXPECT_EQ(label.text(), "16777217 G");
    number.AddToNumberAndReset(3);
    number.finish();
    EXPECT_EQ(number.number(), 16777220);

    TweenShowLabel& text = TweenShowLabel::Begin(go, 1, "a木c");
    std::string seen;
    // Progress counts characters, not bytes: 0.3 * 3 = 0.9 shows none, 0.35 * 3 = 1.05 shows one
    // and 0.7 * 3 = 2.1 shows two. Of the five UTF-8 bytes, 0.7 would end inside the second
    // character.
    for (const float f : {0.f, 0.3f, 0.35f, 0.7f, 1.f}) text.sample(f, false), seen += label.text() + "|";
    EXPECT_EQ(seen, "||a|a木|a木c|") << "never half a character";
}

TEST_F(TweensTest, ValuesAreReportedToCallbacksAndReceivers) {
    Listener& listener = go.add<Listener>();
    float called = 0;
    TweenFloatValue& t = TweenFloatValue::Begin(go, 1, 4, 8);
    t.eventReceiver = go;
    t.OnValueChangedFunName = "Hear";
    t.OnValueChanged = [&](float v) { called = v; };
    t.sample(0.5f, false);
    EXPECT_EQ(called, 6);
    EXPECT_EQ(listener.heard, 6);
    t.OnValueChangedFunName = "NobodyAnswers";
    t.finish();
    EXPECT_EQ(listener.heard, 6);
    // Without a start value the tween goes on from its current one, the 8 that finish() reached
    // although no operation answered to the name.
    EXPECT_EQ(TweenFloatValue::Begin(go, 1, 0).from, 8);
}

TEST_F(TweensTest, ShakesEveryFewFramesAndEndsWhereItBegan) {
    go.position({100, 50, 7});
    TweenShake::Begin(go, 0.2f, 30, 3);
    int moves = 0;
    Vec3 last = go.position();
    for (int i = 0; i < 9; i++) {
        player::frames(1);
        moves += go.position() != last;
        last = go.position();
        EXPECT_LE(std::fabs(last.x - 100), 30);
        EXPECT_EQ(last.z, 7);
    }
    // Nine frames with a jump every third one give three changes of position.
    EXPECT_EQ(moves, 3);
    player::frames(6);
    EXPECT_EQ(go.position(), Vec3(100, 50, 7));
    go.position({0, 0, 0});
    TweenShake::Begin(go, 0.1f, 30, 1);
    player::frames(2);
    // If this shake took the displaced position for its origin, the object would come to rest
    // there and not at zero.
    TweenShake::Begin(go, 0.1f, 30, 1);  // struck again while it shakes
    player::frames(15);
    EXPECT_EQ(go.position(), Vec3());
}

TEST_F(TweensTest, AnEntranceMovesAgainWhenAPageComesBack) {
    auto& way = go.add<TweenScale>();
    way.from = {0.5f, 0.5f, 1}, way.duration = 0.25f;
    // Added after the tween has its start and duration. The first check runs before a frame has
    // passed, so the small scale must be applied at once.
    go.add<Entrance>();
    for (int opening = 0; opening < 2; opening++) {
        EXPECT_LT(go.scale().x, 0.6f) << "opening " << opening;
        player::frames(60);
        EXPECT_EQ(go.scale(), Vec3(1, 1, 1));
        go.active(false), go.active(true);
    }
}

/*
 * Checks displays that change with time: daily resets, running numbers, experience bars, trails,
 * cool-downs, fades and moving texts. Most tests hang labels, widgets and bars as children on one
 * object, give the component its start and target, and let a number of frames pass. They look in
 * the middle of the change as well as at its end, so the frame counts belong to the durations they
 * set or rely on. Several prepare the object while it is off, since the components begin when it
 * is turned on.
 */
#include <gtest/gtest.h>

#include "masterdata/exp_curve_data.h"
#include "net/server_util.h"
#include "tests/support/captions.h"
#include "tests/support/player.h"
#include "tests/support/tables.h"
#include "ui/counters/bar_effect.h"
#include "ui/counters/exp_animation.h"
#include "ui/counters/num_animation.h"
#include "ui/counters/ui_cool_down.h"
#include "ui/counters/ui_reciprocal.h"
#include "ui/movers/label_marquee.h"
#include "ui/movers/ui_play_cycle.h"

namespace {
struct CountersTest : testing::Test {
    CaptionWorld world{{{"x_btSettle_addExp", "+{0} EXP"}}};
    Object& go = Object::make("go");
    // Makes a child of go with that name and puts a T on it. The child can be found by the name
    // later.
    template <class T>
    T& part(const char* name) {
        return Object::make(name, go).add<T>();
    }
};
}  // namespace

TEST_F(CountersTest, ResetsComeAtTheServersMidnight) {
    using Type = EndTimeType;
    // The server's day begins at midnight in +08:00. 17:00Z on January 31 is already 1:00 on
    // February 1 there, so the next reset is on the 2nd. A week begins on Monday, and a moment
    // exactly at its start, January 5, gets the Monday after.
    const std::tuple<Type, const char*, const char*> cases[] = {
        {Type::NextDay, "2026/1/31 23:59:59+08:00", "2026/2/1 0:00+08:00"},
        {Type::NextDay, "2026/1/31 17:00:00Z", "2026/2/2 0:00+08:00"},
        {Type::NextWeek, "2026/1/5 0:00+08:00", "2026/1/12 0:00+08:00"},
        {Type::NextWeek, "2026/1/11 12:00+08:00", "2026/1/12 0:00+08:00"},
        {Type::NextMonth, "2026/12/31 12:00+08:00", "2027/1/1 0:00+08:00"},
    };
    // The zone of the device must not move the reset, so each case runs at both sides of the
    // server's zone as well.
    for (const char* zone : {"+08:00", "-11:00", "+14:00"}) {
        setDeviceZone(zone);
        for (const auto& [type, now, reset] : cases)
            EXPECT_EQ(nextReset(type, DateTime::fromText(now)), DateTime::fromText(reset)) << zone << " " << now;
    }
    // Takes back the zone for the tests that follow.
    setDeviceZone("");
}

TEST_F(CountersTest, ANumberRunsToItsTarget) {
    auto& run = go.add<NumAnimation>();
    run.num = part<UILabel>("num");
    run.Setup(1000);
    player::frames(1);
    // After one frame the number has covered a fifth of the way to 1000.
    EXPECT_EQ(run.num->text(), "200");
    player::frames(60);
    EXPECT_EQ(run.num->text(), "1,000");

    UILabel& none = part<UILabel>("none");
    // Setup() is called while the page is off, when no frame can move the number. A target of 0
    // must still replace the empty text once the page shows.
    go.active(false);
    none.object().add<NumAnimation>().Setup(0);
    go.active(true);
    EXPECT_EQ(none.text(), "0") << "on a page that was filled before it was shown";
}

TEST_F(CountersTest, ExperienceFillsTheBarLevelByLevel) {
    ExpCurveData::GetInstance()->SetDataInfo(R"([{"curve":1,"level":1,"totalExperience":100},
        {"curve":1,"level":2,"totalExperience":300},{"curve":1,"level":3,"totalExperience":600}])");
    auto& exp = go.add<ExpAnimation>();
    exp.LvLabel = part<UILabel>("level"), exp.AddExpLabel = part<UILabel>("add");
    exp.NowExpLabel = part<UILabel>("now"), exp.NowExpDenominatorLabel = part<UILabel>("of");
    exp.ExpBar = part<UIProgressBar>("bar"), exp.LevelUpAnimate = part<Tweener>("up");
    // 450 is the total after the 400 were added, so the bar starts from 50, half of level 1. It
    // ends 150 points into level 3, which takes 300, and is half full again.
    exp.Setup(450, 400, 1, 10);
    exp.UpdateUI();
    EXPECT_EQ(exp.LvLabel->text(), "1");
    EXPECT_EQ(exp.AddExpLabel->text(), "+400 EXP");
    EXPECT_FLOAT_EQ(exp.ExpBar->value(), 0.5f);
    player::frames(120);
    EXPECT_EQ(exp.LvLabel->text(), "3");
    EXPECT_NEAR(exp.ExpBar->value(), 0.5f, 0.01f);
    EXPECT_EQ(exp.NowExpDenominatorLabel->text(), "300");
    // The same gain with 2 as the highest level stops there, with an empty bar.
    exp.Setup(450, 400, 1, 2);
    exp.UpdateUI();
    player::frames(120);
    EXPECT_EQ(exp.LvLabel->text(), "2") << "the highest level";
    EXPECT_EQ(exp.ExpBar->value(), 0);
}

TEST_F(CountersTest, WhatABarLostStaysForAMoment) {
    auto& bar = go.add<UIProgressBar>();
    UIWidget &health = part<UIWidget>("health"), &trail = part<UIWidget>("trail");
    trail.object().add<BarEffect>().FollowObj = health;
    bar.foreground = health;
    bar.value(0.5f);
    health.width(200);
    player::frames(10);
    // The loss of 150 shows at once on the health bar. The trail keeps its 200 for at least 30
    // frames and has caught up after 120.
    health.width(50);
    player::frames(30);
    EXPECT_EQ(trail.width(), 200);
    player::frames(90);
    EXPECT_EQ(trail.width(), 50);
}

TEST_F(CountersTest, AButtonCoolsDownAfterAClick) {
    Button& button = go.add<Button>();
    go.add<UICoolDown>().coolDownSeconds = 0.5f;
    player::frames(1);
    button.onClick.run();
    EXPECT_FALSE(button.isEnabled());
    // Long enough for the half second to pass.
    player::frames(40);
    EXPECT_TRUE(button.isEnabled());
}

TEST_F(CountersTest, OneThingFadesAfterTheOther) {
    go.active(false);
    auto& cycle = go.add<UIPlayCycle>();
    for (const char* name : {"a", "b"}) {
        part<UIWidget>(name);
        TweenAlpha& fade = go.child(name)->add<TweenAlpha>();
        fade.duration = 0.2f;
        // The fades are off and the page too, so nothing runs until the cycle itself starts them
        // from its full list.
        fade.enabled(false);
        cycle.playList.add(fade);
    }
    go.active(true);
    // Rounds both values to 0 or 1, so a fade that is all but finished counts as done.
    const auto shown = [&] {
        return std::pair(std::lround(cycle.playList[0]->value()), std::lround(cycle.playList[1]->value()));
    };
    player::frames(30);
    EXPECT_EQ(shown(), std::pair(1l, 0l));
    // The turns pass from the first to the second and, 84 frames later, back to the first: the
    // list starts over at its end.
    player::frames(72);
    EXPECT_EQ(shown(), std::pair(0l, 1l));
    player::frames(84);
    EXPECT_EQ(shown(), std::pair(1l, 0l));
}

TEST_F(CountersTest, OnlyTextsLongerThanTheirWindowRunThroughIt) {
    UIPanel& window = go.add<UIPanel>();
    window.clipSize({200, 50});
    UILabel& label = part<UILabel>("label");
    auto& marquee = label.object().add<LabelMarquee>();
    marquee.rootPanel = window, marquee.label = label;
    marquee.waitTime = 0.5f;
    // As wide as the window, the text fits and must not move, even long after the waiting time.
    label.width(200);
    player::frames(120);
    EXPECT_EQ(label.object().position(), Vec3());
    // Now it is 100 wider than the window, so after the wait it runs to the left.
    label.width(300);
    label.text("A long way");
    player::frames(60);
    EXPECT_LT(label.object().position().x, 0);
    player::frames(600);
    // The label and at most one copy of it hang on the window, even after many rounds.
    EXPECT_LE(go.childCount(), 2) << "one copy at a time";
}

/*
 * Tests small marks of the interface: counting dots, badges for new things, stars and coloured
 * numbers. Each test hangs its component on the shared object go, feeds it values and reads back
 * what is active, written or coloured. The values of a test mostly run through one component, so
 * each row also shows that the state left by the row before is overcome.
 */
#include <gtest/gtest.h>

#include "net/client_data.h"
#include "net/server_clock.h"
#include "tests/support/captions.h"
#include "tests/support/player.h"
#include "ui/marks/compare_value.h"
#include "ui/marks/hint_ui.h"
#include "ui/marks/star_animation.h"

namespace {
struct MarksTest : testing::Test {
    // The caption that replaces the number once a count is above 9: 9 is written as "9", 10 as
    // "9+".
    CaptionWorld world{{{"2_lobby_hint_Over_Limit", "9+"}}};
    Object& go = Object::make("go");
    UILabel& label(const char* name) { return Object::make(name, go).add<UILabel>(); }
};
}  // namespace

TEST_F(MarksTest, ADotCountsWhatWaitsUnderItsKey) {
    auto& dot = go.add<HintUISetByKey>();
    dot.key = "gift";
    dot.countLabel = label("count");
    dot.ui = Object::make("ui", go);
    // The text is compared only while the dot is shown, so the texts of the two rows with count 0
    // have no effect.
    for (const auto& [count, text, isShown] :
         {std::tuple{0, "", false}, {9, "9", true}, {10, "9+", true}, {0, "9+", false}}) {
        ClientData::instance->myHints["gift"] = count;
        player::frames(3);
        EXPECT_EQ(dot.ui->active(), isShown) << count;
        if (isShown) EXPECT_EQ(dot.countLabel->text(), text);
    }
}

TEST_F(MarksTest, SomethingIsNewForEightDays) {
    auto& badge = go.add<HintNewTimeUI>();
    // -3.0 days ago is a start three days ahead, which counts as new too. This row comes last and
    // leaves go active, so the check after "soon" proves that an unreadable time hides the badge.
    for (const auto& [daysAgo, isNew] : {std::pair{7.5, true}, {8.1, false}, {-3.0, true}}) {
        badge.startTime = (ServerClock::serverTime() - TimeSpan::ofDays(daysAgo)).toText();
        badge.RefreshUI();
        EXPECT_EQ(go.active(), isNew) << daysAgo;
    }
    badge.startTime = "soon";
    badge.RefreshUI();
    EXPECT_FALSE(go.active());
}

TEST_F(MarksTest, StarsAreReachedAndNewUpToTheirNumbers) {
    List<Slot<StarAnimation>> stars = kEmpty;
    for (int i = 0; i < 5; i++) {
        Object& o = Object::make("star", go);
        StarAnimation& star = o.add<StarAnimation>();
        star.reach = Object::make("reach", o).add<UISprite>();
        star.reach_new = Object::make("new", o).add<UISprite>();
        stars.add(star);
    }
    // Four stars are shown, three are reached and two were reached before. So stars 0 and 1 are
    // plain, star 2 is new, star 3 is not reached and star 4 is hidden.
    StarAnimation::AutoInitializeList(nullptr, stars, 4, 3, 2);
    std::string shown;
    for (const auto& s : stars)
        shown += !s->object().active()             ? '-'
                 : !s->reach->object().active()    ? 'o'
                 : s->reach_new->object().active() ? 'N'
                                                   : '*';
    EXPECT_EQ(shown, "**No-");
}

TEST_F(MarksTest, NumbersShowWhetherTheyRoseOrFell) {
    auto& colours = go.add<CompareValue_ChangeColor>();
    colours.MoreThan = Color(0, 1, 0), colours.LessThan = Color(1, 0, 0);
    colours.value1 = label("before"), colours.value2 = label("after");
    colours.value1->text("120");
    // "?" is no number; the green expected for it is also what the row before left behind. Equal
    // numbers give white.
    for (const auto& [after, color] :
         {std::pair{"95", Color(1, 0, 0)}, {"121", Color(0, 1, 0)}, {"?", Color(0, 1, 0)}, {"120", kWhite}}) {
        colours.value2->text(after);
        player::frames(1);
        EXPECT_EQ(colours.value2->color(), color) << after;
    }
}

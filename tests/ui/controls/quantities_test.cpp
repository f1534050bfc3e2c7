/*
 * Checks controls and sums that deal with amounts: a stepper, previews of prices and experience,
 * the size of storages, and locks. Most tests fill the tables or the client's data with a few
 * rows, build the control from a short template and compare its labels with figures worked out by
 * hand. The stepper tests share one control, made anew for each test, and a list of the values it
 * reported. Where data is changed behind a control's back, ClientData::changed() has to follow
 * before the result is read.
 */
#include <gtest/gtest.h>

#include "engine/frame/frame.h"
#include "engine/input/touch_listener.h"
#include "engine/template/template.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/vip_curve_data.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/controls/locker.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/counters/holding_number.h"
#include "ui/counters/ui_change_experience.h"
#include "ui/counters/ui_change_stuff.h"

namespace {

struct QuantitiesTest : testing::Test {
    // Builds the page, lets one frame pass so that its components can start, and returns the first
    // T in it. The template must contain one, for the pointer is followed at once.
    template <class T>
    T& make(const char* xml) {
        Object& page = Template::parse(xml, "page")->make();
        player::frames(1);
        return *page.getInChildren<T>();
    }
    // Being in the base class, the world exists before the stepper, which is built from a template
    // while the members of StepperTest are made.
    const SampleWorld world;
};

struct StepperTest : QuantitiesTest {
    // Starts at 0 of at most 25 pieces of item 7. The callback notes each new amount and checks
    // that the item's number comes with it.
    StepperTest() {
        stepper.Setup(New<Stuff>(7, 1), 25, [this](int id, int quality) {
            EXPECT_EQ(id, 7);
            heard.push_back(quality);
        });
    }
    // Calls the button's listener directly, so no camera, touch area or finger is needed. The
    // button counts as held for the given frames.
    void press(UIButton& button, int frames) {
        const auto& onPress = button.object().get<TouchListener>()->onPress;
        onPress(true);
        player::frames(frames);
        onPress(false);
    }
    UIChangeQuality& stepper = make<UIChangeQuality>(
        "<row component='UIChangeQuality'><stepper style='count'/><button name='toMaxBtn'/></row>");
    std::vector<int> heard;
};

}  // namespace

TEST_F(StepperTest, ATapIsAStepAndHoldingRunsOn) {
    press(*stepper.plusBtn, 6);
    EXPECT_EQ(heard, std::vector{1});
    // Even 46 frames make one step only, from 1 to 2. Running on begins later, and 200 frames then
    // reach the top.
    press(*stepper.plusBtn, 46);
    EXPECT_EQ(stepper.quality, 2);
    press(*stepper.plusBtn, 200);
    EXPECT_EQ(stepper.quality, 25);
    EXPECT_EQ(heard.size(), 25u) << "every step is told";
    EXPECT_FALSE(stepper.plusBtn->isEnabled());
    // At the top the button is closed, and holding it reports nothing more: the list stays at 25
    // entries, one for each step from 1 to 25.
    press(*stepper.plusBtn, 200);
    EXPECT_EQ(heard.size(), 25u);
    EXPECT_EQ(stepper.countLabel->text(), "25");
    press(*stepper.minusBtn, 200);
    EXPECT_EQ(stepper.quality, 0);
    // The id of this button ends in the number of the item given to Setup().
    EXPECT_EQ(stepper.toMaxBtn->buttonID, "QualiftyToMax_7");
}

TEST_F(StepperTest, RunsAsFastOnASlowPhone) {
    for (const int framesASecond : {60, 5}) {
        stepper.Setup(nullptr, 900, nullptr);
        const auto& onPress = stepper.plusBtn->object().get<TouchListener>()->onPress;
        onPress(true);
        // Both rounds last two seconds, as 120 frames of 1/60 s or as 10 frames of 0.2 s. A slow
        // frame therefore has to make up for about 12 steps at once.
        for (int i = 0; i < 2 * framesASecond; i++) runFrame(1.0 / framesASecond);
        onPress(false);
        // One step at the press, then 60 a second once 0.8 seconds have passed: 1 + 60 * 1.2 = 73,
        // give or take 2. The limit of 900 is too far off to matter.
        EXPECT_NEAR(stepper.quality, 1 + 60 * (2 - 0.8), 2) << framesASecond;
    }
}

TEST_F(StepperTest, KeepsItsBoundsWhateverTheyAre) {
    stepper.qualityMin = 1;
    // The highest amount, 0, lies below the lowest, 1. The lowest wins, and neither button can be
    // used.
    stepper.Setup(nullptr, 0, nullptr);
    EXPECT_EQ(stepper.quality, 1);
    EXPECT_FALSE(stepper.plusBtn->isEnabled() || stepper.minusBtn->isEnabled()) << "there is nothing to choose";
    stepper.UpdateQualityMax(3);
    stepper.MaxPlus();
    EXPECT_EQ(stepper.quality, 3);
    // The amount is at its highest, 3, so asking for an open plus button without force changes
    // nothing.
    stepper.SetPlusState(true, false);
    EXPECT_FALSE(stepper.plusBtn->isEnabled()) << "closed directions stay closed unless forced";
    stepper.MaxMinus();
    EXPECT_EQ(stepper.quality, 1);
}

TEST_F(QuantitiesTest, PricesTellWhatWouldBeLeft) {
    // The player owns 10 of item 7 and the price is 3 for each: one leaves 7. Four cost 12, which
    // is 2 more than there are.
    ClientData::instance->myItems.add(New<Item>(7, 10));
    auto& price = make<UIChangeStuff>(
        "<row component='UIChangeStuff'><label name='require'/><box name='afterwards'><label "
        "name='predice'/></box><box "
        "component='UIStuff'/></row>");
    price.Setup(New<Stuff>(7, 3), 1);
    EXPECT_EQ(price.predice->text(), "7");
    price.UpdatePredice(4);
    EXPECT_EQ(price.require->text(), "12");
    EXPECT_NE(price.predice->text(), "-2") << "it says so in words";
    // The label has words for a shortage, but the number behind it stays readable here.
    EXPECT_EQ(price.GetPrediceResult(), -2);
    EXPECT_TRUE(price.afterwards->active());
    price.UpdatePredice(0);
    EXPECT_FALSE(price.afterwards->active()) << "nothing changes";
}

TEST_F(QuantitiesTest, ExperienceStopsShortOfTheHighestLevel) {
    // The totals add up over the levels, so the levels take 100, 200 and 300 points by themselves.
    ExpCurveData::GetInstance()->SetDataInfo(R"([{"curve":1,"level":1,"totalExperience":100},
        {"curve":1,"level":2,"totalExperience":300},{"curve":1,"level":3,"totalExperience":600}])");
    auto& preview = make<UIChangeExperience>(
        R"(<row component='UIChangeExperience'><box name='levelBefore'/><label name='levelForAfter'/>
        <bar name='expForAfterSlider'/><label name='expForAfterLabel'/><label name='expForAfterLabel_Max'/></row>)");
    // A total of 150 is 50 points into level 2, which takes 200. Adding 100 gives 150 of 200.
    // Adding 400 would make 550 and reach level 3, but 2 is the highest allowed, so the bar stops
    // one point short, at 199.
    preview.Setup(150, 1, 2, false);
    const auto shown = [&preview](int adder) {
        preview.UpdateUI(adder, true);
        return preview.levelForAfter->text() + ": " + preview.expForAfterLabel->text() + "/" +
               preview.expForAfterLabel_Max->text();
    };
    EXPECT_EQ(shown(0), "2: 50/200");
    EXPECT_EQ(shown(100), "2: 150/200");
    EXPECT_EQ(shown(400), "2: 199/200");
    EXPECT_FALSE(preview.levelBefore->active()) << "no level was gained";
    // Now the total starts at 50, in level 1. Adding 100 makes 150 and gains a level, so the level
    // before is shown too.
    preview.Setup(50, 1, 2, false);
    EXPECT_EQ(shown(100), "2: 50/200");
    EXPECT_TRUE(preview.levelBefore->active());
}

TEST_F(QuantitiesTest, StoragesGrowWithRankAndExpansions) {
    // Friends get 50 from this table and 5 from the VIP row of type 2, which makes 55. The 9 names
    // the type of curve that holds the growth by expansions.
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"max_size_friend_now","content":50},
        {"key":"expandAsset_curve_eachTime_sizeAdd","content":9},{"key":"vipMaxLevel","content":10},
        {"key":"vipExpCurve","content":3}])");
    ExpCurveData::GetInstance()->SetDataInfo(R"([{"curve":3,"level":1,"totalExperience":100}])");
    VIPCurveData::GetInstance()->SetDataInfo(
        R"([{"type":2,"ordinal":1,"param1":5},{"type":1,"ordinal":1,"param1":-5}])");
    CurveData::GetInstance()->SetDataInfo(R"([{"type":9,"ordinal":2,"param":30}])");
    ClientData::instance->myProfile = New<UserInfo>();
    EXPECT_EQ(HoldingNumber::MaxOf(HoldingNumber::Type::friend_now), 55);
    EXPECT_EQ(HoldingNumber::MaxOf(HoldingNumber::Type::equipment), 200);
    // Two expansions pick the row with ordinal 2, whose 30 raises 200 to 230.
    ClientData::instance->myProfile->attribute.set("expandAssetTimes", 2);
    EXPECT_EQ(HoldingNumber::MaxOf(HoldingNumber::Type::equipment), 230);
}

TEST_F(QuantitiesTest, LocksOpenAsSoonAsTheirStageIsCleared) {
    auto& lock =
        make<Locker>("<box component='Locker' LimitArea='1' LimitStage='6' LevelStage='6'><label name='hint'/></box>");
    EXPECT_NE(lock.hint->text(), "");
    // Stage 5 of area 1 is not the stage the lock waits for, so it stays. Stage 6, set further
    // down, opens it.
    ClientData::instance->myQuestProgress[toText(1)].set("5", {1});
    // The progress was written straight into the data, so the lock has to be told to look again.
    ClientData::changed();
    EXPECT_TRUE(lock.object().active());
    ClientData::instance->myQuestProgress[toText(1)].set("6", {1});
    ClientData::changed();
    EXPECT_FALSE(lock.object().active());
    EXPECT_FALSE(make<Locker>("<box component='Locker'/>").object().active())
        << "without a condition nothing is locked";
    // The test gives the player no such card, so this condition is not met and the lock stays.
    EXPECT_TRUE(make<Locker>("<box component='Locker' CardID='99999' CardLevel='1'/>").object().active());
}

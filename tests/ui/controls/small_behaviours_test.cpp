/*
 * Checks four small components: a refresh button that rests after use, a button whose showing
 * depends on a table, a label that is renamed by its value, and a watch dog that reports on
 * another object. Each test puts its component on an object, changes time, table or data, and lets
 * some frames pass before it looks. The refresh test holds the device clock and moves it by hand,
 * while the others only count frames.
 */
#include "engine/time/device_clock.h"
#include "masterdata/config_data.h"
#include "masterdata/invisible_button_data.h"
#include "tests/support/captions.h"
#include "tests/support/game_test.h"
#include "tests/support/player.h"
#include "ui/controls/auto_object.h"
#include "ui/controls/invisible_button.h"
#include "ui/controls/refresh_button.h"
#include "ui/controls/ui_watch_dog.h"
#include "ui/texts/data_source.h"

struct SmallBehavioursTest : GameTest {
    CaptionWorld world{{{"ui_rest_minutes", "{0:0}m {1:00}s"}}};
    Object& object = Object::make("thing");
};

TEST_F(SmallBehavioursTest, ARefreshButtonRestsAndAClockSetBackDoesNotLockIt) {
    DeviceClock::hold();
    RefreshButton& button = object.add<RefreshButton>();
    button.refreshCountDown = Object::make("sprite", object).add<UISprite>();
    button.refreshCountDownHint = Object::make("hint", object).add<UILabel>();
    int refreshed = 0;
    button.Setup([] { return true; }, nullptr, [&] { refreshed++; }, true);
    const auto now = [] { return DeviceClock::now().ticks(); };
    // The rest starts now and lasts about a minute: 10 seconds later the hint shows 49 seconds,
    // and after 61 seconds it is empty.
    button.UpdateRefreshTime(now());
    DeviceClock::advance(TimeSpan::ofSeconds(10));
    player::frames(1);
    EXPECT_EQ(button.refreshCountDownHint->text(), "0m 49s");
    // A click during the rest is swallowed; the count stays at 0.
    button.ClickBtnRefresh();
    EXPECT_EQ(refreshed, 0);
    DeviceClock::advance(TimeSpan::ofSeconds(51));
    player::frames(1);
    EXPECT_EQ(button.refreshCountDownHint->text(), "");
    button.ClickBtnRefresh();
    EXPECT_EQ(refreshed, 1);
    // The last refresh seems to lie a day ahead, as it does after the clock was set back. Waiting
    // for that moment would block the button for a day, so the click must count.
    button.UpdateRefreshTime(now() + TimeSpan::kDay);
    button.ClickBtnRefresh();
    EXPECT_EQ(refreshed, 2);
    player::frames(1), button.RefreshUI(true), player::frames(1);
    EXPECT_FALSE(button.refreshCountDown->object().active()) << "the page came back while nothing rested";
}

TEST_F(SmallBehavioursTest, TheTableShowsAndHidesButtons) {
    // A period that has passed turns a row round: "over" was shown only during it and is now
    // hidden, "back" was hidden only during it and is now shown.
    InvisibleButtonData::GetInstance()->SetDataInfo(R"([
        {"key":"on"},{"key":"off","invisible":true},
        {"key":"over","dateBegin":"2001/1/1 0:00","dateEnd":"2002/1/1 0:00"},
        {"key":"back","invisible":true,"dateBegin":"2001/1/1 0:00","dateEnd":"2002/1/1 0:00"}])");
    for (const auto& [key, isShown] :
         {std::pair("on", true), {"off", false}, {"over", false}, {"back", true}, {"?", false}}) {
        // The object is off while the key is set, because the component looks its key up when it
        // is enabled. A key without a row, "?", is hidden.
        Object& o = Object::make(key);
        o.active(false);
        o.add<InvisibleButton>().key = key;
        o.active(true);
        EXPECT_EQ(o.active(), isShown) << key;
    }
}

TEST_F(SmallBehavioursTest, ZerosMakeRoomForTheOtherValues) {
    Object& o = Object::make("value", object);
    object.add<DataSource>().SetSource(R"({"atk":12})");
    UILabel& label = o.add<UILabel>();
    o.add<DataSourceLabel>().Key = "atk";
    player::frames(1);
    EXPECT_EQ(label.text(), "12");
    // The name starts with 0 for a value and with 1 for a zero, so sorting by name puts the zeros
    // last.
    EXPECT_EQ(o.name(), "0atk");
    object.get<DataSource>()->SetSource(R"({"atk":0})");
    player::frames(1);
    EXPECT_EQ(o.name(), "1atk");
    // A zero is also made invisible, though the object itself stays.
    EXPECT_EQ(label.alpha(), 0);
    object.get<DataSource>()->SetSource(R"({"atk":12})");
    // One frame was enough to hide the label, but its return gets 20 before it must be fully
    // visible.
    player::frames(20);
    EXPECT_EQ(o.name(), "0atk");
    EXPECT_EQ(label.alpha(), 1);
}

TEST_F(SmallBehavioursTest, AWatchDogTellsWhatAppearsAndVanishes) {
    Object& target = Object::make("target");
    UIWatchDog& dog = object.add<UIWatchDog>();
    std::string told;
    dog.actionWhenOnEnable.add([&] { told += "on "; });
    dog.actionWhenOnDisable.add([&] { told += "off "; });
    // The target is already there, and that alone counts as its first appearance.
    dog.SetTarget(target, true);
    player::frames(70);
    target.active(false);
    player::frames(3);
    target.active(true);
    player::frames(3);
    // One word for each change, however many frames went by between them.
    EXPECT_EQ(told, "on off on ");
}

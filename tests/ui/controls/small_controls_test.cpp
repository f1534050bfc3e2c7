/*
 * Checks a switch that shows one set of objects in place of another, a box with a tick, and a
 * component that puts toggles into one group. Everything is reset before each test. The first test
 * calls the controls directly, and the group does its work in the frame after it was made, where
 * its warnings are caught from the log.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "tests/support/player.h"
#include "ui/controls/check_box.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_toggle_key_group.h"

namespace {
struct SmallControlsTest : testing::Test {
    SmallControlsTest() { resetAll(); }
};
}  // namespace

TEST_F(SmallControlsTest, AClickChangesWhatIsShown) {
    Object &on = Object::make("on"), &alsoOn = Object::make("also on"), &off = Object::make("off");
    SwitchObjectButton& button = Object::make("switch").add<SwitchObjectButton>();
    button.open = &on, button.close = &off;
    // The null entry must be passed over when the list is shown or hidden.
    button.open_list.add(&alsoOn), button.open_list.add(nullptr);
    button.UpdateUI();
    EXPECT_TRUE(on.active() && alsoOn.active() && !off.active());
    button.Switch();
    EXPECT_TRUE(!on.active() && !alsoOn.active() && off.active());

    Object& o = Object::make("box");
    // Off while the component is added, so that turning it on is what first enables the box.
    o.active(false);
    CheckBox& box = o.add<CheckBox>();
    o.active(true);
    EXPECT_FALSE(o.active()) << "without a tick it hides";
    // With a tick to show, the box stays. It starts unticked, so the tick itself is hidden.
    box.tick = &Object::make("tick").add<UISprite>();
    o.active(true);
    EXPECT_FALSE(box.tick->object().active());
    bool heard = false;
    box.clkCB = [&](bool isOn) { heard = isOn; };
    box.SwitchStatus();
    EXPECT_TRUE(heard && box.GetStatus() && box.tick->object().active());
}

TEST_F(SmallControlsTest, KeysMakeOneGroupOfTheirToggles) {
    struct Case {
        int group, keys;
        const char* warning;
        int groupAfter;
    };
    // One toggle with one key moves from group 7 to 3. Two keys for one toggle bring a warning,
    // yet the group is still set. A group of 0 brings a warning and leaves the toggle at 7.
    for (const Case& c :
         {Case{3, 1, "", 3}, {3, 2, "Key and list size not match", 3}, {0, 1, "Group cannot be zero.", 7}}) {
        const LogCapture log;
        UIToggle& toggle = Object::make("toggle").add<UIToggle>();
        toggle.group = 7;
        UIToggleKeyGroup& keys = Object::make("keys").add<UIToggleKeyGroup>();
        keys.group = c.group;
        keys.list.add(&toggle);
        for (int i = 0; i < c.keys; i++) keys.key.add("k");
        player::frames(1);
        EXPECT_EQ(log.lines.empty() ? "" : log.lines[0].text, c.warning);
        EXPECT_EQ(toggle.group, c.groupAfter);
        // After a warning the component turns itself off.
        EXPECT_EQ(keys.enabled(), log.lines.empty());
    }
}

/*
 * Checks that the tips go round in a circle and that a reminder switch follows the stored setting,
 * using a sample world without the lobby.
 */
#include <gtest/gtest.h>

#include "core/notifications_manager.h"
#include "lobby/notification_toggle.h"
#include "lobby/tips_manager.h"
#include "tests/support/player.h"
#include "tests/support/world.h"

struct TipsTest : testing::Test {
    const SampleWorld world;
};

TEST_F(TipsTest, TheLastOneIsFollowedByTheFirst) {
    TipData::GetInstance()->SetDataInfo(R"([{"tip":{"en":"a"}},{"tip":{"en":"b"}},{"tip":{"en":"c"}}])");
    Object& page = Object::make("tips");
    TipsManager& tips = page.add<TipsManager>();
    tips.Text = Object::make("text", page).add<UILabel>();
    player::frames(1);
    // Tips count from 0, so 2 is the last of three and Next() must wrap.
    tips.SetTip(2), tips.Next();
    EXPECT_EQ(tips.Text->text(), "a");
    tips.Prev();
    EXPECT_EQ(tips.Text->text(), "c");
}

TEST_F(TipsTest, RemindersAreOnUntilThePlayerSwitchesThemOff) {
    Object& page = Object::make("reminder");
    // The page stays inactive until the group has its name, because the switch reads its setting
    // when shown.
    page.active(false);
    Toggle& toggle = page.add<Toggle>();
    NotificationToggle& group = page.add<NotificationToggle>();
    group.group = "apMax";
    toggle.onChange.add([&] { group.NotificationChange(); });
    page.active(true);
    player::frames(2);
    EXPECT_TRUE(toggle.value());
    toggle.value(false);
    EXPECT_FALSE(NotificationsManager::IsCanNotification("apMax"));
    // The toggle is turned on behind the setting's back while hidden; showing the page must
    // restore the stored value.
    page.active(false), toggle.value(true, false), page.active(true);
    EXPECT_FALSE(toggle.value()) << "as it was set";
}

/*
 * Checks which reminders the device is asked to show while the game is in the background. Table
 * rows and player state go in, a loss of focus makes the manager schedule, and the result is read
 * back as one line of times. Each loss of focus replaces what was scheduled before, so a test can
 * change the rows or the clock and simply ask again. The clock is held, which makes the expected
 * dates exact.
 */
#include "core/notifications_manager.h"

#include <gtest/gtest.h>

#include "core/client_config.h"
#include "engine/device/notifications.h"
#include "engine/input/system_events.h"
#include "engine/time/device_clock.h"
#include "masterdata/config_data.h"
#include "masterdata/expedition_data.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "tests/support/captions.h"

namespace {

class Reminders : public testing::Test {
protected:
    Reminders() {
        DeviceClock::hold();
        now("2024/5/29 13:00");  // a Wednesday
        // Asked for only so that it exists when the focus changes.
        NotificationsManager::GetInstance();
    }
    static void now(const char* text) { DeviceClock::set(DateTime::fromText(text)); }
    static void rows(const std::string& json) { NotificationData::GetInstance()->SetDataInfo(json); }
    // What waits after the game has lost the focus: "5/30 12:00 every 1 d, ..."
    static std::string inBackground() {
        SystemEvents::focusChanged(false);
        std::string all;
        for (const Notification& n : Notifications::scheduled()) {
            all += (all.empty() ? "" : ", ") + n.time.toText("M/d HH:mm");
            // Reminders with no repeat are those that come a single time.
            if (n.repeat > TimeSpan()) all += " every " + std::to_string(n.repeat.days()) + " d";
        }
        return all;
    }

    const CaptionWorld world;
};

}  // namespace

TEST_F(Reminders, ComeOnlyWhileTheGameIsInTheBackground) {
    // Noon has passed at 13:00, so the first one comes tomorrow. overwriteContent takes the place
    // of content.
    rows(
        "[{'group':'login','title':{'en':'Hello'},'content':{'en':'x'},'overwriteContent':'Come "
        "back','hourBegin':12}]");
    EXPECT_EQ(inBackground(), "5/30 12:00 every 1 d");
    const Notification reminder = Notifications::scheduled().front();
    EXPECT_EQ(reminder.title, "Hello");
    EXPECT_EQ(reminder.text, "Come back");
    EXPECT_EQ(reminder.channel, Notifications::channels().at(0).id);
    SystemEvents::focusChanged(true);
    EXPECT_TRUE(Notifications::scheduled().empty());

    // The key is built from the row's group, and true switches that group off.
    ClientConfig::Set("NotificationsManager_login", true);
    EXPECT_EQ(inBackground(), "");
}

TEST_F(Reminders, FollowTheDatesOfTheirRow) {
    // Without an end a row repeats, daily or every 7 days for a weekday, 1 being Monday and 6
    // Saturday. With an end it becomes single reminders, and an end without a time means midnight,
    // so 6/3 08:00 drops out. loginIgnore gives single ones too: for hour 20 today's, 7 hours
    // away, is left out, and so is 5/31, 55 hours away; for hour 9 those 20 and 44 hours away
    // stay.
    const std::pair<const char*, const char*> cases[] = {
        {"'hourBegin':14", "5/29 14:00 every 1 d"},
        {"'hourBegin':9,'weekdays':1", "6/3 09:00 every 7 d"},
        {"'hourBegin':9,'weekdays':1,'dateBegin':'2023/1/1'", "6/3 09:00 every 7 d"},
        {"'hourBegin':20,'loginIgnore':true", "5/30 20:00"},
        {"'hourBegin':9,'loginIgnore':true", "5/30 09:00, 5/31 09:00"},
        {"'hourBegin':8,'dateBegin':'2024/6/1','dateEnd':'2024/6/3 23:59:59'", "6/1 08:00, 6/2 08:00, 6/3 08:00"},
        {"'hourBegin':8,'dateBegin':'2024/6/1','dateEnd':'2024/6/3'", "6/1 08:00, 6/2 08:00"},
        {"'hourBegin':8,'dateBegin':'2024/5/1','dateEnd':'2024/5/31'", "5/30 08:00"},
        {"'hourBegin':8,'weekdays':6,'dateBegin':'2024/6/1','dateEnd':'2024/6/10'", "6/1 08:00, 6/8 08:00"},
        {"'hourBegin':8,'dateEnd':'2024/5/1'", ""},
    };
    for (const char* zone : {"America/New_York", "Asia/Taipei"}) {
        setDeviceZone(zone);
        // Set again after the change of zone, so that it is 13:00 on the device in both.
        now("2024/5/29 13:00");
        for (const auto& [fields, expected] : cases) {
            rows("[{" + std::string(fields) + "}]");
            EXPECT_EQ(inBackground(), expected) << fields << " in " << zone;
        }
    }
    // The first row alone would fill the limit many times over. The earliest of all rows come
    // first, so the second row's 5/30 09:00 follows directly on 5/30 08:00.
    rows("[{'hourBegin':8,'dateEnd':'2999/1/1'},{'hourBegin':9}]");
    inBackground();
    EXPECT_EQ(Notifications::scheduled().size(), Notifications::kMost);
    EXPECT_EQ(Notifications::scheduled()[1].time.hour(), 9);
}

TEST_F(Reminders, OfThePlayersStateComeOnce) {
    // The content names the hint whose remaining seconds the task reminder reads.
    ConfigStringData::GetInstance()->SetDataInfo("[{'key':'z_hintKey_task_notification','content':'task'}]");
    rows("[{'group':'apMax'},{'group':'taskDateEnd'}]");
    const auto hint = [](int seconds) { ClientData::instance->myHints.set("task", seconds); };
    EXPECT_EQ(inBackground(), "");
    NotificationsManager::GetInstance()->apMaxTime = DateTime::fromText("2024/5/29 15:30");
    EXPECT_EQ(inBackground(), "5/29 15:30");
    // Three hours from 13:00 is 16:00, and the reminder comes two hours before that, at 14:00.
    // With one hour left that moment has already passed, so it comes at once.
    hint(3 * 3600);
    EXPECT_EQ(inBackground(), "5/29 14:00, 5/29 15:30");
    hint(3600);
    EXPECT_EQ(inBackground(), "5/29 13:00, 5/29 15:30") << "in a second";
    // Now the apMax time of 15:30 is over as well, and a negative hint gives nothing.
    now("2024/5/29 16:00");
    hint(-1);
    EXPECT_EQ(inBackground(), "");
}

TEST_F(Reminders, ComeWhenAnExpeditionHasFilledUp) {
    // 12 steps of 10 minutes fill an expedition in two hours.
    ConfigIntData::GetInstance()->SetDataInfo(
        "[{'key':'2_lobby_expedition_accumulatedMax','content':12},{'key':'2_lobby_expedition_perMinutes','content':10}"
        "]");
    ExpeditionData::GetInstance()->SetDataInfo("[{'id':1},{'id':2}]");
    const auto expedition = [](int id, const char* startTime) {
        auto expedition = New<Expedition>();
        expedition->id = id;
        expedition->startTime = startTime;
        return expedition;
    };
    // Just the first counts: 12:30 plus two hours is 14:30. The others have no start, an id that
    // is not in the table, or were full at 12:00, before now.
    ClientData::instance->myExpedition = {expedition(1, "2024/5/29 12:30"), expedition(2, ""),
                                          expedition(3, "2024/5/29 12:30"), expedition(2, "2024/5/29 10:00")};
    rows("[{'group':'expeditionDone'}]");
    EXPECT_EQ(inBackground(), "5/29 14:30");
}

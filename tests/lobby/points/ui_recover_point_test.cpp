/*
 * Plays the lobby's action point display and two purchase dialogs against a test server whose
 * answers can be made to fail. The fixture walks to the lobby; points() then writes an amount into
 * the client's profile and redraws the display, and time passes in frames. Faults are added before
 * the click or wait that sends the request they are meant for. Results are read from labels, gems,
 * messages and the requests the server received.
 */
#include "lobby/points/ui_recover_point.h"

#include "core/notifications_manager.h"
#include "engine/frame/frame.h"
#include "engine/time/device_clock.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/ui_play_log_consume.h"
#include "lobby/points/ui_recover_point_button.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "net/user_info.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

class UIRecoverPointTest : public RoadTest {
protected:
    UIRecoverPointTest() {
        launch(), reachStart(), reachLobby();
        LobbyMode::OpenUI("prefab", "UITaskPanel", true, false);
        player::waitFor([] { return UILoading::counterV0 == 0; });
        pill = LobbyMode::instance->object().getInChildren<UIRecoverPointButton>();
        player::frames(5);
    }
    static UserInfo& profile() { return *ClientData::instance->myProfile; }
    // As if the server had said so just now.
    void points(double value) {
        // Amount and time belong together: the shown value grows from the stored one with the time
        // since, so an old time would add points.
        profile().point["ap"] = value;
        profile().point_lastupdate["ap"] = ServerClock::serverTime();
        pill->UpdateUI();
    }
    static int gems() { return ClientData::instance->GetGemAmount(1); }
    static void settle() {
        // A failed ASSERT leaves just this helper, so the test that called it goes on.
        ASSERT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }, 60));
        player::frames(3);
    }
    Ref<UIRecoverPointButton> pill;
};

TEST_F(UIRecoverPointTest, CountsDownToTheNextPoint) {
    const int most = profile().GetMaxActionPoint();
    points(12.4);
    // The fraction is dropped from the text. The missing 0.6 of a point, at 180 seconds a point,
    // is 108 seconds, or 1:48.
    EXPECT_EQ(pill->myPoint->text() + "/" + pill->pointMax->text(), "12/" + toText(most));
    EXPECT_EQ(pill->recoverTime->text(), "1:48");
    const double full = (NotificationsManager::GetInstance()->apMaxTime - ServerClock::serverTime()).totalSeconds();
    EXPECT_NEAR(full, 108 + (most - 13) * 180, 1);
    points(most);
    EXPECT_FALSE(pill->recoverTime->object().active());
    EXPECT_TRUE(NotificationsManager::GetInstance()->apMaxTime.isUnset());
}

TEST_F(UIRecoverPointTest, AsksForNewsOnceAPointAndBearsThatNobodyAnswers) {
    DeviceClock::hold();  // it goes with the frames, however fast they are
    ClientData::instance->SetFlag("TutorialEnd");
    player::frames(60);
    // The last 0.01 of a point takes 1.8 seconds, so it falls due within the wait of 5 seconds
    // below.
    points(12.99);
    const size_t before = server.received("GetUserData").size();
    player::waitFor([] { return false; }, 5);
    EXPECT_EQ(server.received("GetUserData").size(), before + 1);
    server.faults.add("status=500@GetUserData*0");
    points(13.99);
    player::waitFor([] { return false; }, 60);
    EXPECT_TRUE(isIn("2_Lobby"));
    EXPECT_EQ(message(), "");
}

TEST_F(UIRecoverPointTest, ARefillCostsMoreEachTimeAndIsPaidOnce) {
    points(10);
    const int before = gems();
    player::click("stamina");
    player::click("yesBtn");
    // A second press straight after the first must not be charged: 30 gems go, not 60.
    player::tryClick("yesBtn");
    settle();
    EXPECT_EQ(gems(), before - 30);
    EXPECT_FALSE(isShown("prefab_UIRecoverPoint"));
    EXPECT_GE(profile().GetActionPoint(), 70);

    // The server has sold it, but nobody heard: the next price shows it.
    server.faults.add("half@RecoverPoint");
    player::click("stamina");
    player::click("yesBtn");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 60));
    player::click("ButtonOK");
    settle();
    // Both refills cost 30, and the dialog now asks 60 for a third, so the sale whose answer was
    // lost has been counted.
    EXPECT_EQ(gems(), before - 60);
    const auto* const dialog = LobbyMode::instance->GetUI("prefab", "UIRecoverPoint")->get<UIRecoverPoint>();
    EXPECT_EQ(dialog->consumeLabel->text(), "60");
    player::key(Key::Escape);
    player::frames(10);

    points(990);
    player::click("stamina");
    EXPECT_NE(message().find("hold more"), std::string::npos) << message();
}

TEST_F(UIRecoverPointTest, OneMoreUseMayBeFree) {
    int done = 0;
    UIPlayLogConsume::Open(DefPointData::Type::sp_randomgoods, [&done] { done++; }, {});
    const auto* const dialog = LobbyMode::instance->GetUI("prefab", "UIPlayLogConsume")->get<UIPlayLogConsume>();
    player::frames(2);
    EXPECT_EQ(dialog->consumeLabel->text(), "20");
    EXPECT_FALSE(dialog->freeHintObject->active());
    EXPECT_EQ(dialog->dailyTimesLabel->text(), "5 of 5 left today");
    // The refusal leaves the dialog open for another try, and the callback runs for the successful
    // one alone: two presses, done is 1.
    server.faults.add("refuse=-1:closed@RecoverPoint");
    player::click("yesBtn");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_NE(message().find("Look again"), std::string::npos) << message();
    player::click("ButtonOK");
    player::click("yesBtn");
    settle();
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(isShown("prefab_UIPlayLogConsume"));
}

TEST_F(UIRecoverPointTest, ADayHasOnlySoManyUses) {
    const auto open = [] {
        UIPlayLogConsume::Open(DefPointData::Type::sp_randomgoods, nullptr, {});
        player::frames(2);
        return LobbyMode::instance->GetUI("prefab", "UIPlayLogConsume")->get<UIPlayLogConsume>();
    };
    for (int left = 5; left > 0; left--) {
        EXPECT_EQ(open()->dailyTimesLabel->text(), toText(left) + " of 5 left today");
        player::click("yesBtn");
        settle();
    }
    EXPECT_EQ(open()->dailyTimesLabel->text(), "0 of 5 left today");
    // With no uses left the press sends nothing, so the server still counts five requests.
    player::click("yesBtn");
    settle();
    EXPECT_EQ(server.received("RecoverPoint").size(), 5u);

    server.shiftClock(24 * 3600);
    ServerClock::SetServerTime(server.now());
    // The dialog is still open and must notice the new day without being opened again.
    const auto* const dialog = LobbyMode::instance->GetUI("prefab", "UIPlayLogConsume")->get<UIPlayLogConsume>();
    EXPECT_TRUE(player::waitFor([&] { return dialog->dailyTimesLabel->text() == "5 of 5 left today"; }, 5));
    player::click("yesBtn");
    settle();
    EXPECT_EQ(server.received("RecoverPoint").size(), 6u);
}

TEST_F(UIRecoverPointTest, NewsComeAlsoWhileTheDevicesClockIsSetBack) {
    ClientData::instance->SetFlag("TutorialEnd");
    player::frames(60);
    // points() stamps server time, so the point due in 1.8 seconds must not wait for the device's
    // clock to catch up a day.
    DeviceClock::set(DeviceClock::now() - TimeSpan::ofDays(1));
    points(12.99);
    const size_t before = server.received("GetUserData").size();
    player::waitFor([] { return false; }, 5);
    EXPECT_EQ(server.received("GetUserData").size(), before + 1);
}

TEST_F(UIRecoverPointTest, ADeviceThatHasSleptShowsThePresent) {
    points(2);
    ASSERT_EQ(pill->myPoint->text(), "2");
    server.findPlayer(profile().UID)->profile().set("point", JsonValue::Object{{"ap", 2}});
    server.shiftClock(8 * 3600);
    // One frame of eight hours stands for the sleep. It is worth 160 points, and the display must
    // stop at the maximum.
    runFrame(8 * 3600);
    EXPECT_TRUE(player::waitFor([&] { return pill->myPoint->text() == pill->pointMax->text(); }, 3))
        << pill->myPoint->text();
}

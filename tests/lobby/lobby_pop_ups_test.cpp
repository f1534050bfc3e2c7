/*
 * Checks what the lobby shows by itself: level-ups, news, the login bonus, notices, banners and
 * guides, and also when pages become visible while the server is slow. The pop-ups come one after
 * the other through a queue, so most tests call shown() and then afterClosing() again and again
 * and compare each step. Time is part of it: the tests move the server's clock, restart the app or
 * reset what the device remembers to make a new day. Tests that want to meet the pop-ups
 * themselves use reachLobby(false).
 */
#include "cards/my_unit_sprite.h"
#include "core/client_config.h"
#include "engine/toolkit/ui_panel.h"
#include "lobby/level_up_ui.h"
#include "lobby/lobby_mode.h"
#include "lobby/ui_banner_panel.h"
#include "masterdata/banner_data.h"
#include "net/battle_result.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/server_util.h"
#include "net/user_info.h"
#include "startup/web_view_page.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_system.h"

// A player who has seen the tutorial.
class LobbyPopUpsTest : public RoadTest {
protected:
    // A new player would be led through the tutorial, which would get in the way of the pop-ups.
    LobbyPopUpsTest() : RoadTest(veteran()) {}

    // What the lobby shows now, once it has come to rest.
    std::string shown() {
        // The frames let the last pop-up close and the next one open. The pages are then tried in
        // a fixed order, and if none is shown the text of the open message is returned, which is
        // empty when the lobby is at rest.
        player::frames(60);
        for (const char* page :
             {"lobbyui_LevelUp_player", "prefab_OshirasePanel", "prefab_UILoginBonus", "prefab_UIPopupBanner"})
            if (isShown(page)) return page;
        return message();
    }
    std::string afterClosing() {
        player::key(Key::Escape);
        return shown();
    }
};

TEST_F(LobbyPopUpsTest, ComeInTheirOrderAndOnceADay) {
    launch(), reachStart();
    // The level-up is told on arrival from these two static values, so they have to be set before
    // the lobby is entered.
    LobbyMode::isLevelUpAnimate = true, LobbyMode::tmpLastLevel = 3;  // a battle has ended so
    reachLobby(false);
    EXPECT_EQ(shown(), "lobbyui_LevelUp_player");
    const auto* const levels = LobbyMode::instance->object().getInChildren<LevelUpUI>();
    EXPECT_EQ(levels->before_level->text(), "3");
    EXPECT_EQ(levels->after_level->text(), toText(ClientData::instance->myProfile->GetLevel()));
    EXPECT_EQ(afterClosing(), "prefab_OshirasePanel");
    EXPECT_EQ(afterClosing(), "prefab_UILoginBonus");
    EXPECT_EQ(afterClosing(), "The lamps are lit, the ledger is open. Have a good evening.");
    EXPECT_EQ(afterClosing(), "prefab_UIPopupBanner");
    EXPECT_TRUE(isShown("pass")) << "the server's own banner sells something";
    // The same page comes a second time, because each banner is a pop-up of its own.
    EXPECT_EQ(afterClosing(), "prefab_UIPopupBanner");

    UIPopManager& queue = *UIPopManager::GetInstance();
    // Adds one more entry behind the banners. Its dialog hands the turn back with TriggerPOPUI()
    // when it is closed; the queue does not go on by itself.
    queue.EnqueueData({.key = "later", .setupFunc = [&queue](auto) {
                           UIPopUp_::Open("", "One more thing", [&queue] { queue.TriggerPOPUI("later"); });
                           return true;
                       }});
    // Following the banner opens a page over the hall. The queue has to wait until that page is
    // closed, and only then does the entry added above appear.
    player::click("follow");
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(isShown("prefab_UIFestival")) << "where the banner leads";
    EXPECT_EQ(afterClosing(), "One more thing") << "the others wait for the player";
    EXPECT_EQ(afterClosing(), "");
    // New user data starts the check for pop-ups again, but all of them were shown today and none
    // may come back.
    LobbyMode::instance->MustTriggerAfterEveryGetUserData();
    EXPECT_EQ(shown(), "");
    // The same must hold after a restart, so what was seen has to outlast the running app.
    restart(), reachStart(), reachLobby(false);
    EXPECT_EQ(shown(), "") << "all of it was seen today";

    // Moves the server a full day on and sends the player through the login again, after which the
    // daily pop-ups are due once more.
    server.shiftClock(24 * 3600);
    ServerUtil::forceReLogin("CrossDays");
    player::click("ok");
    reachStart(), reachLobby(false);
    EXPECT_EQ(shown(), "prefab_OshirasePanel") << "a new day";
    EXPECT_EQ(afterClosing(), "prefab_UILoginBonus");
}

// In the evening, the server's next day has begun, and with it the banners'.
TEST_F(LobbyPopUpsTest, BannersComeWithTheServersDay) {
    // The device lives in another zone than the server, so a day counted by the device's calendar
    // would change at the wrong hour.
    setDeviceZone("America/Los_Angeles");
    launch(), reachStart(), reachLobby();
    // From ten o'clock the server's day ends after 14 hours. With 13 hours it is 23:00 and nothing
    // comes, while the step of 15 hours goes past midnight and brings the banner.
    for (const int hours : {13, 15}) {  // it was ten
        server.shiftClock(hours * 3600);
        // Hands the moved time to the client at once, so the check below does not depend on a
        // reply from the server.
        ServerClock::SetServerTime(server.now());
        LobbyMode::TriggerLobbyPopUp(true);
        EXPECT_EQ(shown(), hours < 14 ? "" : "prefab_UIPopupBanner") << hours;
    }
}

namespace {
struct GuidesTest : RoadTest {
    // Writes the progress of the quests in group "1" straight into the client's data. The server
    // does not learn of it, so it has to be done again after a restart.
    static void pass(int from, int to) {
        for (int quest = from; quest <= to; quest++) ClientData::instance->myQuestProgress["1"].set(toText(quest), {0});
    }
    static void refresh() {
        bool isThere = false;
        // Guides are looked for when user data arrives, so a small request is enough to set that
        // off. ASSERT ends only this helper when the wait fails, and the calling test goes on.
        ServerAPI::GetUserData({"Item"}, false, true, [&] { isThere = true; }, true);
        ASSERT_TRUE(player::waitFor([&] { return isThere; }));
        player::frames(30);
    }
};
}  // namespace

TEST_F(GuidesTest, WaitForTheHallAndComeOnce) {
    launch(), reachStart(), reachLobby();
    player::click("shop"), player::frames(60);
    // The guide is due after these quests, but the shop covers the hall. It must be held back and
    // not lost, since closing the shop brings it up.
    pass(1, 4);
    refresh();
    EXPECT_FALSE(TutorialSystem::InTutorial()) << "the player is elsewhere";
    player::key(Key::Escape);
    ASSERT_TRUE(player::waitFor([] { return isShown("lobbyui_Tutorial_2"); })) << "but back in the hall";
    player::click("tutorialSkip"), player::frames(30);
    refresh();
    EXPECT_FALSE(TutorialSystem::InTutorial()) << "it was skipped";

    // Two more quests make the next guide due. The web view covers the hall in its turn, and the
    // guide may only start after it is closed.
    pass(5, 6);
    LobbyMode::instance->webView->OpenWebview("News", "http://localhost/");  // as banners do
    refresh();
    EXPECT_FALSE(TutorialSystem::InTutorial()) << "it would point below the web page";
    player::click("close"), player::frames(30);
    ASSERT_TRUE(isShown("lobbyui_Tutorial_3"));
    player::frames(60);
    player::click("tapArea");
    player::click("shop");
    ASSERT_TRUE(player::waitFor([] { return !TutorialSystem::InTutorial(); }));
    player::frames(30);
    EXPECT_TRUE(isShown("prefab_UIShopPanel")) << "where it led";
    // The progress is set again after the restart, so the guides would be due if the device had
    // not kept that they are done.
    restart(), reachStart(), reachLobby();
    pass(1, 6);
    refresh();
    EXPECT_FALSE(TutorialSystem::InTutorial()) << "it was followed";
}

// A page can be active and still fully transparent while it waits for its content, so being active
// is not enough to count as seen.
static bool isInSight(const char* name) {
    const Ref<Object> page = LobbyMode::instance->GetUI("prefab", name);
    return page && page->active() && page->get<UIPanel>()->alpha() > 0;
}

// For how many frames a page can be seen without anybody's face on it.
static int seenEmpty(const char* name) {
    int frames = 0;
    for (int i = 0; i < 30; i++) {
        player::frames(1);
        // Frames in which the page is out of sight do not count. A result of 0 therefore also
        // comes from a page that never appeared, and the tests check separately that it is there.
        if (!isInSight(name)) continue;
        bool hasRows = false;
        LobbyMode::instance->GetUI("prefab", name)->eachInChildren<MyUnitSprite>([&](const auto& face) {
            // Faces may exist below the page while they or a parent are switched off. Only one
            // that is active in the scene counts as content.
            hasRows |= face.object().isActiveInScene();
        });
        frames += !hasRows;
    }
    return frames;
}

// A sheet without anything on it is never seen, whether the page waits for the server or comes back.
TEST_F(LobbyPopUpsTest, PagesAreSeenWithWhatTheyShow) {
    launch(), reachStart(), reachLobby();
    player::click("friends");
    EXPECT_EQ(seenEmpty("UISocialPanel"), 0);
    EXPECT_TRUE(isShown("prefab_UISocialPanel"));
    player::key(Key::Escape), player::frames(30);
    player::click("companions");
    EXPECT_EQ(seenEmpty("UICardPanel"), 0);
    // Goes from the list to another page and back. The list has to refill before it is seen again,
    // not only at its first opening.
    player::click("00000001.00_00001004"), player::frames(60);
    player::key(Key::Escape);
    EXPECT_EQ(seenEmpty("UICardPanel"), 0);
    EXPECT_TRUE(isShown("prefab_UICardPanel"));
}

TEST_F(LobbyPopUpsTest, OnASlowLinePagesComeWithTheirReplyAndKnownOnesBeforeIt) {
    launch(), reachStart(), reachLobby();
    const auto isWaiting = [] { return UILoading::counterV0 > 0; };
    // Nobody is answered while this has the turn.
    const auto hold = [this] { return server.findPlayer(LocalDataCacheObject::account()); };
    // Clears the record of requests, so the count further down belongs to the clicks of this test.
    server.forgetReceived();
    {
        // The reply is held back until the end of this block. Nothing is known about the friends
        // yet, so the page must stay out of sight while the loading goes on.
        const auto held = hold();
        player::click("friends");
        EXPECT_EQ(seenEmpty("UISocialPanel"), 0);
        EXPECT_TRUE(isWaiting() && !isInSight("UISocialPanel")) << "the hall stays";
        EXPECT_FALSE(player::tryClick("friends")) << "one tap is enough";
    }
    ASSERT_TRUE(player::waitFor([] { return isInSight("UISocialPanel"); }));
    EXPECT_EQ(seenEmpty("UISocialPanel"), 0);
    // The second tap was turned away during the wait, so exactly one request may have arrived.
    EXPECT_EQ(server.received("GetFriendList").size(), 1u);

    player::key(Key::Escape), player::frames(30);
    {
        // The reply is held back again, but the friends are known from the first visit. This time
        // the page is seen at once while the new request is still open.
        const auto held = hold();
        player::click("friends");
        EXPECT_EQ(seenEmpty("UISocialPanel"), 0);
        EXPECT_TRUE(isWaiting() && isInSight("UISocialPanel")) << "with the friends that are known";
    }
    ASSERT_TRUE(player::waitFor([&] { return !isWaiting(); }));
    player::key(Key::Escape), player::frames(30);

    // Here the reply fails. The page must not be seen empty behind the message, and it has to be
    // closed once the message is answered.
    server.faults.add("status=500@GetShopList");
    player::click("shop");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::frames(10);
    EXPECT_FALSE(isInSight("UIShopPanel")) << "nothing has come";
    player::click("ButtonOK"), player::frames(10);
    EXPECT_FALSE(isShown("prefab_UIShopPanel"));
}

TEST_F(LobbyPopUpsTest, ANoticeThatTheServerCannotTakeBackLetsTheNextOneCome) {
    for (const char* const fault : {"refuse=-1@SetNotifyFinish", "status=500@SetNotifyFinish"}) {
        server.faults.clear();
        server.faults.add(fault);
        restart(), reachStart();
        // Empties the dates of the last showing for this player. Without it the second round would
        // find the pop-ups already seen today.
        for (const auto key :
             {ClientConfigKey::ForString::lastUpdate_announcement, ClientConfigKey::ForString::lastUpdate_lobbyPopUp})
            ClientConfig::Set(ofPlayer(key), Text(""));
        reachLobby(false);
        EXPECT_EQ(shown(), "prefab_OshirasePanel");
        EXPECT_EQ(afterClosing(), "prefab_UILoginBonus");
        EXPECT_EQ(afterClosing(), "The lamps are lit, the ledger is open. Have a good evening.") << fault;
        // Closing the notice tells the server, which fails and brings up a message of its own.
        // That message stands between the notice and the banner, so one more press of the back key
        // is needed.
        EXPECT_NE(afterClosing(), "prefab_UIPopupBanner") << fault;
        EXPECT_EQ(afterClosing(), "prefab_UIPopupBanner") << fault;
    }
}

TEST_F(LobbyPopUpsTest, ALevelThatWasReachedInTheHallIsToldAtOnce) {
    launch(), reachStart(), reachLobby();
    const auto sweep = New<BattleResult>();
    // The sweep is said to have earned all the experience the player has. Without it he had 0, so
    // the level before must be 1.
    sweep->experience_player = ClientData::instance->myProfile->experience;  // all there is
    ASSERT_TRUE(LobbyMode::OpenRewardSettleUI("2_lobby_questInfo_MopUpFinish", sweep, "onlyExp_", nullptr));
    // The condition never holds, so this simply lets time pass until the page has played to its
    // end and can be closed.
    player::waitFor([] { return false; }, 20);
    player::click("closeBtn");
    EXPECT_EQ(shown(), "lobbyui_LevelUp_player");
    EXPECT_EQ(LobbyMode::instance->object().getInChildren<LevelUpUI>()->before_level->text(), "1");
}

TEST_F(LobbyPopUpsTest, BannersGoToAndFroUnlessTheyAreDragged) {
    launch(), reachStart(), reachLobby();
    const auto* const banners = LobbyMode::instance->object().getInChildren<UIBannerPanel>();
    const auto view = [&] { return banners->centerController->GetActiveIndex(); };
    ASSERT_EQ(banners->scrollView->counter(), 3);
    std::vector<int> seen{view()};
    // A view is added only when it differs from the last one, so the list holds the changes and
    // not the time between them.
    while (seen.size() < 5) {
        ASSERT_TRUE(player::waitFor([&] { return view() != seen.back(); }, 8));
        seen.push_back(view());
    }
    // With three banners the row turns round at its end: after 2 comes 1, not 0.
    EXPECT_EQ(seen, std::vector<int>({0, 1, 2, 1, 0}));
}

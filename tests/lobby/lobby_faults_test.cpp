/*
 * Breaks the server's replies to what the lobby's pages ask for and checks that the player always
 * gets back to a usable hall. A table of requests is crossed with a list of faults, and after each
 * pair isHome() is polled until nothing loads, no message is open and the hall is in front. All
 * pairs run in one session, so a lock, message or page left behind by one of them would spoil the
 * next.
 */
#include "lobby/command_manager.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "lobby/points/ui_play_log_consume.h"
#include "lobby/points/ui_recover_point.h"
#include "lobby/profile_personal.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_manager.h"

// Whatever becomes of what the lobby's pages ask for, the player reads his messages, turns back and has the hall again.
struct LobbyFaultsTest : RoadTest {
    LobbyFaultsTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    // This is a condition for waitFor(), but it also acts: each call answers open dialogs and, if
    // a page is still in front, presses the back key once. It gives up early while something loads
    // or a message is open, so the back key is pressed only when a page is all that is left.
    // Pop-ups still in the queue also count as not being home.
    static bool isHome() {
        for (const char* answer : {"ButtonOK", "ButtonNo"}) player::tryClick(answer);
        if (UILoading::counterV0 > 0 || !message().empty()) return false;
        if (Hall::IsHome()) return !UIPopManager::GetInstance()->IsPopping();
        player::key(Key::Escape);
        return false;
    }
};

TEST_F(LobbyFaultsTest, NothingStaysBlocked) {
    // Pairs a request with an action that causes it. The endpoint is used both to aim the fault
    // and to count what the server received.
    struct Case {
        const char* endpoint;
        std::function<void()> ask;
    };
    const Case cases[] = {
        {"GetTaskList", [] { LobbyMode::OpenUI("prefab", "UITaskPanel", true, false); }},
        {"GetTaskList", [] { CommandManager::Execute(CommandData(CommandType::TASK_GROUP, -1, -1)); }},
        {"GetWebviewContent", [] { LobbyMode::TriggerAnnouncement(true); }},
        {"RecoverPoint",
         [] {
             UIRecoverPoint::Open(DefPointData::Type::ap, nullptr);
             player::click("yesBtn");
         }},
        {"RecoverPoint",
         [] {
             UIPlayLogConsume::Open(DefPointData::Type::sp_randomgoods, nullptr, {});
             player::click("yesBtn");
         }},
        {"ChangeProfile",
         [] {
             ProfilePersonal::Show(ClientData::instance->myProfile->UID);
             player::frames(3);
             // The page is looked up only after a few frames, because Show() has to bring it into
             // the lobby first.
             LobbyMode::instance->object().getInChildren<ProfilePersonal>()->ChangeIntro();
             player::click("Input"), player::type("x"), player::click("ButtonYes");
         }},
    };
    for (const Case& c : cases)
        for (const char* const fault : {"refuse=-2:no", "refuse=-5", "empty", "half", "status=500", "slow=1"}) {
            SCOPED_TRACE(std::string(fault) + "@" + c.endpoint);
            server.faults.clear();
            server.faults.add(std::string(fault) + "@" + c.endpoint);
            // The same endpoint is asked again in later runs, so only a count above the one from
            // before shows that this action really sent its request.
            const size_t before = server.received(c.endpoint).size();
            c.ask();
            ASSERT_TRUE(player::waitFor([&] { return server.received(c.endpoint).size() > before; }));
            // The back key comes right after the request has arrived, when the page may still be
            // waiting for its reply. Leaving at that moment must not lock the lobby either.
            player::key(Key::Escape);  // too early
            ASSERT_TRUE(player::waitFor(isHome, 120)) << message() << " " << UILoading::counterV0;
            // Getting home must not be done by leaving the scene, for example by a fall back to
            // the start.
            EXPECT_TRUE(isIn("2_Lobby"));
        }
}

// The clicks carry this test. It goes from a quest through a command to another page and back, and
// the last click needs the hall's own button to be within reach.
TEST_F(LobbyFaultsTest, TheHallIsThereAfterTheWayFromAQuestToAThing) {
    player::click("areas");
    player::click("enterArea");
    CommandManager::Execute(CommandData(CommandType::MOBUP, 10031, -1));
    player::click("mopUpBtn");
    player::click("back");
    player::click("settings");
}

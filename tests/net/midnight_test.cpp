/*
 * Plays the client against a server whose clock can be moved, and checks what a new day does to
 * whatever is on the screen. In general the player may finish what he has begun, and the next
 * fresh step from the hall leads to the notice that he must log in again. The fixture brings a
 * veteran into the hall, and each test then sets an hour, acts, and lets the night pass by isDay,
 * which also tells the client the time, or by sleep, which does not.
 */
#include <algorithm>

#include "app/steps.h"
#include "core/client_config.h"
#include "engine/base/error.h"
#include "engine/frame/frame.h"
#include "lobby/lobby_mode.h"
#include "net/local_data_cache_object.h"
#include "net/new_day.h"
#include "net/server_clock.h"
#include "tests/support/pages.h"
#include "tests/support/road.h"

namespace {

struct MidnightTest : RoadTest {
    MidnightTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        // The hall has to come to rest first. What can be tapped now is remembered as its mark,
        // and goHome compares against it.
        player::frames(180);
        hall = Hand::clickable();
    }
    void isAt(double hours) {  // after ten o'clock of the first day
        server.shiftClock(hours * 3600);
        ServerClock::SetServerTime(server.now());
    }
    void isDay(int days) { isAt(days * 24); }
    // Shifts count from the start and not from the last one, hence the `from`. The client only
    // lives through one very long frame: sleep(0, 20) leads from ten o'clock to six the next
    // morning without a word from the server.
    void sleep(double from, double hours) {
        server.shiftClock((from + hours) * 3600);
        runFrame(hours * 3600);
    }
    void sleepLong() { sleep(0, 20); }
    using Taps = std::vector<std::pair<std::string, std::string>>;
    static void play(Taps::const_iterator from, Taps::const_iterator to) {
        Steps steps({from, to});
        while (steps.go()) player::frames(1);
    }
    static bool hasResult() { return isShown("starSection"); }
    static void fightUntil(const std::function<bool()>& isOver) {
        ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
        LobbyMode::EnterBattleInit(1, 1, "normal", nullptr, nullptr);
        ASSERT_TRUE(player::waitFor([&] { return tapThroughStory(), isOver(); }, 300)) << message();
    }
    // Ten tries with Escape, then the test is marked as failed and the game started anew, so that
    // the steps after it still begin in the hall. A call to this at the end of a test is therefore
    // a check too.
    void goHome() {
        for (int i = 0; i < 10 && Hand::clickable() != hall; i++) {
            player::key(Key::Escape), player::frames(40);
            player::tryClick("EventMode/ButtonYes");  // a story is skipped only on purpose
        }
        if (Hand::clickable() != hall)
            ADD_FAILURE() << "no way back: " << Hand::clickable() << message(), restart(), reachStart(), reachLobby();
    }
    std::string hall;  // what one can tap there
};

}  // namespace

// A device that has slept does not know the time before the server answers.
TEST_F(MidnightTest, IsNoticedByTheFirstTapOnAPageAfterANightsSleep) {
    sleepLong();
    player::click("shop");
    EXPECT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
    // The new day is noticed before the tap sends its request, so no list of the old day is
    // fetched.
    EXPECT_TRUE(server.received("GetShopList").empty());
}

// The pictures on the way to the hall wait for a tap, while the data that came with the log-in grow old.
TEST_F(MidnightTest, BeforeTheHallLeavesTheGreetingsToTheNextLogIn) {
    restart(), reachStart();
    player::click("StartButton");
    ASSERT_TRUE(player::waitFor([] { return isShown("GoNextSceneButton"); }));
    sleepLong(), player::frames(60);
    player::click("GoNextSceneButton");
    EXPECT_TRUE(player::waitFor([this] { return Hand::clickable() == hall; })) << Hand::clickable();
    player::click("shop");
    EXPECT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
}

// The draw is opened before the night and confirmed after it. It must run to its end, and goHome
// fails if the player is led elsewhere.
TEST_F(MidnightTest, LeavesADrawAloneAfterANightsSleep) {
    player::click("ferry"), player::frames(240);
    sleepLong();
    for (const char* tap : {"gachaOne", "ButtonYes", "skipBtnObj", "ok"}) player::click(tap);
    player::frames(120);
    goHome();
}

TEST_F(MidnightTest, IsGreetedWithWhatTheNewLogInBrings) {
    isDay(1);
    // Merely standing in the hall must not throw the player out, however many frames pass; only
    // the tap does.
    player::frames(200 * 60);
    EXPECT_EQ(Hand::clickable(), hall);
    player::click("shop"), player::click("ok");
    reachStart(), reachLobby(false);
    EXPECT_TRUE(player::waitFor([] { return isShown("prefab_OshirasePanel"); }));
}

TEST_F(MidnightTest, InABattleIsGreetedInTheNextLobby) {
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    LobbyMode::EnterBattleInit(1, 1, "normal", nullptr, nullptr);
    ASSERT_TRUE(player::waitFor([] { return !isIn("2_Lobby"); })) << message();
    isDay(1);
    const auto isBack = [] {
        // At most one button is tapped in each round, the first that is there, since a tap may
        // change the page under the others.
        for (const char* tap : {"ButtonOK", "skipBtn", "continueBtn", "bt_backLobbyBtn"})
            if (player::tryClick(tap)) break;
        return isIn("2_Lobby") && isShown("prefab_OshirasePanel");
    };
    EXPECT_TRUE(player::waitFor(isBack, 300)) << Hand::clickable();
    EXPECT_FALSE(isNewDay());
}

// The hall asks for the day's gift before the server has told the time again; the battle's report may have been
// answered in the evening.
TEST_F(MidnightTest, WhileABattlesResultLiesThereBringsItsGift) {
    server.faults.add("slow=2@GetServerTime*0");
    const auto logIns = [this] {
        return server.findPlayer(LocalDataCacheObject::account())->object("loginDays").get("week").integer();
    };
    const auto isReported = [this] { return !server.received("ExitBattle").empty(); };
    struct Night {
        double from, hours;
        std::function<bool()> isOver;
    };
    // In the first night the battle is reported at 23:42 and the sleep ends at 0:18. In the second
    // it is 22:00 of the next day, and the player sleeps until 8:00 on the result page. The second
    // cannot wait for a report, because the one from the first is still in the server's list.
    for (const auto& [from, hours, isOver] : {Night{13.7, 0.6, isReported}, {36, 10, hasResult}}) {
        SCOPED_TRACE(from);
        isAt(from);
        // The server answers in the evening, but the reply reaches the client only after the
        // sleep.
        server.faults.add("late=0.2@ExitBattle");
        fightUntil(isOver);
        const int64_t before = logIns();
        sleep(from, hours);
        EXPECT_TRUE(player::waitFor([] {
            player::tryClick("continueBtn"), player::tryClick("bt_backLobbyBtn");
            return isShown("prefab_OshirasePanel");
        })) << Hand::clickable();
        EXPECT_EQ(logIns(), before + 1);
        EXPECT_TRUE(player::waitFor([] { return player::key(Key::Escape), isShown("prefab_UILoginBonus"); }));
        goHome();
    }
}

// The player comes from a battle into the hall before he hears of it.
TEST_F(MidnightTest, StrikesAgainWhenTheServersClockWasSetBack) {
    server.faults.add("slow=2@GetServerTime");
    isAt(13.7);
    fightUntil(hasResult);
    // The client has seen 23:42 and sleeps 0.6 hours, so by its own count it is 0:18. The server's
    // clock, set back by an hour, says 23:18, and no new day has begun there.
    sleep(12.7, 0.6);
    EXPECT_TRUE(player::waitFor([] {
        player::tryClick("continueBtn"), player::tryClick("bt_backLobbyBtn");
        return isIn("2_Lobby") && !isShown("customBlackBlocker");
    })) << Hand::clickable();
    goHome();
    // Now the server too comes to 0:18. That midnight must be noticed although the client believed
    // in one before.
    sleep(13.3, 1);
    player::click("shop");
    EXPECT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
}

// The reply was written in the evening, and comes after the first one of the morning.
TEST_F(MidnightTest, IsNotForgottenForAnEveningsReply) {
    isAt(13.5);
    server.faults.add("late=1@GetTaskList");
    // Ten frames are enough to send the request but not to get the reply, which is a second late.
    player::click("missions"), player::frames(10);
    sleep(13.5, 9);
    player::frames(120);
    goHome();
    player::click("ferry");
    EXPECT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
}

TEST_F(MidnightTest, LetsThePlayerEndWhatHeIsInTheMiddleOf) {
    // Each page names the call expected after midnight and the taps around it; "NewDay" stands for
    // being sent to log in again. Every page needs a "midnight" step, since the second half begins
    // right behind it.
    for (const auto& [call, steps] : readPages("tests/net/midnight.txt")) {
        std::string all;
        for (const auto& [what, value] : steps) all += " --" + what + " " + value;
        SCOPED_TRACE(call + all);
        const auto midnight = std::ranges::find(steps, "midnight", &Taps::value_type::first);
        // A step that cannot be done fails its own page only, and the clock is still set back for
        // the next.
        try {
            play(steps.begin(), midnight);
            isDay(1);
            // The call may have been made before midnight already, so only an increase counts.
            const size_t before = server.received(call).size();
            play(midnight + 1, steps.end());
            player::frames(60);
            if (call == "NewDay") {
                ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); })) << message();
                player::click("ok");
                reachStart(), reachLobby();
            } else {
                EXPECT_GT(server.received(call).size(), before) << message();
                // The new day is still pending here: the call went through, and the player was not
                // interrupted for it.
                EXPECT_TRUE(isIn("2_Lobby") && isNewDay());
            }
        } catch (const GameError& e) {
            ADD_FAILURE() << e.what();
        }
        isDay(0);
        ServerClock::UpdateLastUpdateTime();  // as after a log-in
        goHome();
    }
}

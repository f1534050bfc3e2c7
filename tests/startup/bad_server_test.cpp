/*
 * Puts the client through lost, late, garbled and refused replies and checks that the player still
 * gets back to a lobby that works. goWrong() and ask() draw from one seeded dice, so a run makes
 * the same choices each time. findsTheLobby() then acts like a patient player who presses whatever
 * button is offered. Several tests tighten the static limits of Transfers, which the fixture
 * remembers when it is made and puts back when it goes.
 */
#include <random>

#include "app/steps.h"
#include "engine/text/text_tools.h"
#include "engine/web/transfers.h"
#include "net/server_api.h"
#include "startup/ui_captcha.h"
#include "tests/support/road.h"

// A player in the lobby, whose server does everything wrong that a server can do.
class BadServerTest : public RoadTest {
protected:
    // The limits are static and would otherwise follow into the next test, even after one that
    // broke off early.
    ~BadServerTest() override {
        Transfers::silenceLimit = patience;
        Transfers::callLimit = callLimit;
        Transfers::largestReply = largestReply;
    }

    // From 0 to n - 1, so n must be above 0; below(3) == 0 is true about once in three.
    int below(int n) { return int(dice() % unsigned(n)); }

    // Each kind of trouble has its own throw, so several can come in one round. Over 60 rounds
    // that makes about 20 faults, 3 losses of all sessions, 2 captchas and 2 shifts of the clock
    // by 0 to 320000.
    void goWrong() {
        // Split at blanks, so no fault in this list may contain one.
        static const List<Text> faults = split(
            "error=401 error=401*13 error=800 error=x maintenance empty*6 null broken garbled status=500 refuse=-3:no "
            "slow=0.05*9 slow=2 slow=0.2@CreateSession error=401@CreateSession broken@CreateSession "
            "empty@CreateSession*9",
            " ");
        if (below(3) == 0) server.faults.add(faults[size_t(below(faults.count()))]);
        if (below(20) == 0) server.forgetSessions();
        if (below(30) == 0) server.captcha("0");
        if (below(30) == 0) server.shiftClock(below(9) * 40000);
    }

    void ask() {
        // Nobody waits for these answers, so calls of several rounds can overlap.
        static const std::vector<std::function<void()>> calls{
            [] { ServerAPI::RareUpCard("c1", nullptr); },
            [] { ServerAPI::BuyGoods(1, 2, 3, nullptr); },
            [] { ServerAPI::GetShopList(nullptr); },
            [] { ServerAPI::GetMiniGameData("combocombat", nullptr); },
            [] { ServerAPI::GetServerTime(nullptr); },
            [] { ServerAPI::GetUserData({"Item"}, false, true, nullptr, false); },
            [] { ServerAPI::GetUserData({"Item"}, true, true, nullptr, true); },
            [] { ServerAPI::SetFlag("a", nullptr), ServerAPI::SetFlag("b", nullptr); },
        };
        calls[dice() % calls.size()]();
    }

    static void solveCaptcha() {
        if (!UICaptcha::instance || !UICaptcha::instance->isChecking) return;
        // Puts the picture where the check expects it, so the check can pass.
        UICaptcha::instance->captchaImgRoot->position({0, 0});
        player::tryClick("captchaRoot/check");
    }

    static bool findsTheLobby() {
        return player::waitFor(
            [] {
                // Tries every button on each pass, for dialogs can come in any order. The lobby
                // counts only when no message covers it.
                for (const char* way :
                     {"done", "ButtonOK", "ButtonYes", "GoNextSceneButton", "StartButton", "relogin/ok"})
                    player::tryClick(way);
                tapThroughStory();
                solveCaptcha();
                return isIn("2_Lobby") && message().empty();
            },
            200);
    }

    const double patience = Transfers::silenceLimit, callLimit = Transfers::callLimit;
    const size_t largestReply = Transfers::largestReply;
    // A fixed seed, so that a failure can be repeated.
    std::mt19937 dice{1};
};

TEST_F(BadServerTest, ThePlayerGetsBackToALobbyThatWorks) {
    launch();
    reachStart();
    reachLobby();
    Transfers::silenceLimit = 0.5;
    for (int i = 0; i < 60; i++) {
        goWrong();
        ask();
        player::frames(below(30));
        if (below(2)) solveCaptcha();
    }
    // Ends the troubles, but forgotten sessions and a shifted clock remain for the client to get
    // over.
    server.faults.clear();
    server.captcha("");
    Transfers::silenceLimit = patience;

    ASSERT_TRUE(findsTheLobby());
    std::string answers;
    const auto note = [&](ServerAPI::Response response) { answers += response->IsFailed ? "failed " : "ok "; };
    // Repeated until BuyGoods takes the call, as it may turn one down at first.
    ASSERT_TRUE(player::waitFor([&] { return ServerAPI::BuyGoods(1, 2, 3, note); }));
    ServerAPI::SetFlag("after", note);
    ASSERT_TRUE(player::waitFor([&] { return answers == "ok ok "; })) << answers;
}

TEST_F(BadServerTest, AFirstStartWhoseRepliesAreLostMakesOneAccount) {
    // The server may have players already, so only the growth is compared.
    const size_t before = server.players().size();
    for (const char* lost : {"half@Login", "half@CreateAvatar", "half@GetUserData"}) server.faults.add(lost);
    launch();
    ASSERT_TRUE(findsTheLobby());
    EXPECT_EQ(server.players().size(), before + 1);
    // The reply was lost but the character was made, so the client must not ask for it a second
    // time.
    EXPECT_EQ(server.received("CreateAvatar").size(), 1u);
}

TEST_F(BadServerTest, RepliesWithoutAnEndAreToldAndLeaveAWayOn) {
    const auto isTold = [](const char* words) {
        return player::waitFor([&] { return message().find(words) != std::string::npos; }, 100);
    };
    // Ten bytes are too few for the replies of the start, so it fails until the limit is put back.
    Transfers::largestReply = 10;
    launch();
    player::click("done");
    ASSERT_TRUE(isTold("could not be reached")) << message();
    Transfers::largestReply = largestReply;
    player::click("ButtonOK");
    ASSERT_TRUE(player::waitFor([] { return isShown("StartButton"); })) << message();

    // A reply held up for 0.3 outlasts this limit on the whole call.
    Transfers::callLimit = 0.05;
    server.faults.add("slow=0.3@Login*0");
    player::click("StartButton");
    ASSERT_TRUE(isTold("Login failed")) << message();
    Transfers::callLimit = callLimit;
    server.faults.clear();
    player::click("ButtonOK");
    reachLobby();
}

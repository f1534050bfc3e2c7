/*
 * Plays the way from the title to the game: login, puzzle, terms of use, first name and version
 * check. The test server is told beforehand how to answer, then the player's clicks are made and
 * the resulting message or scene is awaited. Scenes are told apart by name, and a new player goes
 * to the avatar scene before the lobby. What the server received shows whether a login was sent at
 * all.
 */
#include "engine/device/system_browser.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "startup/title_mode.h"
#include "startup/ui_captcha.h"
#include "tests/support/road.h"

class TitleLoginTest : public RoadTest {
protected:
    // Waits for the web view, because the page is built after the click. The start button has to
    // be hidden while the terms are open.
    static void openTerms() {
        player::click("menuButton");
        player::click("userTreatyBtn");
        ASSERT_TRUE(player::waitFor([] { return TitleMode::instance->webViewPage->webView != nullptr; }));
        EXPECT_FALSE(isShown("StartButton"));
    }
    void start() {
        launch();
        reachStart();
        player::click("StartButton");
    }
};

TEST_F(TitleLoginTest, AFailedLoginTellsWhyAndMayBeRepeated) {
    launch();
    reachStart();
    // Each pair holds a fault and the whole message it must lead to. Transport errors and
    // unreadable answers share one text, while a refusal adds the server's own words, in the
    // player's language if it sends several. Code 0 still fails when no account comes with it.
    const std::pair<const char*, const char*> cases[] = {
        {"status=500@Login", "Login failed.\nPlease check your connection and try again."},
        {"garbled@Login", "Login failed.\nPlease check your connection and try again."},
        {"maintenance@Login", "Login failed. Please try again.\n伺服器維護中\nThe server is closed for maintenance."},
        {"refuse=-1:The port is closed.@Login", "Login failed. Please try again.\nThe port is closed."},
        {"refuse=-1:@{\"en\":\"At low tide\",\"tc\":\"x\"}@Login", "Login failed. Please try again.\nAt low tide"},
        {"refuse=0@Login", "Login failed. Please try again."},  // without an account
        {"refuse=-3@Login", "Login failed. Please try again.\nOur support team can help: case W-1024\nPlayer ID: None"},
    };
    for (const auto& [fault, expected] : cases) {
        SCOPED_TRACE(fault);
        // A fault is used up by one login: none is taken back here, and reachLobby still gets
        // through at the end.
        server.faults.add(fault);
        player::click("StartButton");
        ASSERT_TRUE(player::waitFor([] { return isShown("ButtonOK"); }));
        EXPECT_EQ(message(), expected);
        EXPECT_FALSE(isShown("StartButton"));
        player::click("ButtonOK");
    }
    reachLobby();
}

TEST_F(TitleLoginTest, APuzzleStandsBeforeTheLogin) {
    server.captcha("120");
    start();
    ASSERT_TRUE(player::waitFor([] { return isShown("captchaRoot"); }));
    // Both wrong answers are awaited by their text, so the next one is not given before the last
    // was judged. The third and last try is the right one.
    for (const char* answer : {"Not quite! Try 1 of 3", "Not quite! Try 2 of 3"}) {
        answerCaptcha(0.9f);
        ASSERT_TRUE(player::waitFor([&] { return UICaptcha::instance->msgPop->Message->text() == answer; }));
    }
    answerCaptcha(0.62f);
    ASSERT_TRUE(player::waitFor([] { return isIn("1_Download_Avatar"); }));
}

// All that may stand between a new player and the hall, one after the other.
TEST_F(TitleLoginTest, ANewPlayerFindsTheWayFromTheSplashToTheHall) {
    server.captcha("120");
    // The refusal hits the first name sent, so the second attempt passes.
    server.faults.add("refuse=-110:It is taken.@CreateAvatar");
    launch();
    player::click("done");  // the first settings
    ASSERT_TRUE(player::waitFor([] { return isShown("StartButton"); }));
    openTerms();
    player::click("agree");
    player::click("accept");
    // Accepting the terms goes straight on to the puzzle, with no click on the start button.
    ASSERT_TRUE(player::waitFor([] { return isShown("captchaRoot"); }));
    answerCaptcha(0.62f);
    ASSERT_TRUE(player::waitFor([] { return isIn("1_Download_Avatar") && !message().empty(); }));
    server.captcha("");  // or each further session would ask for one
    EXPECT_NE(message().find("MB"), std::string::npos) << message();
    player::click("ButtonOK");
    // Clicks whatever moves the story on at each poll and then checks the condition. Buttons that
    // are not there are passed over, so the order of talks, choices and taps does not matter.
    const auto readUntil = [](const std::function<bool()>& condition) {
        return player::waitFor([&] {
            for (const char* way : {"GoNextSceneButton", "EventOptionScrollView/000000", "EventMode/tap"})
                player::tryClick(way);
            return condition();
        });
    };
    ASSERT_TRUE(readUntil([] { return isShown("AvatarName"); }));
    player::type("Mira");
    player::click("AvatarName/ButtonOK");
    ASSERT_TRUE(player::waitFor([] { return isShown("MsgNoReply"); })) << "the name is taken";
    // The field keeps what was typed before the refusal, so "Mira" and "bel" make the "Mirabel"
    // expected at the end.
    player::type("bel");
    player::click("AvatarName/ButtonOK");
    ASSERT_TRUE(readUntil([] { return isIn("2_Lobby"); }));
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("areas"); }));
    EXPECT_EQ(ClientData::instance->myProfile->name, "Mirabel");
}

TEST_F(TitleLoginTest, TheTermsHaveToBeAccepted) {
    launch();
    reachStart();
    openTerms();
    player::click("decline");
    EXPECT_TRUE(isShown("StartButton"));

    openTerms();
    EXPECT_TRUE(player::waitFor([] { return isShown("heading"); })) << "the page can be read";
    // The second click takes the tick away again, so accepting is refused and no login may reach
    // the server. One more click sets it for good.
    player::click("agree");
    player::click("agree");
    player::click("accept");
    EXPECT_EQ(message(), "Please accept the terms of use to play.");
    player::click("ButtonOK");
    EXPECT_TRUE(server.received("Login").empty());
    player::click("agree");
    player::click("accept");
    ASSERT_TRUE(player::waitFor([] { return isIn("1_Download_Avatar"); }));
}

// The second part of a version has to be the server's or newer; the third never matters.
TEST_F(TitleLoginTest, AnOldClientIsSentToTheStore) {
    struct Case {
        const char* server;
        bool isGood;
    };
    // The client passes as 1.0. A server at 1.0.7 differs in the third part alone, 1.1.0 is ahead
    // in the second, and 2.0.0 and 0.0.0 differ in the first. "1" has no second part to compare
    // and is refused.
    for (const Case& c : {Case{"1.0.7", true}, {"1.1.0", false}, {"2.0.0", false}, {"0.0.0", false}, {"1", false}}) {
        SCOPED_TRACE(c.server);
        std::string opened;
        server.clientVersion(c.server);
        restart();
        SystemBrowser::opener([&](const std::string& address) { return opened = address, true; });
        if (c.isGood) {
            reachStart();
            continue;
        }
        // The first settings may stand before the message, so whichever comes first is awaited and
        // "done" is clicked if it is there.
        player::waitFor([] { return isShown("done") || isShown("ButtonOK"); });
        player::tryClick("done");
        ASSERT_TRUE(player::waitFor([] { return isShown("ButtonOK"); }));
        EXPECT_EQ(message(),
                  std::string("A new version (") + c.server + ") is out.\nPlease update the game to play on.");
        player::click("ButtonOK");
        EXPECT_TRUE(opened.ends_with("/store")) << opened;
        // Some seconds after the store was opened the old client must still have no way to start.
        player::frames(200);
        EXPECT_FALSE(isShown("StartButton"));
    }
}

/*
 * Checks how sessions are opened, shared, renewed and refused. A call that needs a session opens
 * one if there is none, which may mean solving a captcha on the way, and gets a new one when the
 * server no longer knows the old. A forced login stops all this until allowLogin is called. The
 * tests count the CreateSession requests and read the global reason of the forced login to see
 * which way a call has gone.
 */
#include "engine/base/reset.h"
#include "engine/scene/object.h"
#include "net/server_api.h"
#include "startup/force_re_login_mode.h"
#include "startup/ui_captcha.h"
#include "tests/support/online.h"

class SessionTest : public OnlineTest {
protected:
    // Gives the captcha the two parts it works with here: the piece to slide and the blocker that
    // covers the screen below.
    static void makeDialog() {
        Object& dialog = Object::make("dialog");
        auto& captcha = dialog.add<UICaptcha>();
        captcha.captchaImgRoot = Object::make("piece", dialog);
        captcha.blocker = Object::make("blocker", dialog);
    }
    // Plays until the dialog is open, then slides the piece to that distance from the hole.
    static void solve(float distance) {
        // The instance may not exist yet, and an answer makes sense only while a check is running,
        // so both are waited for.
        ASSERT_TRUE(player::waitFor([] { return UICaptcha::instance && UICaptcha::instance->isChecking; }));
        UICaptcha::instance->captchaImgRoot->position({distance, 0});
        UICaptcha::instance->CheckCaptcha();
    }
};

TEST_F(SessionTest, OneSessionServesAllCallsButThoseThatNeedNone) {
    call("GetShopList");
    call("GetTaskList");
    call("GetClientInfo");
    // The first call opened the session, the second shared it and GetClientInfo needed none. The
    // Login below opens a second one although the first still exists.
    EXPECT_EQ(server.received("CreateSession").size(), 1u);
    EXPECT_TRUE(server.received("GetTaskList")[0].hadSession);
    EXPECT_FALSE(server.received("GetClientInfo")[0].hadSession);
    call("Login");
    EXPECT_EQ(server.received("CreateSession").size(), 2u);
}

TEST_F(SessionTest, AClosedServerIsAskedOnlyOnce) {
    server.faults.add("maintenance@CreateSession*0");
    for (const char* function : {"Login", "GetShopList"}) {
        const size_t before = server.received("CreateSession").size();
        const auto outcome = call(function);
        // Maintenance is an answer, not a failure: the call ends with it after a single request
        // and does not try for a session again.
        EXPECT_FALSE(outcome->IsFailed);
        EXPECT_TRUE(ServerUtil::IsInMaintenance(outcome->Result)) << outcome->Result;
        EXPECT_EQ(server.received("CreateSession").size(), before + 1) << function;
    }
}

TEST_F(SessionTest, ACaptchaIsAnsweredOnTheWay) {
    makeDialog();
    server.captcha("120");
    const auto shops = outcomeOf([&](auto reply) {
        ServerAPI::GetShopList(reply);
        solve(200);  // wrong; the player may try again
        // The first answer has to be judged before the piece is moved again, or the two tries
        // would run into one.
        player::waitFor([&] { return server.received("CheckCaptcha").size() == 1; });
        player::frames(3);
        solve(3);
    });
    ASSERT_TRUE(shops);
    EXPECT_FALSE(shops->IsFailed);
    EXPECT_FALSE(UICaptcha::instance->isChecking);
    EXPECT_FALSE(UICaptcha::instance->blocker->isActiveInScene());  // the screen below can be used again
}

TEST_F(SessionTest, WithoutAnAnswerTheCallFailsAndNothingWaits) {
    struct Case {
        const char* demand;
        bool hasDialog;
        const char* reason;
    };
    // Without a dialog the call fails and gives no reason. NotPass and Expire come in place of a
    // position and lead to their own reasons, and a text that is no number counts as expired. The
    // last case is a proper captcha that is answered wrongly until the tries are used up.
    for (const Case& c : {Case{"120", false, ""},
                          {"NotPass", true, "CaptchaFail"},
                          {"Expire", true, "CaptchaExpire"},
                          {"no number", true, "CaptchaExpire"},
                          {"120", true, "CaptchaFail"}}) {
        SCOPED_TRACE(c.demand);
        // The dialog and the reason are global, so each case starts from a clean state.
        resetAll();
        if (c.hasDialog) makeDialog();
        server.captcha(c.demand);
        const auto shops = outcomeOf([&](auto reply) {
            ServerAPI::GetShopList(reply);
            // Of the cases with a dialog only 120 begins with 1, so only there is the piece moved,
            // three times to a wrong place. The frames let each answer be dealt with before the
            // next.
            for (int i = 0; i < 3 && c.hasDialog && *c.demand == '1'; i++) {
                solve(200);
                player::frames(8);
            }
        });
        ASSERT_TRUE(shops);
        EXPECT_TRUE(shops->IsFailed);
        EXPECT_EQ(ForceReLoginMode::reason, c.reason);

        server.captcha("");
        // Once no captcha is demanded a call gets through again without allowLogin, so the failure
        // has left nothing barred or pending.
        EXPECT_FALSE(call("GetShopList")->IsFailed);
    }
}

TEST_F(SessionTest, OneExpiryMakesOneSession) {
    call("Login");
    // The client still believes in its session, so all eight calls below are sent with one that
    // the server no longer knows.
    server.forgetSessions();
    int answered = 0;
    for (int i = 0; i < 8; i++) {
        // Half of the replies come late, so refusals of the old session are still arriving when
        // the new one has been asked for. They must not open further ones.
        if (i % 2) server.faults.add("slow=0.2@GetShopList");
        ServerAPI::GetShopList([&](ServerAPI::Response reply) { answered += !reply->IsFailed; });
    }
    EXPECT_TRUE(player::waitFor([&] { return answered == 8; }));
    // One session is from Login, and the other is shared by all eight calls.
    EXPECT_EQ(server.received("CreateSession").size(), 2u);
}

TEST_F(SessionTest, ARefusalConcernsOnlyTheSessionOfItsCall) {
    call("Login");
    // The refusal with 800 arrives after 0.3 seconds, and by then the Login below has opened a new
    // session. It concerns the old one, so the call still succeeds and no reason is set.
    server.faults.add("slow=0.3@GetShopList");
    server.faults.add("error=800@GetShopList");
    const auto shops = outcomeOf([&](auto reply) {
        ServerAPI::GetShopList(reply);
        call("Login");
    });
    ASSERT_TRUE(shops);
    EXPECT_FALSE(shops->IsFailed);
    EXPECT_EQ(ForceReLoginMode::reason, "");
}

TEST_F(SessionTest, WhatArrivesAfterAForcedReLoginIsRefused) {
    call("Login");
    // This reply is still on its way when the other call is refused with 800. Although logins are
    // allowed again before it arrives, it belongs to the time before, so it is marked as a
    // duplicate login and its text is withheld.
    server.faults.add("slow=0.3@GetTaskList");
    const auto late = New<ServerResponseObject>();
    const Task waiting = Tasks::start(nullptr, ServerUtil::RESTCall("GetTaskList", {}, late));
    server.faults.add("error=800@GetShopList");
    call("GetShopList");
    ServerUtil::allowLogin();
    EXPECT_TRUE(player::waitFor([&] { return !waiting.isRunning(); }));
    EXPECT_TRUE(late->IsDuplicateLogin);
    EXPECT_EQ(late->Result, "");
}

TEST_F(SessionTest, AfterAForcedReLoginNothingIsSentUntilThePlayerKnows) {
    call("Login");
    server.faults.add("slow=0.3@GetTaskList");
    // A 401 would usually bring a new session and a repeat. The unchanged number of CreateSession
    // requests shows that this does not happen while logins are barred.
    server.faults.add("error=401@GetTaskList");
    const auto late = New<ServerResponseObject>();
    const Task waiting = Tasks::start(nullptr, ServerUtil::RESTCall("GetTaskList", {}, late));
    server.faults.add("error=800@GetShopList");
    call("GetShopList");
    const size_t before = server.received("CreateSession").size();
    // The client turns this call down by itself: neither SetFlag nor a request for a session
    // reaches the server.
    EXPECT_TRUE(call("SetFlag", {{"flag", "a"}})->IsDuplicateLogin);
    EXPECT_TRUE(player::waitFor([&] { return !waiting.isRunning(); }));
    EXPECT_TRUE(late->IsDuplicateLogin);
    EXPECT_EQ(server.received("CreateSession").size(), before);
    EXPECT_TRUE(server.received("SetFlag").empty());

    // Stands for the moment when the player has been told; from here on a Login goes through
    // again.
    ServerUtil::allowLogin();
    EXPECT_FALSE(call("Login")->IsDuplicateLogin);
}

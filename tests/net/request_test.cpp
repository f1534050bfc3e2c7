/*
 * Sends calls to a test server that misbehaves on demand, and checks what the caller gets and how
 * many requests it took. A fault text gives the trouble, the function after the @ and, after a *,
 * how many times it happens; *0 means without end. Faults, the reason for a forced login and the
 * bar on further calls outlast a single call, so a test that goes on has to clear them.
 */
#include "engine/scene/object.h"
#include "net/client_data.h"
#include "startup/force_re_login_mode.h"
#include "startup/ui_captcha.h"
#include "tests/support/online.h"

struct RequestTest : OnlineTest {
    // The server creates the account and the client stores its ID, so that both know the player
    // when a test calls Login.
    RequestTest() { ClientData::instance->UpdateLocalDataCache(server.join("device").id, "", "device"); }
};

TEST_F(RequestTest, EveryKindOfReplyEndsAsItShould) {
    struct Case {
        const char* fault;
        bool failed, disconnected;
        const char* result;  // the beginning
        size_t requests;
        const char* reLogin = "";
    };
    // A 401 is repeated: three of them take 4 requests, and if they do not end the client gives up
    // after 12. Empty and null replies are repeated too, up to 5 requests, and then count as a
    // lost connection. Unreadable replies and status 500 end the call at once. Errors 800 and 404
    // do not count as failed; they mark a duplicate login and leave their code as the reason.
    const Case cases[] = {
        {"slow=0.2@GetShopList", false, false, R"({"errorCode":0)", 1},
        {"refuse=-20:tired@GetShopList", false, false, R"({"errorCode":-20,"result":"tired")", 1},
        {"error=no such thing@GetShopList", true, false, "no such thing", 1},
        {"error=401@GetShopList*3", false, false, R"({"errorCode":0)", 4},
        {"error=401@GetShopList*0", true, false, R"({"errorCode":-1,"result":)", 12},
        {"error=800@GetShopList", false, false, "", 1, "800"},
        {"error=404@GetShopList", false, false, "", 1, "404"},
        {"maintenance@GetShopList", false, false, R"({"errorCode":-3,"result":"伺服器維護中)", 1},
        {"empty@GetShopList*2", false, false, R"({"errorCode":0)", 3},
        {"null@GetShopList", false, false, R"({"errorCode":0)", 2},
        {"empty@GetShopList*0", true, true, "error_connectFail", 5},
        {"broken@GetShopList", true, false, "error_jsonParse", 1},
        {"garbled@GetShopList", true, false, "error_jsonParse", 1},
        {"status=500@GetShopList", true, true, "error_connectFail", 1},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.fault);
        call("Login");
        // The server's record goes on through all the cases, so only the difference belongs to
        // this one.
        const size_t before = server.received("GetShopList").size();
        server.faults.add(c.fault);
        const auto outcome = call("GetShopList");
        server.faults.clear();
        EXPECT_EQ(outcome->IsFailed, c.failed);
        EXPECT_EQ(outcome->IsDisconnect, c.disconnected);
        EXPECT_TRUE(outcome->Result.starts_with(c.result)) << outcome->Result;
        EXPECT_EQ(outcome->IsDuplicateLogin, *c.reLogin != 0);
        EXPECT_EQ(ForceReLoginMode::reason, std::string(c.reLogin));
        EXPECT_EQ(server.received("GetShopList").size() - before, c.requests);
        // A forced login leaves its reason behind and bars further calls. Without these two lines
        // the Login of the next case would be refused.
        ForceReLoginMode::reason = "";
        ServerUtil::allowLogin();
    }
}

TEST_F(RequestTest, WhatMayCostSomethingIsNotRepeatedAfterAnEmptyReply) {
    call("Login");
    // With 1 the empty reply is final, since the server may have carried out the call and a second
    // request might cost the player twice. With 2 the call is repeated once, and succeeds because
    // the fault happens once.
    const std::pair<const char*, size_t> cases[] = {
        {"Gacha", 1},        {"BuyGoods", 1},     {"GetCasinoResult", 1}, {"SettleExpedition", 1},
        {"CreateKnight", 1}, {"GetGachaList", 2}, {"SetFlag", 2}};
    for (const auto& [function, requests] : cases) {
        server.faults.add(std::string("empty@") + function);
        EXPECT_EQ(call(function)->IsDisconnect, requests == 1) << function;
        EXPECT_EQ(server.received(function).size(), requests) << function;
    }
}

TEST_F(RequestTest, RepeatsCarryTheSameNumberAndChangeNothingTwice) {
    call("Login");
    // Two refusals make three requests out of one call. They share a token, which marks them as
    // repeats, while the next call, the fourth request, gets a new one.
    server.faults.add("error=401@SetFlag*2");
    call("SetFlag", {{"flag", "a"}});
    const auto sent = server.received("SetFlag");
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(sent[0].param.get("token").integer(), sent[2].param.get("token").integer());
    call("SetFlag", {{"flag", "b"}});
    EXPECT_NE(server.received("SetFlag")[3].param.get("token").integer(), sent[0].param.get("token").integer());
}

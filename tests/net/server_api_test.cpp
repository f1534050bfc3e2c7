/*
 * Checks the calls of ServerAPI against the test server: which of them exclude each other, what a
 * forced login does to their callbacks, how flags wait in line and what JSON is sent. Callbacks
 * made by note add a letter to seen, so that text shows who was answered and in what order. A call
 * returns before its reply has come, so the tests play frames until the server or seen has reached
 * the expected state. After a forced login, allowLogin has to come before the next Login.
 */
#include "net/server_api.h"

#include "battle/battle_data_cache.h"
#include "engine/device/device.h"
#include "engine/records/json.h"
#include "net/client_data.h"
#include "net/team.h"
#include "tests/support/online.h"

class ServerAPITest : public OnlineTest {
protected:
    ServerAPITest() { call("Login"); }
    static void ignore(ServerAPI::Response) {}
    // The callback keeps a pointer to this test, so it may run only as long as the test exists.
    ServerAPI::callback_sro note(char c) {
        return [this, c](ServerAPI::Response) { seen += c; };
    }
    // Plays until the server has seen the function, and gives what was sent, without what every call carries.
    std::string sent(const char* function, size_t count = 1) {
        // The count covers all requests for the function since the test began, and the last of
        // them is read: 2 gives the second request.
        if (!player::waitFor([&] { return server.received(function).size() >= count; })) return "nothing";
        const std::string json = json::write(server.received(function)[count - 1].param);
        // The parameters of the call itself come before platform, so the cut keeps them together
        // with their last comma. That is why the expected texts end in a comma, or in a bare brace
        // when there are no parameters.
        return json.substr(0, json.find(R"("platform":120)"));
    }

    std::string seen;
};

TEST_F(ServerAPITest, GuardedCallsRunOneAtATimeAndSayWhenTheyAreDropped) {
    // A guarded call returns whether it was started. While Gacha waits for its reply, RareUpCard
    // and EnterBattle are dropped and their callbacks stay silent. GetShopList is not guarded and
    // runs alongside.
    EXPECT_TRUE(ServerAPI::Gacha({{"id", 1}}, note('a')));
    EXPECT_FALSE(ServerAPI::RareUpCard("card", note('b')));
    EXPECT_FALSE(ServerAPI::EnterBattle(note('c')));
    ServerAPI::GetShopList(note('d'));
    EXPECT_TRUE(player::waitFor([&] { return seen.size() == 2; }));
    // The replies for a and d may come in either order, so the order is left open.
    EXPECT_NE(seen.find('a'), seen.npos);
    EXPECT_TRUE(ServerAPI::RareUpCard("card", note('e')));
    EXPECT_TRUE(player::waitFor([&] { return seen.ends_with('e'); }));
    // The one request is that of e; the dropped call for b was not sent.
    EXPECT_EQ(server.received("RareUpCard").size(), 1u);

    // The replies of the tap game let the next guarded call in early.
    server.faults.add("slow=0.5@BuyGoods");
    EXPECT_TRUE(ServerAPI::BuyGoods(1, 2, 3, note('f')));
    ServerAPI::GetMiniGameData("combocombat", note('g'));
    EXPECT_TRUE(player::waitFor([&] { return seen.ends_with('g'); }));
    EXPECT_TRUE(ServerAPI::RareUpCard("card", note('h')));
}

TEST_F(ServerAPITest, AForcedReLoginEndsCallsWithoutACallbackExceptForSome) {
    // Lets one call be answered with 800 and gives what its callback noted. The frames leave a
    // callback time to run before logins are allowed again, and the Login at the end prepares the
    // next call.
    const auto afterReLogin = [&](const char* function, auto start) {
        seen.clear();
        server.faults.add(std::string("error=800@") + function);
        start(note('x'));
        player::waitFor([&] { return !server.received(function).empty(); });
        player::frames(5);
        ServerUtil::allowLogin();
        call("Login");
        return seen;
    };
    EXPECT_EQ(afterReLogin("GetShopList", ServerAPI::GetShopList), "");
    // DonateKnight is one of the exceptions: its callback is called even after a forced login.
    EXPECT_EQ(afterReLogin("DonateKnight", ServerAPI::DonateKnight), "x");

    BattleDataCache::areaID = 7;
    EXPECT_EQ(afterReLogin("ExitBattle", ServerAPI::ExitBattle), "");
    // The area is left although the callback was not called: 7 moves to lastAreaID and areaID
    // becomes -1.
    EXPECT_EQ(BattleDataCache::areaID, -1);
    EXPECT_EQ(BattleDataCache::lastAreaID, 7);

    // This exit is still waiting for its reply when the forced login happens. When it ends, it
    // must not clear the area that has been set for another battle since.
    server.faults.add("slow=1@ExitBattle");
    EXPECT_TRUE(ServerAPI::ExitBattle(ignore));
    afterReLogin("GetShopList", ServerAPI::GetShopList);
    BattleDataCache::areaID = 8;
    // RareUpCard can start once the unfinished ExitBattle has let go of the guard, so waiting for
    // true makes sure that the old call is over before the area is checked.
    EXPECT_TRUE(player::waitFor([] { return ServerAPI::RareUpCard("card", ignore); }));
    EXPECT_EQ(BattleDataCache::areaID, 8) << "of the next battle";
}

TEST_F(ServerAPITest, FlagsAreSentOneAfterTheOther) {
    ServerAPI::SetFlag("first", note('1'));
    ServerAPI::SetFlag("second", note('2'));
    ServerAPI::SetFlag("third", note('3'));
    ServerAPI::SetFlag("second", note('x'));  // already waits
    // An empty name is dropped like a name that already waits. Neither callback is called, so seen
    // ends up as 123.
    ServerAPI::SetFlag("", note('y'));
    EXPECT_TRUE(player::waitFor([&] { return seen.size() == 3; }));
    // Gives x and y a few frames to turn up, if they were going to.
    player::frames(5);
    EXPECT_EQ(seen, "123");
    EXPECT_EQ(server.received("SetFlag").size(), 3u);
}

TEST_F(ServerAPITest, AFlagIsSentUntilTheServerHasAnswered) {
    // The faults prevent a confirmation in different ways: lost or empty replies, an error status,
    // maintenance and a forced login. The flag is sent again after each, so the callback hears of
    // the success and not of the failures before it.
    for (const char* fault :
         {"half@SetFlag*2", "status=500@SetFlag", "maintenance@SetFlag", "empty@SetFlag*5", "error=800@SetFlag"}) {
        SCOPED_TRACE(fault);
        seen.clear();
        server.faults.add(fault);
        // The fault text serves as the name of the flag too, so each round sends a flag that was
        // not used before.
        ServerAPI::SetFlag(fault, [this](ServerAPI::Response reply) { seen += reply->IsFailed ? "failed" : "set"; });
        if (std::string_view(fault).starts_with("error")) {
            // While logins are barred the flag has to wait without a word to its callback. It goes
            // out after the new Login.
            ASSERT_TRUE(player::waitFor([] { return !ServerUtil::logins(); }));
            player::frames(60);
            EXPECT_EQ(seen, "");
            ServerUtil::allowLogin();
            call("Login");
        }
        EXPECT_TRUE(player::waitFor([&] { return !seen.empty(); }));
        EXPECT_EQ(seen, "set");
    }
}

// On the way to the title the device has no account for a moment, and then maybe another one.
TEST_F(ServerAPITest, AFlagWaitsForItsPlayerOnly) {
    const auto play = [](const char* account) { ClientData::instance->UpdateLocalDataCache(account, "", nullptr); };
    play("11");
    server.faults.add("maintenance@SetFlag");
    ServerAPI::SetFlag("a", note('a'));
    ASSERT_TRUE(player::waitFor([&] { return server.received("SetFlag").size() == 1; }));
    // Without an account the flag stays in line but is not sent. It goes out once account 11 is
    // back, so there are two requests in all: the refused one and this one.
    play("");
    player::frames(300);
    play("11");
    EXPECT_TRUE(player::waitFor([&] { return seen == "a"; }));
    EXPECT_EQ(server.received("SetFlag").size(), 2u);

    server.faults.add("maintenance@SetFlag");
    // Flag b is refused and c waits behind it when the player changes. Both are given up without
    // another request, but their callbacks are still called, so that nobody waits for them.
    ServerAPI::SetFlag("b", note('b')), ServerAPI::SetFlag("c", note('c'));
    ASSERT_TRUE(player::waitFor([&] { return server.received("SetFlag").size() == 3; }));
    play("12");
    // The same name for another player is not taken for the c that already waits.
    ServerAPI::SetFlag("c", note('d'));
    EXPECT_TRUE(player::waitFor([&] { return seen == "abcd"; }));
    // Three requests came before the change of player and one after it, with the new UID.
    ASSERT_EQ(server.received("SetFlag").size(), 4u);
    EXPECT_EQ(server.received("SetFlag").back().param.get("UID").text(), "12");
}

TEST_F(ServerAPITest, SendsWhatTheCallMeans) {
    ServerAPI::GetFriendList("mylist", ignore);
    EXPECT_EQ(sent("GetFriendList"), R"({"type":["mylist"],)");
    // An empty list is left out of the request altogether.
    ServerAPI::GetGachaList(ignore, List<int>());
    EXPECT_EQ(sent("GetGachaList"), "{");
    ServerAPI::EnterPVP("playercpu", "42", 5, false, ignore);
    EXPECT_EQ(sent("EnterPVP"), R"({"type":"playercpu","targetUID":"42","isSimulate":false,)");
    // A null text is sent as null, whereas the -1 is left out.
    ServerAPI::SearchKnight(nullptr, "Owls", -1, 2, ignore);
    EXPECT_EQ(sent("SearchKnight"), R"({"knightUID":null,"name":"Owls","policy":2,)");
    ServerAPI::UseTransferID("T", ignore, nullptr, nullptr);
    EXPECT_EQ(sent("UseTransferID"),
              R"({"originSeqID":null,"transferID":"T","deviceID":")" + device().id + R"(","password":null,)");
    // The first argument becomes failedAPI and wins over the entry of that name in the map; the
    // other entries are added behind.
    ServerAPI::SDKFailedWarning("Login", {{"failedAPI", "x"}, {"more", 1}}, ignore);
    EXPECT_EQ(sent("SDKFailedWarning"), R"({"failedAPI":"Login","userCache":null,"more":1,)");
    // Talk IDs are kept under the type and the target. Type 3 is sent as personal, so with target
    // 7 the call finds the 31 stored under personal_7.
    ClientData::instance->talkID.set("personal_7", 31);
    ServerAPI::UpdateChat(3, "update", "7", "", ignore);
    EXPECT_EQ(sent("UpdateChat"), R"({"talkID":31,"chatType":"personal","target":"7","msg":"","tag":"update",)");
}

TEST_F(ServerAPITest, SendsWhatTheGuardedCallMeans) {
    // Starts a guarded call, reads what it sent and then waits for its reply. Without that wait
    // the guard would still be held and the next call dropped.
    const auto sentBy = [&](const char* function, auto start, size_t count = 1) {
        seen.clear();
        EXPECT_TRUE(start(note('x')));
        const std::string text = sent(function, count);
        player::waitFor([&] { return !seen.empty(); });
        return text;
    };
    EXPECT_EQ(
        sentBy("DoAction", [](auto cb) { return ServerAPI::DoAction("card", "refine", "a", nullptr, nullptr, cb); }),
        R"({"assetType":"card","action":"refine","assetID":"a","targetAssetID":null,"json":null,)");
    EXPECT_EQ(sentBy("GetCasinoResult", [](auto cb) { return ServerAPI::GetCasinoResult("Dice", {{"3", 100}}, cb); }),
              R"({"type":"Dice","dice":{"3":100},)");
    // The bets are sent with the type Dice, but not with dice in lower case. This is the second
    // request for the function, hence the count of 2.
    EXPECT_EQ(sentBy(
                  "GetCasinoResult", [](auto cb) { return ServerAPI::GetCasinoResult("dice", {{"3", 100}}, cb); }, 2),
              R"({"type":"dice",)");
    EXPECT_EQ(sentBy("MopUpBattle", ServerAPI::MopUpBattle), R"({"mopupInfo":[],"type":"normal","teamID":0,)");

    const auto preset = New<Preset>();
    preset->id = 5;
    // A preset with nothing but an ID sends nothing but the ID.
    EXPECT_EQ(sentBy("SetPreset", [&](auto cb) { return ServerAPI::SetPreset(preset, cb); }), R"({"id":5,)");
}

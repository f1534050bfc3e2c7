/*
 * Hands JSON replies to ServerAPI::ProcessUpdateUserData and checks what reaches the shared
 * ClientData and what the caller is told. A helper wraps the text in a response object and returns
 * the callback's arguments as one string. ClientData keeps its state between the replies of a
 * test, which is how merging, gaps and overtaken replies are checked. The moment a response object
 * is created counts as the moment of asking, so a test that needs a late reply creates its object
 * before it processes the newer one.
 */
#include "core/my_scene_manager.h"
#include "engine/base/log.h"
#include "lobby/lobby_mode.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/gacha_info.h"
#include "net/knight_info.h"
#include "net/notify.h"
#include "net/player_data.h"
#include "net/server_api.h"
#include "net/server_clock.h"
#include "net/server_response_object.h"
#include "net/shop_info.h"
#include "net/stuff.h"
#include "net/team.h"
#include "net/user_data_response.h"
#include "tests/support/dialog.h"
#include "tests/support/game_test.h"
#include "tests/support/player.h"
#include "ui/dialogs/ui_pop_up.h"

struct UserDataTest : GameTest {
    UserDataTest() { addDialog(); }

    // What the caller hears of a reply: the code, or none when a pop-up takes over.
    std::string process(const char* reply, bool isFailed = false,
                        const Shared<ServerResponseObject>& response = New<ServerResponseObject>()) {
        response->IsFailed = isFailed;
        response->Result = reply;
        // Stays "nothing" if the callback is not called. The callback writes to this local, so it
        // has to run before ProcessUpdateUserData returns.
        std::string heard = "nothing";
        ServerAPI::ProcessUpdateUserData(response, true, [&](bool failed, int code, const Text& text, auto data) {
            // The first word is a consistency check, not the failure flag: "true" means that data
            // came exactly when the call did not fail. That is why failures, too, are expected to
            // begin with "true".
            heard = format("{0} {1} {2}", failed == !data, code, text);
        });
        return heard;
    }
    ClientData& data = *ClientData::instance;
};

TEST_F(UserDataTest, TellsTheCallerWhatIsWrong) {
    LogCapture log;
    // The codes tell the stages apart: -10 for a failed request, -11 for an empty text, -12 for a
    // JSON null, -13 for content that does not fit. The blank at the end precedes the empty
    // message.
    EXPECT_EQ(process("{}", true), "true -10 ");
    EXPECT_EQ(process(""), "true -11 ");
    EXPECT_EQ(process("null"), "true -12 ");
    EXPECT_EQ(process(R"({"item":"secret-code"})"), "true -13 ");
    EXPECT_FALSE(log.contains("secret"));
    EXPECT_EQ(process(R"({"errorCode":-3,"result":"no"})"), "true -3 no");
    EXPECT_EQ(process(R"({"errorCode":0})"), "true 0 ");
}

TEST_F(UserDataTest, TheServerMaySendThePlayerAway) {
    EXPECT_EQ(process(R"({"reEnterLobby":true,"errorCode":-1,"result":"back","flags":["f"]})"), "nothing");
    EXPECT_EQ(dialogMessage(), "back");
    // The reply is dropped as a whole once the pop-up takes over, so its flags must not be stored.
    EXPECT_FALSE(data.HasFlag("f"));
    EXPECT_EQ(process(R"({"reLogin":true,"result":"out"})"), "nothing");
    EXPECT_EQ(dialogMessage(), "out");
}

TEST_F(UserDataTest, WhatTheReplyLacksStays) {
    process(R"({"item":[{"id":1,"amount":2}],"card":[{"assetID":"c","id":1}],"castle":[{"id":1}],
        "goodsList":{"A":[{"id":1}],"B":[{"id":2}]},"preset":{"id_1":{"id":1}},"hints":{"a":1,"b":2},
        "pvpInfo":{"playercpu":{"id":4}},"campaignInfo":{"fair":{"id":5},"feast":{"id":6}},
        "team":[{"type":"normal","id":1,"member":["c"]}],
        "Notify":{"title":"hello"},"flags":["f"]})");
    EXPECT_EQ(data.GetItemAmount(1), 2);
    EXPECT_EQ(data.myNotify->title, "hello");
    EXPECT_TRUE(data.HasFlag("f"));
    EXPECT_EQ(data.myTeams[0]->memoryCard.count(), 4);  // four empty slots
    EXPECT_FALSE(data.updateTime.contains("Asset"));
    const int64_t itemsAt = data.updateTime.get("Item");
    EXPECT_GT(itemsAt, 0);

    // Empty and null mean different things from field to field. An empty castle list or goods list
    // "A" leaves the old one, and so does a null in pvpInfo, while a null in preset or
    // campaignInfo removes the entry. Hints are merged key by key, and list "B" is replaced.
    process(R"({"castle":[],"goodsList":{"A":[],"B":[{"id":3}]},"preset":{"id_1":null},"hints":{"b":3},
        "pvpInfo":{"playercpu":null},"campaignInfo":{"fair":null}})");
    EXPECT_FALSE(data.myNotify);  // a notice counts until the next reply
    EXPECT_EQ(data.myCards.count(), 1);
    EXPECT_EQ(data.myCastle.count(), 1);
    EXPECT_EQ(data.goodsList.get("A")[0]->id, 1);
    EXPECT_EQ(data.goodsList.get("B")[0]->id, 3);
    EXPECT_FALSE(data.preset.contains("id_1"));
    EXPECT_EQ(data.campaignInfo.keys().items(), std::vector<Text>{"feast"}) << "pages walk over them";
    EXPECT_EQ(data.myHints.get("a"), 1);
    EXPECT_EQ(data.myHints.get("b"), 3);
    EXPECT_EQ(data.GetPVPInfo("playercpu")->id, 4);
    EXPECT_EQ(data.updateTime.get("Item"), itemsAt);
}

// Both were on their way at once.
TEST_F(UserDataTest, AReplyThatWasOvertakenBringsOnlyWhatTheNewerOneDidNot) {
    // Created before the newer reply is processed, so it counts as asked for earlier although it
    // is handled second.
    const auto late = New<ServerResponseObject>();
    process(R"({"timeTicks":1700000005000,"item":[{"id":1,"amount":5}],"rewardList":[{"id":7}],"hints":{"a":2},
        "campaignInfo":{"fair":{"id":5}},"myExpedition":[{"id":1,"accumulateCount":2}],"gachaList":[{"id":1}],
        "productList":[],"socialList":{"mylist":[]}})");
    // Stamped one second before the reply above. Item 1 keeps the amount 5 and hint "a" keeps 2,
    // while the card, hint "b" and "feast", which the newer reply lacked, are taken over.
    process(R"({"timeTicks":1700000004000,"item":[{"id":1,"amount":9}],"rewardList":[{"id":8}],"hints":{"a":1,"b":1},
        "card":[{"assetID":"c","id":1}],"campaignInfo":{"fair":{"id":4},"feast":{"id":6}},
        "myExpedition":[{"id":1,"accumulateCount":1},{"id":2}],"gachaList":[{"id":2}],"productList":[{"id":1}],
        "socialList":{"mylist":[{"profile":{"UID":"u"}}],"applylist":[{"profile":{"UID":"v"}}]}})",
            false, late);
    EXPECT_EQ(data.GetItemAmount(1), 5);
    EXPECT_EQ(data.myCards.count(), 1);
    EXPECT_EQ(data.rewardList[0]->id, 8) << "whoever has asked shows it";
    EXPECT_EQ(data.gachaList[0]->id, 2) << "it was asked for these banners";
    // An empty list in the newer reply is an answer as well: the older reply must not fill
    // productList or "mylist" again.
    EXPECT_TRUE(CashierData::GetInstance()->productList.empty());
    EXPECT_TRUE(data.GetPlayerInfoByType("mylist").empty());
    EXPECT_EQ(data.GetPlayerInfoByType("applylist").count(), 1);
    EXPECT_EQ(data.myHints.get("a"), 2);
    EXPECT_EQ(data.myHints.get("b"), 1);
    EXPECT_EQ(data.campaignInfo.get("fair")->id, 5);
    EXPECT_EQ(data.campaignInfo.get("feast")->id, 6);
    // Expeditions are merged by id: entry 1 keeps the newer count of 2, and entry 2 is added.
    EXPECT_EQ(data.myExpedition.count(), 2);
    EXPECT_EQ(data.myExpedition[0]->accumulateCount, 2);
    EXPECT_NEAR((ServerClock::serverTime() - DateTime::fromUnixMilliseconds(1700000005000)).totalSeconds(), 0, 0.5);
}

TEST_F(UserDataTest, AServerWhoseClockWasSetBackIsBelieved) {
    const auto late = New<ServerResponseObject>();
    process(R"({"timeTicks":1700000005000,"item":[{"id":1,"amount":5}]})");
    // Four seconds behind the first stamp, yet its response object was created after the first
    // reply had been handled, so the new stamp wins.
    process(R"({"timeTicks":1700000001000,"item":[{"id":1,"amount":6}]})");
    EXPECT_EQ(data.GetItemAmount(1), 6) << "it was asked for later";
    process(R"({"item":[{"id":1,"amount":7}]})", false, late);
    EXPECT_EQ(data.GetItemAmount(1), 7) << "nobody knows its time";
    // This stamp lies 4600 seconds before the last one. The object is the early one, so the reply
    // is taken as overtaken and the amount stays 7.
    process(R"({"timeTicks":1699996400000,"item":[{"id":1,"amount":8}]})", false, late);
    EXPECT_EQ(data.GetItemAmount(1), 7) << "a device may sleep for an hour";
}

TEST_F(UserDataTest, ListsHaveNoGaps) {
    // Null entries are dropped from lists and maps alike, and so is a player whose profile is
    // null. A list of nothing but nulls ends up empty, not null, so code may walk over it.
    EXPECT_EQ(process(R"({"item":[null,{"id":1,"amount":2},null],"team":[null],"asset":{"a":null,"b":{"id":3}},
        "myExpedition":[null],"ranking":{"arena":[null,{"id":1}]},"cashPriceList":[null],
        "knightFreeList":{"all":[null,{"knightUID":"k"}]},
        "socialList":{"mylist":[null,{"profile":null},{"profile":{"UID":"u"}}]}})"),
              "true 0 ");
    EXPECT_EQ(data.GetItemAmount(1), 2);
    EXPECT_EQ(data.myTeams.count(), 0);
    EXPECT_EQ(data.myAssets.count(), 1);
    EXPECT_EQ(data.myExpedition.count(), 0);
    EXPECT_FALSE(data.myExpedition == nullptr);
    EXPECT_EQ(data.ranking.get("arena").count(), 1);
    EXPECT_EQ(CashierData::GetInstance()->cashPriceList.count(), 0);
    EXPECT_EQ(data.GetKnightInfoByType("all").count(), 1);
    EXPECT_EQ(data.GetPlayerInfoByType("mylist").count(), 1);
}

TEST_F(UserDataTest, OneOddValueLosesNoMoreThanItsEntry) {
    const LogCapture log;
    // How much is lost depends on where the odd value sits. A bad attribute or date costs just
    // itself, so card "a" and the name "Ann" stay. A bad isLocked or id costs the whole card, and
    // a bad birthMonth costs player "v". A reEnterLobby of 2 does not count as true.
    EXPECT_EQ(process(R"({"errorCode":0,"reEnterLobby":2,"playLogs":"none","asset":[],
        "userdata":{"UID":"u","name":"Ann","createdAt":"soon","lastupdate":{"gossip":"x","task_daily":"2024/5/1"}},
        "card":[{"assetID":"a","id":1,"attribute":{"kizuna":"x","skin":2}},{"assetID":"b","isLocked":2},{"id":[]}],
        "team":[{"type":"normal","id":1,"member":["a",[],"b"]}],
        "chatProfile":{"v":{"profile":{"UID":"v","birthMonth":"May"}},"w":{"profile":{"UID":"w"}}}})"),
              "true 0 ");
    EXPECT_TRUE(log.contains("values of a reply make no sense"));
    EXPECT_EQ(data.myProfile->name, "Ann");
    EXPECT_EQ(data.myProfile->lastupdate.count(), 1);
    ASSERT_EQ(data.myCards.count(), 1);
    EXPECT_EQ(data.myCards[0]->attribute.count(), 1);
    EXPECT_FALSE(data.myAssets == nullptr) << "some servers write an empty object so";
    EXPECT_EQ(data.myTeams[0]->member.items(), std::vector<Text>({"a", nullptr, "b"})) << "each keeps its place";
    EXPECT_FALSE(data.GetPlayerInfo("v"));
    EXPECT_TRUE(data.GetPlayerInfo("w"));

    // Without these an account would look like another one.
    for (const char* reply : {R"({"errorCode":"ok"})", R"({"userdata":"x"})", R"({"userdata":{"UID":{}}})",
                              R"({"card":{"a":1}})", R"({"item":[{"id":1},)"})
        EXPECT_EQ(process(reply), "true -13 ") << reply;
    EXPECT_EQ(data.myCards.count(), 1);
}

TEST_F(UserDataTest, ListenersHearOfNewsWhileTheyLive) {
    Object& page = Object::make("page");
    int heard = 0;
    // The listener is tied to the page's component. It hears of the successful reply but not of
    // the one with an error code, and it falls silent once the page is gone.
    ClientData::whenChanged(page.add<UIPopUp_>(), [&] { heard++; });
    process(R"({"item":[]})");
    process(R"({"errorCode":-1})");
    EXPECT_EQ(heard, 1);
    page.destroy();
    // Lets a frame pass so that the destruction has taken effect before the next reply.
    player::frames(1);
    process(R"({"item":[]})");
    EXPECT_EQ(heard, 1);
}

TEST_F(UserDataTest, ListsOfPlayersAndKnightsFillTheProfiles) {
    process(
        R"({"socialList":{"mylist":[{"profile":{"UID":"u2","name":"Ann"},"applyMsg":"Hello"},{"profile":{"UID":"u1"}}],"applylist":null},
        "chatProfile":{"u3":{"profile":{"UID":"u3"}}},
        "knightFreeList":{"all":[{"knightUID":"k1","name":"Round"}]}})");
    // The list keeps only UIDs, in the order of the reply. The profiles are stored once per player
    // and looked up from there, whichever part of a reply brought them.
    EXPECT_EQ(data.socialList.get("mylist").items(), std::vector<Text>({"u2", "u1"}));
    EXPECT_FALSE(data.socialList.contains("applylist"));
    EXPECT_EQ(data.GetPlayerInfoByType("mylist")[0]->profile->name, "Ann");
    EXPECT_TRUE(data.GetPlayerInfo("u3"));
    EXPECT_EQ(data.GetKnightInfoByType("all")[0]->name, "Round");
    process(R"({"chatProfile":{"u2":{"profile":{"UID":"u2"}}}})");
    EXPECT_EQ(data.GetPlayerInfo("u2")->applyMsg, "Hello") << "the chat does not know it";
}

TEST_F(UserDataTest, RemembersTheLevelBeforeTheReply) {
    process(R"({"userdata":{"UID":"u","experience":5,"lastupdate":{"gossip":"2024/05/01 12:00:00"}}})");
    EXPECT_EQ(LobbyMode::tmpLastLevel, 0);
    process(R"({"userdata":{"UID":"u","experience":6}})");
    // The level is noted before the new profile replaces the old one. The first reply found no
    // profile and left 0; this one finds the profile of the first, at level 1.
    EXPECT_EQ(LobbyMode::tmpLastLevel, 1);
    EXPECT_EQ(data.myProfile->experience, 6);
}

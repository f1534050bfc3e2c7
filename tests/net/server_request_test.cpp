/*
 * Runs purchases through ServerRequest::run and checks what the player sees and what the screen
 * that asked is told. A request blocks the screen and is sent; if its reply is lost, the user data
 * is fetched to learn what the server did, and a failure is shown in a dialog before the screen
 * hears of it. The Manner passed along changes single steps of this course. The faults set on the
 * server choose the course, and the text in seen records it.
 */
#include "net/server_request.h"

#include "core/caption.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/user_data_response.h"
#include "tests/support/dialog.h"
#include "tests/support/online.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {

// Plays the part of a screen that buys something. Its callbacks write to seen, and the one for
// failure also notes whether the screen was still blocked at that moment.
class Shop : public Component {
    COMPONENT(Shop, Component)
public:
    bool buy(ServerRequest::Manner manner = {.failedCaption = "shop_failed"}) {
        // The lambda passes on the bool of the guarded BuyGoods, so run can tell that a call was
        // dropped and return false.
        return ServerRequest::run(
            this, std::move(manner), [](auto reply) { return ServerAPI::BuyGoods(1, 2, 3, reply); },
            [this](const ServerReply&) { seen += "done "; },
            [this] { seen += UILoading::counterV0 ? "failed, still blocked " : "failed "; });
    }
    std::string seen;
};
DEFINE_COMPONENT(Shop)

}  // namespace

class ServerRequestTest : public OnlineTest {
protected:
    ServerRequestTest() : shop(Object::make("shop").add<Shop>()) {
        call("Login");
        // The reply brings no data of its own, so a change in the client's data comes from what a
        // test adds.
        server.replyWith("BuyGoods", R"({"errorCode":0})");
        addDialog();
    }
    static bool isBlocked() { return UILoading::counterV0 > 0; }
    static void finish() {
        // A failed ASSERT leaves just this function, so after a timeout the test itself goes on.
        ASSERT_TRUE(player::waitFor([] { return !isBlocked(); }));
    }

    Shop& shop;
};

TEST_F(ServerRequestTest, BlocksTheScreenAndReportsTheOutcomeOnce) {
    EXPECT_TRUE(shop.buy());
    EXPECT_TRUE(isBlocked());
    EXPECT_FALSE(shop.buy());  // dropped: leaves nothing behind
    finish();
    // The dropped second call has not reported anything, so done appears once.
    EXPECT_EQ(shop.seen, "done ");

    server.faults.add("refuse=-1:sold out@BuyGoods");
    EXPECT_TRUE(shop.buy());
    finish();
    EXPECT_EQ(dialogMessage(), "\"shop_failed\"\nsold out");
    confirmDialog();
    EXPECT_EQ(shop.seen, "done failed ");
}

TEST_F(ServerRequestTest, TellsWhoWaitsForAnAnswer) {
    Object &page = Object::make("page"), &other = Object::make("other");
    // The shop is placed below page, so asking about page includes its requests, while other has
    // nothing to do with them.
    shop.object().parent(page);
    const auto asks = [&] { return ServerRequest::isAsking(page); };
    for (const char* fault : {"", "refuse=-1:no@BuyGoods", "half@BuyGoods"}) {
        SCOPED_TRACE(fault);
        if (*fault) server.faults.add(fault);
        EXPECT_FALSE(asks());
        // With fetchesNothing even the lost reply of the last fault leads straight to the dialog,
        // with no user data fetched before.
        EXPECT_TRUE(shop.buy({.fetchesNothing = true}));
        EXPECT_TRUE(asks());
        EXPECT_FALSE(ServerRequest::isAsking(other));
        finish();
        // A success ends the asking together with the block. After a failure it lasts until the
        // dialog is confirmed.
        EXPECT_EQ(asks(), *fault != 0) << "he still reads why not";
        if (*fault) confirmDialog();
    }
    EXPECT_FALSE(asks());

    // Here the server agrees but the handler of the reply throws. The request catches the
    // FormatError and treats it like a failure, with a dialog to confirm.
    ServerRequest::run(
        &shop, {.fetchesNothing = true}, [](auto reply) { ServerAPI::BuyGoods(1, 2, 3, reply); },
        [](const ServerReply&) { throw FormatError("no goods"); });
    finish();
    EXPECT_TRUE(asks()) << "nothing came that the page could show";
    confirmDialog();
    EXPECT_FALSE(asks());
}

TEST_F(ServerRequestTest, AScreenThatWasLeftStillGetsItsReplyMerged) {
    server.replyWith("BuyGoods", R"({"errorCode":0,"flags":["bought"]})");
    EXPECT_TRUE(shop.buy());
    // The component is gone before its reply arrives, so its callback can no longer be used, but
    // the flags in the reply still have to reach ClientData. The reference shop must not be used
    // after this line.
    shop.object().destroy();
    finish();
    EXPECT_TRUE(ClientData::instance->HasFlag("bought"));
}

TEST_F(ServerRequestTest, WhatTheServerDidBeforeTheReplyWasLostIsFetched) {
    server.replyWith("GetUserData", R"({"errorCode":0,"flags":["bought"]})");
    const std::string lost = Caption::Get("error_lost");
    // The refusal is a clear answer: nothing was bought and nothing is fetched. The other two
    // faults lose the reply, so GetUserData is asked and brings the flag, and the message is the
    // one for lost replies.
    for (const char* fault : {"refuse=-1@BuyGoods", "half@BuyGoods", "garbled@BuyGoods"}) {
        SCOPED_TRACE(fault);
        const bool isRefused = *fault == 'r';
        // Cleared for each round, since a flag left from the round before would look like a
        // fetched one.
        ClientData::instance->flags = nullptr;
        shop.seen = "";
        server.faults.add(fault);
        EXPECT_TRUE(shop.buy());
        ASSERT_TRUE(player::waitFor([] { return !isBlocked() && !dialogMessage().empty(); }));
        EXPECT_EQ(dialogMessage() == lost, !isRefused) << dialogMessage();
        EXPECT_EQ(ClientData::instance->HasFlag("bought"), !isRefused) << "before the player reads on";
        confirmDialog();
        EXPECT_EQ(shop.seen, "failed ");
        EXPECT_FALSE(isBlocked());
    }
}

TEST_F(ServerRequestTest, AScreenMayGoItsOwnWay) {
    const auto buy = [&](const char* fault, ServerRequest::Manner manner) {
        shop.seen = "";
        // The text stays in the dialog after it is confirmed, and the waits below would take it
        // for a new message.
        UIPopUp_::ins->Message->text("");
        server.faults.add(fault);
        EXPECT_TRUE(shop.buy(std::move(manner)));
        player::waitFor([&] { return !shop.seen.empty() || !dialogMessage().empty(); });
        // The failure callback comes after the player has confirmed, so the dialog has to be dealt
        // with before the second wait.
        if (!dialogMessage().empty()) confirmDialog();
        player::waitFor([&] { return !shop.seen.empty(); });
        return shop.seen;
    };
    // Returning true takes the failure over, so neither dialog nor failed follows. That is the
    // case for -20; with -1 the code is noted and the usual course goes on.
    const auto takeOver = [&](int code) {
        shop.seen += std::to_string(code);
        return code == -20;
    };
    EXPECT_EQ(buy("refuse=-20:tired@BuyGoods", {.takesOver = takeOver}), "-20");
    EXPECT_EQ(dialogMessage(), "");
    EXPECT_EQ(buy("refuse=-1:no@BuyGoods", {.takesOver = takeOver}), "-1failed ");
    EXPECT_EQ(dialogMessage(), "no");

    const auto close = [&] { shop.seen += "closed "; };
    // After -2 close is called in place of the failure callback; after -1 it is not.
    EXPECT_EQ(buy("refuse=-2@BuyGoods", {.close = close}), "closed ");
    EXPECT_EQ(buy("refuse=-1@BuyGoods", {.close = close}), "failed ");

    const size_t fetches = server.received("GetUserData").size();
    // Quiet and fetching nothing, the failure is reported without a dialog, and the number of
    // GetUserData requests stays the same.
    EXPECT_EQ(buy("half@BuyGoods", {.fetchesNothing = true, .isQuiet = true, .blocks = false}), "failed ");
    EXPECT_EQ(dialogMessage(), "");
    EXPECT_EQ(server.received("GetUserData").size(), fetches);

    // From here on lost replies do lead to a fetch, which needs an answer.
    server.replyWith("GetUserData", R"({"errorCode":0})");
    const auto friends = [](auto reply) { ServerAPI::GetFriendList("mylist", reply); };
    // What alsoFetch names is asked for in addition to the user data.
    EXPECT_EQ(buy("half@BuyGoods", {.alsoFetch = friends}), "failed ");
    EXPECT_EQ(server.received("GetFriendList").size(), 1u);
    // Without a dialog to wait for, the callback runs while the screen is still blocked.
    EXPECT_EQ(buy("half@BuyGoods", {.isQuiet = true}), "failed, still blocked ");

    EXPECT_EQ(buy("half@BuyGoods", {.close = close}), "closed ");
    // A lost reply closes an ordinary screen but leaves a form open. Code -2 closes the form as
    // well.
    EXPECT_EQ(buy("half@BuyGoods", {.close = close, .isForm = true}), "failed ");
    EXPECT_EQ(buy("refuse=-2@BuyGoods", {.close = close, .isForm = true}), "closed ");
}

TEST_F(ServerRequestTest, WhatHasComeInSpiteOfALostReplyCountsAsTheReply) {
    server.replyWith("GetUserData", R"({"errorCode":0,"item":[{"id":10000,"amount":5},{"id":10001,"amount":2}]})");
    // Sets the amounts from before the purchase, 5 and 2, against which the later fetch is
    // compared.
    ServerAPI::GetUserData({"Item"}, true, false, nullptr, true);
    ASSERT_TRUE(player::waitFor([] { return ClientData::instance->GetItemAmount(10000) == 5; }));

    // Passed as wasDone: it looks at what the fetch has brought and returns whether there was
    // anything. With true the request ends without a dialog, and neither done nor failed is noted.
    const auto look = [this] {
        for (const auto& stuff : ClientData::instance->rewardList)
            shop.seen += format("{0}x{1} ", stuff->amount, stuff->id);
        return !ClientData::instance->rewardList.empty();
    };
    server.replyWith("GetUserData", R"({"errorCode":0,"item":[{"id":10000,"amount":1},{"id":10001,"amount":9}],
        "asset":{"a":{"assetID":"a","id":30001}}})");
    server.faults.add("half@BuyGoods");
    EXPECT_TRUE(shop.buy({.wasDone = look}));
    finish();
    // Item 10001 rose from 2 to 9, which makes 7, and the asset is new, which makes 1. Item 10000
    // fell from 5 to 1 and is no reward.
    EXPECT_EQ(shop.seen, "1x30001 7x10001 ");
    EXPECT_EQ(dialogMessage(), "");
}

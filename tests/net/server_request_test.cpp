#include "net/server_request.h"

#include "engine/scene/object.h"
#include "net/client_data.h"
#include "net/user_data_response.h"
#include "tests/support/dialog.h"
#include "tests/support/online.h"
#include "ui/dialogs/ui_loading.h"

namespace {

class Shop : public Component {
    COMPONENT(Shop, Component)
public:
    bool buy() {
        return ServerRequest::run(
            this, "shop_failed", [](auto reply) { return ServerAPI::BuyGoods(1, 2, 3, reply); },
            [this](const ServerReply&) { seen += "done "; }, [this] { seen += "failed "; });
    }
    std::string seen;
};
DEFINE_COMPONENT(Shop)

}  // namespace

class ServerRequestTest : public OnlineTest {
protected:
    ServerRequestTest() : shop(Object::make("shop").add<Shop>()) {
        call("Login");
        addDialog();
    }
    static bool isBlocked() { return UILoading::counterV0 > 0; }
    static void finish() {
        ASSERT_TRUE(player::waitFor([] { return !isBlocked(); }));
    }

    Shop& shop;
};

TEST_F(ServerRequestTest, BlocksTheScreenAndReportsTheOutcomeOnce) {
    EXPECT_TRUE(shop.buy());
    EXPECT_TRUE(isBlocked());
    EXPECT_FALSE(shop.buy());  // dropped: leaves nothing behind
    finish();
    EXPECT_EQ(shop.seen, "done ");

    server.faults.add("refuse=-1:sold out@BuyGoods");
    EXPECT_TRUE(shop.buy());
    finish();
    EXPECT_EQ(dialogMessage(), "\"shop_failed\"\nsold out");
    confirmDialog();
    EXPECT_EQ(shop.seen, "done failed ");
}

TEST_F(ServerRequestTest, AScreenThatWasLeftStillGetsItsReplyMerged) {
    server.replyWith("BuyGoods", R"({"errorCode":0,"flags":["bought"]})");
    EXPECT_TRUE(shop.buy());
    shop.object().destroy();
    finish();
    EXPECT_TRUE(ClientData::instance->HasFlag("bought"));
}

TEST_F(ServerRequestTest, WhatTheServerDidBeforeTheReplyWasLostIsFetched) {
    server.replyWith("GetUserData", R"({"errorCode":0,"flags":["bought"]})");
    for (const char* fault : {"refuse=-1@BuyGoods", "half@BuyGoods", "garbled@BuyGoods"}) {
        SCOPED_TRACE(fault);
        const bool isRefused = *fault == 'r';
        ClientData::instance->flags = nullptr;
        shop.seen = "";
        server.faults.add(fault);
        EXPECT_TRUE(shop.buy());
        finish();
        confirmDialog();
        ASSERT_TRUE(player::waitFor([&] { return !shop.seen.empty(); }));
        EXPECT_EQ(shop.seen, "failed ");
        EXPECT_EQ(ClientData::instance->HasFlag("bought"), !isRefused);
        EXPECT_FALSE(isBlocked());
    }
}

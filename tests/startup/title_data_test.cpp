/*
 * Gives the first launch a table address that leads nowhere, then restores the true answer and
 * expects the retry to ask for it anew.
 */
#include "engine/records/json.h"
#include "tests/support/road.h"

using TitleDataTest = RoadTest;

TEST_F(TitleDataTest, TablesThatHaveMovedAreFoundByTheNextTry) {
    const Text now = call("GetClientInfo")->Result;
    const auto before = json::read<JsonValue::Object>(now);
    before.set("fileurl", server.address() + "/nowhere/");
    server.replyWith("GetClientInfo", json::write(before));
    launch();
    // The first settings must be confirmed before the tables are loaded.
    player::click("done");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 100));
    server.replyWith("GetClientInfo", now);
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return isShown("StartButton"); })) << message();
}

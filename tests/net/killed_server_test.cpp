/*
 * Checks that a server which dies in the middle of a call leaves data from which the next one can
 * go on. killedBefore makes the write of one chosen file fail, copies the data folder as it then
 * lies on the disk, and starts a second server on that copy. The tests ask the second server
 * whether both halves of a change are there.
 */
#include <filesystem>

#include "engine/device/platform_sdk.h"
#include "sample/server/people.h"
#include "tests/support/sample_world.h"

namespace {

// A call changes several files. In place of the kill, one of them cannot be written.
struct KilledServerTest : SampleWorldTest {
    using Function = std::function<void()>;
    std::unique_ptr<GameServer> killedBefore(const std::string& file, const Function& act) {
        // A folder that bears the name of the new file prevents the server from writing it.
        const std::string inTheWay = "/" + file + ".json.new", kept = folder / "kept";
        files::createFolder(server.options.data + inTheWay);
        act();
        std::filesystem::remove_all(kept);
        std::filesystem::copy(server.options.data, kept, std::filesystem::copy_options::recursive);
        // The obstacle has to go from both places, or neither the running server nor the next one
        // could ever write this file.
        for (const std::string& data : {server.options.data, kept}) files::remove(data + inTheWay);
        return std::make_unique<GameServer>(GameServer::Options{.content = server.options.content, .data = kept});
    }
};

}  // namespace

TEST_F(KilledServerTest, AFounderFindsHisGuild) {
    player().profile().set("experience", 1000);
    const auto next = killedBefore("shared/knights", [&] {
        EXPECT_EQ(ask("CreateKnight", {{"name", "Mothlight"}, {"bulletinBoard", ""}}), 0) << reply;
    });
    const Text guild = next->findPlayer(player().id)->profile().get("knightUID").text();
    EXPECT_EQ(next->shared("knights").get(guild)["name"].text(), "Mothlight");
}

// The file that fails is the friend's, so his side of the friendship has to reach the next server
// by another way than his own file.
TEST_F(KilledServerTest, FriendsAreFriendsOnBothSides) {
    const Text other = "100005";  // has asked
    const auto next = killedBefore("players/" + std::string(other), [&] {
        EXPECT_EQ(ask("AddFriend", {{"targetUID", other}, {"type", "confirmlist"}}), 0) << reply;
    });
    EXPECT_TRUE(people::contains(people::listOfHis(*next->findPlayer(player().id), "mylist"), other));
    EXPECT_TRUE(people::contains(people::listOfHis(*next->findPlayer(other), "mylist"), player().id));
}

TEST_F(KilledServerTest, WhatIsDeliveredIsNoLongerOwed) {
    const Text payment = "wisp.gems60-1";
    PlatformSdk::payInBrowser(payment, "purchase");
    const auto next =
        killedBefore("shared/payments", [&] { call("Velnor_GetPurchaseResult", {{"paymentId", payment}}); });
    EXPECT_EQ(next->findPlayer(player().id)->object("purchases").get("1").integer(), 1);
    // The default is true, so a payment that is missing altogether fails the test as well.
    EXPECT_FALSE(next->payments().get(payment).boolean(true));
}

/*
 * Holds back two replies, changes the same data by other calls in the meantime, and then lets the
 * old replies be merged. A friend who was deleted, a lock and a purchase must all survive that.
 */
#include "net/asset.h"
#include "net/player_data.h"
#include "shop/cashier_data.h"
#include "tests/support/sample_world.h"

using LateFetchTest = SampleWorldTest;

// They were asked for before, and answered after it.
TEST_F(LateFetchTest, UndoesNothingThatWasDoneMeanwhile) {
    constexpr int kPack = 5;
    const Text id = card(1000)->assetID;
    EXPECT_EQ(ask([](auto cb) { ServerAPI::GetFriendList("mylist", cb); }), 0);
    const int friends = data.GetPlayerInfoByType("mylist").count();
    ASSERT_GT(friends, 0);

    for (const char* fault : {"late=1.5@GetUserData", "late=1.5@GetFriendList"}) server.faults.add(fault);
    int came = 0;
    const auto come = [&](const auto& response) { merge(response), came++; };
    CoRoutineHub::GetInstance()->startTask(fetchAll(come));
    ServerAPI::GetFriendList("mylist", come);
    // The second request is the late one, after the plain one above. Both must have reached the
    // server before the changes, or its replies would already contain them.
    ASSERT_TRUE(player::waitFor([&] { return server.received("GetFriendList").size() == 2; }));

    const Text uid = data.GetPlayerInfoByType("mylist")[0]->profile->UID;
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::DeleteFriend(uid, "mylist", cb); }), 0);
    EXPECT_EQ(ask([&](auto cb) { ServerAPI::LockAssets("Card", {New<AssetLocker>(id, true)}, cb); }), 0);
    EXPECT_EQ(ask("CashierForNotRealMoney", {{"verify", toText(kPack) + "_1"}}), 0) << reply;
    // If a late reply had come by now, it would have been merged too early and the checks below
    // would prove nothing.
    ASSERT_EQ(came, 0);
    ASSERT_TRUE(player::waitFor([&] { return came == 2; }));

    EXPECT_EQ(data.GetPlayerInfoByType("mylist").count(), friends - 1);
    EXPECT_TRUE(card(1000)->isLocked);
    EXPECT_EQ(CashierData::GetInstance()->GetProduct(kPack)->billingTimes, 1);
}

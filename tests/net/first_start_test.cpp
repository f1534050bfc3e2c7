/*
 * Signs in to a sample server and fetches items and cards, then does so once more from a fresh
 * process state while the server answers with errors where files would be downloaded.
 */
#include "core/co_routine_hub.h"
#include "core/local_file_handler.h"
#include "engine/base/reset.h"
#include "masterdata/item_data.h"
#include "masterdata/master_data_manager.h"
#include "net/account_replies.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_api.h"
#include "tests/support/online.h"

// The road of every start, without its pictures.
class FirstStartTest : public OnlineTest {
protected:
    void start() {
        signIn();
        bool hasData = false;
        ServerAPI::GetUserData({"Item", "Card"}, true, false, [&] { hasData = true; }, true);
        // A failed ASSERT leaves only this method, and the test itself goes on.
        ASSERT_TRUE(player::waitFor([&] { return hasData; }));
    }
};

TEST_F(FirstStartTest, TheSecondStartDownloadsNothingAndKeepsTheAccount) {
    start();
    const Text account = ClientData::instance->myLocalDataCache->seqID;
    EXPECT_FALSE(account.empty());
    EXPECT_EQ(ClientData::instance->GetItemAmount(10004), 5000);
    EXPECT_EQ(ItemData::GetInstance()->GetDataInfo(10004)->GetName(), "Coins");
    EXPECT_FALSE(ClientData::instance->myCards.empty());

    resetAll();
    // The reset has also forgotten the folders, so the shipped files must be named again before
    // the second start.
    files::folders().shipped = worldFolder() + "/shipped";
    server.faults.add("status=500@/*0");
    start();
    EXPECT_EQ(ClientData::instance->myLocalDataCache->seqID, account);
}

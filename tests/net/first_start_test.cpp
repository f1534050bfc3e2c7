#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/local_database.h"
#include "core/local_file_handler.h"
#include "engine/base/reset.h"
#include "masterdata/item_data.h"
#include "masterdata/master_data_manager.h"
#include "net/account_replies.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "tests/support/online.h"

// The road of every start, without its pictures: identity, tables, login, the player's data.
class FirstStartTest : public OnlineTest {
protected:
    void start() {
        auto& client = *ClientData::instance;
        if (!json::tryRead(LocalFileHandler::instance->loadIntact("userDataCache", true), client.myLocalDataCache) ||
            !client.myLocalDataCache)
            client.UpdateLocalDataCache("", "", nullptr);

        const auto info = json::read<Shared<APIData::ClientInfo>>(outcomeOf(ServerAPI::DownloadClientInfo)->Result);
        play(LocalDatabase::_InitialDownload(info->fileurl() + "table/clientData.zip"));
        ASSERT_TRUE(LocalDatabase::HasLocalCache);
        play(MasterDataManager::instance->Setup());
        ASSERT_TRUE(MasterDataManager::instance->IsSetup());

        const auto login =
            json::read<Shared<APIData::LoginResult>>(outcomeOf([](auto cb) { ServerAPI::Login("", cb); })->Result);
        const auto& identity = *login->userDataCache;
        client.UpdateLocalDataCache(identity.seqID, identity.publicID, identity.deviceID);
        bool hasData = false;
        ServerAPI::GetUserData(
            {"Item", "Card"}, true, false, [&] { hasData = true; }, true);
        ASSERT_TRUE(player::waitFor([&] { return hasData; }));
    }
    static void play(Routine routine) {
        const Task task = CoRoutineHub::GetInstance()->startTask(std::move(routine));
        ASSERT_TRUE(player::waitFor([task] { return !task.isRunning(); }));
    }
};

TEST_F(FirstStartTest, TheSecondStartDownloadsNothingAndKeepsTheAccount) {
    start();
    const Text account = ClientData::instance->myLocalDataCache->seqID;
    EXPECT_FALSE(account.empty());
    EXPECT_EQ(ClientData::instance->GetItemAmount(10004), 5000);
    EXPECT_EQ(ItemData::GetInstance()->GetDataInfo(10004)->GetName(), "Copper");
    EXPECT_FALSE(ClientData::instance->myCards.empty());

    resetAll();
    files::folders().shipped = worldFolder() + "/shipped";
    server.faults.add("status=500@/*0");
    start();
    EXPECT_EQ(ClientData::instance->myLocalDataCache->seqID, account);
}

/*
 * Gives a test its own sample server and a device that knows the way to it. The constructor starts
 * the server and prepares the device, signIn() then brings the client as far as a logged-in
 * player, and call() and outcomeOf() turn the asynchronous requests into plain results by letting
 * frames pass until an answer is there.
 */
#include "tests/support/online.h"

#include <filesystem>

#include "core/co_routine_hub.h"
#include "core/local_database.h"
#include "core/system_config.h"
#include "engine/base/reset.h"
#include "engine/device/platform_sdk.h"
#include "engine/records/json.h"
#include "engine/task/tasks.h"
#include "masterdata/master_data_manager.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "sample/server/dice.h"

// Found through the running program, so the tests do not depend on the folder they are started
// from.
static std::filesystem::path buildFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }
std::string worldFolder() { return buildFolder() / "world"; }
std::string sourceFolder() { return buildFolder().parent_path(); }
std::string veteran() { return sourceFolder() + "/sample/server/veteran.json"; }

OnlineTest::OnlineTest(const std::string& belongings)
    : server({.content = worldFolder() + "/content", .data = folder / "server", .player = belongings}) {
    // A fixed seed makes the dice fall the same way in each run.
    dice::seed(1);
    PlatformSdk::books = server.books();
    prepareDevice();
}

void OnlineTest::takeDeviceOf(int account) {
    // Account 7 gets the folder "persistent of 7", so the devices do not share saved data.
    files::folders().persistent = folder / "persistent of " + std::to_string(account);
    prepareDevice();
    PlatformSdk::answers().userId = account;
}

// With the program, which knows the way to the server.
void OnlineTest::prepareDevice() {
    // The reset comes first, so that it cannot undo the folder and the address set after it.
    resetAll();
    files::folders().shipped = worldFolder() + "/shipped";
    SystemConfig::instance->UseServer("127.0.0.1", std::to_string(server.port()));
}

OnlineTest::~OnlineTest() {
    resetAll();
    PlatformSdk::books = "";
}

Shared<ServerResponseObject> OnlineTest::call(Text function, ServerUtil::Parameters param) {
    const auto output = New<ServerResponseObject>();
    const Task task = Tasks::start(nullptr, ServerUtil::RESTCall(function, param, output));
    EXPECT_TRUE(player::waitFor([task] { return !task.isRunning(); }, 60)) << function << " has no end";
    return output;
}

Shared<ServerResponseObject> OnlineTest::outcomeOf(const std::function<void(ServerAPI::callback_sro)>& call) {
    // The callback shares this box, so an answer that comes after the wait has ended still has a
    // place to go. Without an answer the result is null.
    const auto outcome = New<Shared<ServerResponseObject>>();
    call([outcome](ServerAPI::Response response) { *outcome = response; });
    player::waitFor([outcome] { return *outcome != nullptr; });
    return *outcome;
}

void OnlineTest::signIn() {
    auto& client = *ClientData::instance;
    client.LoadLocalDataCache();

    // The order matters: this reply names the address of the tables, the download fetches them,
    // the setup reads them, and only then comes the login.
    client.clientInfo = json::read<Shared<APIData::ClientInfo>>(outcomeOf(ServerAPI::DownloadClientInfo)->Result);
    play(LocalDatabase::_InitialDownload(client.clientInfo->fileurl() + "table/clientData.zip"));
    ASSERT_TRUE(LocalDatabase::HasLocalCache);
    play(MasterDataManager::instance->Setup());
    ASSERT_TRUE(MasterDataManager::instance->IsSetup());

    const auto login =
        json::read<Shared<APIData::LoginResult>>(outcomeOf([](auto cb) { ServerAPI::Login("", cb); })->Result);
    const auto& identity = *login->userDataCache;
    // Keeps the identity that the server gave, so that the client goes on as this player.
    client.UpdateLocalDataCache(identity.seqID, identity.publicID, identity.deviceID);
}

void OnlineTest::play(Routine routine) {
    const Task task = CoRoutineHub::GetInstance()->startTask(std::move(routine));
    // A failure leaves only this function, so signIn() checks for itself what its routines have
    // achieved.
    ASSERT_TRUE(player::waitFor([task] { return task.done(); }, 60));
}

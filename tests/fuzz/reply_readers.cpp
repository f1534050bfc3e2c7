/*
 * Feeds damaged server replies to the client and checks that each call still comes to one clear
 * end. Plain replies and sessions travel over real HTTP from a local server, through the envelope
 * and into an outcome object. Player data skips the network and goes straight into the merge,
 * after which the client's data is queried as screens would do it. Frames have to run for a call
 * to move on, so the reader drives them itself.
 */
#include "engine/device/device.h"
#include "engine/frame/frame.h"
#include "engine/records/json.h"
#include "engine/task/tasks.h"
#include "engine/web/transfers.h"
#include "net/asset.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "net/user_data_response.h"
#include "net/user_info.h"
#include "sample/server/envelope.h"
#include "sample/server/player.h"
#include "sample/server/web_server.h"
#include "tests/fuzz/reader.h"

namespace {

// The server is made once and outlives the inputs, so its handler takes the body from here. It
// must be set before the call starts.
std::string answer;

// The whole way of a reply: over HTTP, through the envelope, into an outcome.
void readReply(const std::string& function, const std::string& input) {
    static const WebServer server([](const WebServer::Request&) { return WebServer::Reply{.body = answer}; });
    answer = input;
    const auto outcome = New<ServerResponseObject>();
    const Task call =
        Tasks::start(nullptr, ServerUtil::RESTCall(server.address() + "/", function, {{"a", 1}}, outcome));
    for (int frames = 0; call.isRunning(); frames++) {
        // Frames of half a second let waits pass quickly: 10'000 of them are 5000 seconds of the
        // program's time. Real sleep is spent only while a transfer is under way.
        expect(frames < 10'000, "a call has no end");
        if (Transfers::busy()) Transfers::sleep(0.001);
        runFrame(0.5);
    }
    expect(!outcome->IsFailed || outcome->IsDisconnect || !outcome->Result.empty(), "a failure without a reason");
}

// What the screens ask for after each merge.
void lookAround() {
    // The results are dropped; the queries only have to survive what the merge left behind,
    // including a missing profile.
    const ClientData& data = *ClientData::instance;
    data.GetMainCard();
    data.GetItem(10001);
    data.GetAssets(SerialDataInfo::Type::EQUIPMENT);
    data.GetInit3v3Team("normal");
    data.GetTeam("normal", 0);
    data.GetVIPProvideGuildPoint();
    for (const int id : {1, 10001}) data.GetPreset(id), data.GetTaskProgress(id), data.GetBenefitByID(id);
    if (data.myProfile) data.myProfile->GetLevel();
}

void readPlayerData(const std::string& input) {
    const auto reply = New<ServerResponseObject>();
    reply->IsFailed = false;
    reply->Result = input;
    int outcomes = 0;
    // The callback may come once or not at all. Writing its data as JSON visits the values that
    // were merged.
    ServerAPI::ProcessUpdateUserData(reply, true, [&](bool, int, const Text&, const auto& data) {
        outcomes++;
        json::write(data);
    });
    expect(outcomes < 2, "one reply has two outcomes");
    lookAround();
}

}  // namespace

std::vector<Reader> replyReaders() {
    // A new player's data is a whole example, from which the fuzzer can reach deep into the merge.
    const std::string player = json::write(Player::fresh("7", "{}", "device", "2024/05/09 12:00:00").data);
    const std::string plain = envelope::wrap(R"({"errorCode":0,"timeTicks":1700000000000})", "");
    return {
        {"reply",
         {plain, envelope::error("401"), envelope::maintenance("Soon"), "null"},
         [](const std::string& input) { readReply("GetClientInfo", input); }},
        {"session",
         {envelope::wrapSession({{"sessionID", "YWJj"}, {"sessionKey", "key"}})},
         [](const std::string& input) { readReply("CreateSession", input); }},
        {"player data", {player, R"({"errorCode":-1,"result":"#error"})"}, readPlayerData},
    };
}

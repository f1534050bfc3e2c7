/*
 * Signs a player in, fetches his data and lets tests send requests whose answers change that data.
 * Each request goes through ask to merge, which keeps the raw answer in reply, hands it to the
 * client's own processing and returns the code. Tests then compare the client's side in data with
 * the server's side in player().
 */
#pragma once
#include "battle/battle_data_cache.h"
#include "core/co_routine_hub.h"
#include "engine/records/json.h"
#include "net/battle_result.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/user_data_response.h"
#include "tests/support/online.h"

// A player in the sample world. Whatever the server answers is merged as on any screen, so these look at what a player
// would see.
class SampleWorldTest : public OnlineTest {
protected:
    SampleWorldTest() {
        signIn();
        fetch();
    }

    // What the server says to it: 0 or an error's code.
    int ask(const std::function<void(ServerAPI::callback_sro)>& request) { return merge(outcomeOf(request)); }
    int ask(const char* function, const ServerUtil::Parameters& param) { return merge(call(function, param)); }
    int merge(const Shared<ServerResponseObject>& response) {
        // -999 stands for no outcome: either no response came, or the processing below did not
        // call back.
        if (!response) return -999;
        reply = response->Result;
        int code = -999;
        ServerAPI::ProcessUpdateUserData(response, false, [&](bool, int errorCode, auto...) { code = errorCode; });
        return code;
    }
    void fetch() {
        EXPECT_EQ(ask([](auto cb) { CoRoutineHub::GetInstance()->startTask(fetchAll(cb)); }), 0);
    }
    static Routine fetchAll(ServerAPI::callback_sro cb) {
        const auto response = New<ServerResponseObject>();
        // The response is created empty and passed on only after the call has ended.
        co_await ServerUtil::RESTCall("GetUserData", {{"collectionList", APIData::CollectionName::GetAll()}}, response);
        cb(response);
    }

    int fight(int area, int quest, BATTLE_RESULT result = BATTLE_RESULT::WIN) {
        // The two requests below take nothing but a callback, so the battle is described in the
        // cache beforehand.
        BattleDataCache::areaID = area;
        BattleDataCache::questID = quest;
        BattleDataCache::result = result;
        BattleDataCache::starType = {0};
        const int code = ask([](auto cb) { EXPECT_TRUE(ServerAPI::EnterBattle(cb)); });
        // A negative code from entering, such as -999, is returned at once and the battle is not
        // left.
        return code < 0 ? code : ask([](auto cb) { EXPECT_TRUE(ServerAPI::ExitBattle(cb)); });
    }
    int owned(int item) const { return data.GetItemAmount(item); }
    Shared<Card> card(int id) const {
        return data.myCards.find([&](const Shared<Card>& c) { return c->id == id; });
    }
    Player& player() { return *server.findPlayer(data.myLocalDataCache->seqID); }

    // Bound before the constructor's body runs, so the instance must exist once OnlineTest is
    // constructed.
    ClientData& data = *ClientData::instance;
    Text reply;
};

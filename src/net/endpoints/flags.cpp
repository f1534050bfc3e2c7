#include <deque>

#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/web/resends.h"
#include "net/answered_flags.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

// The player's flags are sent one after the other, each until the server has answered: stories wait for them, and some
// keep what was chosen for good. A flag that already waits is not sent twice; its first callback counts.
namespace {

struct Flag {
    Text name, player;  // whose it is
    ServerAPI::callback_sro cb;
};

bool iSettingFlag = false;
std::deque<Flag> waiting;
List<Text> answered = kEmpty;
const ResetStep reset([] { iSettingFlag = false, waiting.clear(), answered = kEmpty; });

bool isLoggedIn() { return ServerUtil::logins() && ServerUtil::IsLogin(); }

bool isAnswered(const ServerResponseObject& response) {
    if (response.IsFailed) return response.Status && !response.Status->error.empty();
    return !response.reLoginRuns() && !response.Result.empty() && !ServerUtil::IsInMaintenance(response.Result);
}

// The outcome stays a failed one when somebody else plays by then. On the way to the title nobody does for a moment.
Routine send(Text flag, Text player, Shared<ServerResponseObject> outcome) {
    constexpr double kPauseInTheEnd = 30;
    for (Resends resends;;) {
        co_await Wait::until([player] {
            const Text now = LocalDataCacheObject::account();
            return now == player || !now.empty();
        });
        if (LocalDataCacheObject::account() != player) co_return;
        const auto response = New<ServerResponseObject>();
        co_await ServerUtil::RESTCall("SetFlag", {{"flag", flag}}, response);
        if (isAnswered(*response)) co_return void(*outcome = *response);
        if (response->reLoginRuns())
            co_await Wait::until(isLoggedIn);
        else
            co_await Wait::realSeconds(resends.again() ? resends.pause() : kPauseInTheEnd);
    }
}

Routine sendFlags() {
    while (!waiting.empty()) {
        const Flag flag = waiting.front();
        waiting.pop_front();
        const auto response = New<ServerResponseObject>();
        co_await send(flag.name, flag.player, response);
        guarded([&] { flag.cb(response); });
        answered.add(flag.name);
    }
    iSettingFlag = false;
}

}  // namespace

bool AnsweredFlags::has(const Text& flag) { return answered.contains(flag); }

void ServerAPI::SetFlag(Text flag, callback_sro cb) {
    if (flag.empty()) return;
    answered.remove(flag);
    const Text player = LocalDataCacheObject::account();
    for (const Flag& other : waiting)
        if (other.name == flag && other.player == player) return;
    waiting.push_back({std::move(flag), player, std::move(cb)});
    if (!std::exchange(iSettingFlag, true)) CoRoutineHub::GetInstance()->startTask(sendFlags());
}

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

bool iSettingFlag = false;
Map<Text, ServerAPI::callback_sro> waiting;  // in the order of sending
List<Text> answered = kEmpty;
const ResetStep reset([] { iSettingFlag = false, waiting = nullptr, answered = kEmpty; });

Text account() {
    const auto& identity = ClientData::instance->myLocalDataCache;
    return identity ? identity->seqID : Text();
}

bool isLoggedIn() { return ServerUtil::logins() && ServerUtil::IsLogin(); }

bool isAnswered(const ServerResponseObject& response) {
    return response.IsFailed ? response.Status && !response.Status->error.empty() : !response.reLoginRuns();
}

// The outcome stays a failed one when somebody else plays by then.
Routine send(Text flag, Shared<ServerResponseObject> outcome) {
    constexpr double kPauseInTheEnd = 30;
    const Text player = account();
    for (Resends resends;;) {
        const auto response = New<ServerResponseObject>();
        co_await ServerUtil::RESTCall("SetFlag", {{"flag", flag}}, response);
        if (isAnswered(*response)) co_return void(*outcome = *response);
        if (response->reLoginRuns())
            co_await Wait::until(isLoggedIn);
        else
            co_await Wait::realSeconds(resends.again() ? resends.pause() : kPauseInTheEnd);
        if (account() != player) co_return void(waiting = nullptr);
    }
}

Routine sendFlags(Text flag, ServerAPI::callback_sro cb) {
    for (;;) {
        const auto response = New<ServerResponseObject>();
        co_await send(flag, response);
        guarded([&] { cb(response); });
        answered.add(flag);
        if (waiting.empty()) break;
        std::tie(flag, cb) = waiting.entry(0);
        waiting.remove(Text(flag));
    }
    iSettingFlag = false;
}

}  // namespace

bool AnsweredFlags::has(const Text& flag) { return answered.contains(flag); }

void ServerAPI::SetFlag(Text flag, callback_sro cb) {
    if (flag.empty()) return;
    answered.remove(flag);
    if (iSettingFlag) {
        if (!waiting.contains(flag)) waiting.set(flag, std::move(cb));
        return;
    }
    iSettingFlag = true;
    CoRoutineHub::GetInstance()->startTask(sendFlags(std::move(flag), std::move(cb)));
}

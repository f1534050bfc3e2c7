#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

// The player's flags are sent one after the other. A flag that already waits is not sent twice; its first callback
// counts.
namespace {

bool iSettingFlag = false;
Map<Text, ServerAPI::callback_sro> waiting;  // in the order of sending
const ResetStep reset([] { iSettingFlag = false, waiting = nullptr; });

Routine sendFlags(Text flag, ServerAPI::callback_sro cb) {
    for (;;) {
        const auto response = New<ServerResponseObject>();
        co_await ServerUtil::RESTCall("SetFlag", {{"flag", flag}}, response);
        guarded([&] { cb(response); });
        if (waiting.empty()) break;
        std::tie(flag, cb) = waiting.entry(0);
        waiting.remove(Text(flag));
    }
    iSettingFlag = false;
}

}  // namespace

void ServerAPI::SetFlag(Text flag, callback_sro cb) {
    if (flag.empty()) return;
    if (iSettingFlag) {
        if (!waiting.contains(flag)) waiting.set(flag, std::move(cb));
        return;
    }
    iSettingFlag = true;
    CoRoutineHub::GetInstance()->startTask(sendFlags(std::move(flag), std::move(cb)));
}

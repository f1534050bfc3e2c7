/*
 * Asks for the server's time and repeats the request until a usable answer comes. GetServerTime
 * starts the routine, and timeSynchronizing keeps a second one from running beside it.
 */
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/web/resends.h"
#include "net/server_api.h"
#include "net/server_response_object.h"

namespace {

bool timeSynchronizing = false;
const ResetStep reset([] { timeSynchronizing = false; });

// Goes on until the server has answered: whoever asked waits for the callback.
Routine askServerTime(ServerAPI::callback_json cb) {
    constexpr double kPauseInTheEnd = 30;
    for (Resends resends;;) {
        const auto response = New<ServerResponseObject>();
        co_await ServerUtil::RESTCall("GetServerTime", {}, response);
        if (!response->IsFailed && !response->Result.empty()) {
            // Cleared before the callback, so that the callback itself can ask for the time again.
            timeSynchronizing = false;
            co_return cb(response->Result);
        }
        logWarning("Get server time failed, retry...");
        // Once Resends allows no further try, the loop goes on with a fixed 30 seconds between
        // requests.
        co_await Wait::realSeconds(resends.again() ? resends.pause() : kPauseInTheEnd);
    }
}

}  // namespace

// While a request runs, a further call returns at once and its cb is not kept.
void ServerAPI::GetServerTime(callback_json cb) {
    if (timeSynchronizing) return;
    timeSynchronizing = true;
    CoRoutineHub::GetInstance()->startTask(askServerTime(std::move(cb)));
}

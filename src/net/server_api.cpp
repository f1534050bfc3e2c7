/*
 * Starts calls to the game server as tasks and hands their outcome to a callback. Whichever way a
 * call is sent, it ends in request(), which awaits ServerUtil::RESTCall. isDoingAPI admits one
 * guarded call at a time, while the locks in apiLocker are kept by key and do not hold up sending
 * here.
 */
#include "net/server_api.h"

#include "core/co_routine_hub.h"
#include "engine/base/reset.h"
#include "net/server_response_object.h"

bool ServerAPI::isDoingAPI = false;

namespace {
Map<Text, bool> apiLocker;
const ResetStep reset([] { ServerAPI::UnlockAPI(), apiLocker = nullptr; });

// Clears a flag when the call is over, also when its task is stopped on the way.
struct Release {
    bool* const flag;
    ~Release() {
        if (flag) *flag = false;
    }
};
}  // namespace

bool ServerAPI::isAPILocked(std::string_view key) { return apiLocker[key]; }
void ServerAPI::SetAPILocker(std::string_view key, bool value) { apiLocker[key] = value; }

void ServerAPI::UnlockAPI() {
    isDoingAPI = false;
    for (const auto& [key, locked] : apiLocker) locked = false;
}

void ServerAPI::send(const char* endpoint, Parameters param, callback_sro cb, Ending ending) {
    CoRoutineHub::GetInstance()->startTask(request(endpoint, param, cb, ending, false));
}

void ServerAPI::sendAndRelease(const char* endpoint, Parameters param, callback_sro cb) {
    CoRoutineHub::GetInstance()->startTask(request(endpoint, param, cb, Ending::Standard, true));
}

bool ServerAPI::sendGuarded(const char* endpoint, Parameters param, callback_sro cb, Ending ending) {
    if (isDoingAPI) return false;
    isDoingAPI = true;
    CoRoutineHub::GetInstance()->startTask(request(endpoint, param, cb, ending, true));
    return true;
}

void ServerAPI::sendLater(const char* endpoint, std::function<Parameters()> param, callback_sro cb, Ending ending) {
    CoRoutineHub::GetInstance()->startTask(requestLater(endpoint, std::move(param), std::move(cb), ending));
}

Routine ServerAPI::requestLater(Text endpoint, std::function<Parameters()> param, callback_sro cb, Ending ending) {
    co_await Wait::seconds(0.5);
    co_await request(endpoint, param(), cb, ending, false);
}

Routine ServerAPI::request(Text endpoint, Parameters param, callback_sro cb, Ending ending, bool releases) {
    const auto response = New<ServerResponseObject>();
    {
        // The block ends before cb is called, so the flag is already clear and the callback can
        // send the next guarded call; otherwise sendGuarded would return false and drop it. Calls
        // that do not release pass null and leave the flag to its holder.
        const Release release{releases ? &isDoingAPI : nullptr};
        co_await ServerUtil::RESTCall(endpoint, param, response);
    }
    if (ending == Ending::Always || !response->reLoginRuns()) cb(response);
}

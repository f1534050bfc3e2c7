// Fetching the player's data, and what becomes of replies that carry some.
#include "core/caption.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/language_loader.h"
#include "core/my_scene_manager.h"
#include "core/title_step.h"
#include "engine/base/reset.h"
#include "engine/records/json.h"
#include "lobby/lobby_mode.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "net/user_data_merge.h"
#include "net/user_data_response.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

using Reply = APIData::UserDataResponse;

// Collections to fetch along with the next request. GetUserData takes them over and leaves none,
// so an addition is asked for once.
List<Text> ServerAPI::UserDataAdditionUpdateList;
// Shared by all fetches: each retried failure raises it, and success, giving up, the title step
// and a reset set it back.
int ServerAPI::retryGetUserDataCount = 0;

namespace {
constexpr const char* kLock = "GetUserData";
// The pauses before the retries are 1, 2, 4 and 8 seconds; the call after the fourth failure sends
// nothing and gives up.
constexpr int kMostRetries = 4;

// Codes of replies that cannot be read, beside those of ServerAPI::ERROR.
constexpr int kNoReply = -12;
constexpr int kUnreadable = -13;

const ResetStep reset([] {
    ServerAPI::UserDataAdditionUpdateList = nullptr;
    ServerAPI::retryGetUserDataCount = 0;
});

// The scene is picked when the pop-up's callback runs, not when it opens. A wish for LOBBY counts
// from the lobby or a battle; from elsewhere it becomes TITLE.
void showAndSwitch(const std::string& message, MySceneManager::Type scene) {
    UILoading::ResetAll();  // whoever waits is left, and the message must be within reach
    UIPopUp_::Open(Caption::Get("uipop_system"), message, [scene] {
        const auto last = MySceneManager::NextScene;
        const bool isPlaying = last == MySceneManager::LOBBY || last == MySceneManager::BATTLE;
        // Without the player's data, no page of the lobby opens.
        MySceneManager::SwitchScene(isPlaying ? scene : MySceneManager::TITLE);
    });
}

// Three codes have a text of their own and ignore errorRes. For the rest, errorRes, if any, stands
// on a line above the code.
std::string failureText(int errorCode, std::string_view errorRes) {
    switch (errorCode) {
        case kNoReply: return Caption::Get("2_lobby_getUserData");
        case ServerAPI::RESULT_EMPTY: return Caption::Get("error_resultEmpty");
        case ServerAPI::CONNECT: return Caption::Get("error_connect");
    }
    return std::string(errorRes) + (errorRes.empty() ? "" : "\n") + Caption::Get("errorCode", errorCode) + "\n" +
           Caption::Get("uipop_returnTitle");
}

const TitleStep atTitle([] { ServerAPI::retryGetUserDataCount = 0; });

struct Fetch {
    List<Text> collections;
    bool needRetryWhenFailed, triggerLobbyThings;
    ServerAPI::callback cb;
    std::optional<int> login = ServerUtil::logins();
};

// Takes the fetch by value, since the coroutine outlives the call that started it and a reference
// would dangle during the pause.
Routine fetchAgain(Fetch fetch, double pause) {
    co_await Wait::realSeconds(pause);
    // If the login has changed during the pause, the retry is dropped and cb is not called.
    if (fetch.login != ServerUtil::logins()) co_return;
    // Forced, because run() has released the lock and another fetch may hold it by now.
    // fetch.collections still has the additions, which the first call cleared from the shared
    // list.
    ServerAPI::GetUserData(fetch.collections, true, fetch.triggerLobbyThings, fetch.cb, true);
}

void failed(const Fetch& fetch, int errorCode, std::string_view errorRes) {
    if (!fetch.needRetryWhenFailed) return showAndSwitch(failureText(errorCode, errorRes), MySceneManager::TITLE);
    const double pause = double(1 << ServerAPI::retryGetUserDataCount++);
    logWarning(format("isFailed?true, errorCode:{0}", errorCode));
    CoRoutineHub::GetInstance()->startTask(fetchAgain(fetch, pause));
}

Routine run(Fetch fetch) {
    const auto response = New<ServerResponseObject>();
    co_await ServerUtil::RESTCall("GetUserData", {{"collectionList", fetch.collections}}, response);
    // Released before the reply is processed, so that a callback or a retry can start the next
    // fetch.
    ServerAPI::SetAPILocker(kLock, false);
    if (response->reLoginRuns()) co_return;
    const auto merged = [fetch](bool isFailed, int errorCode, const Text& errorRes, auto) {
        if (isFailed) return failed(fetch, errorCode, errorRes);
        ServerAPI::retryGetUserDataCount = 0;  // hiccups of a long play must not add up
        fetch.cb();
    };
    ServerAPI::ProcessUpdateUserData(response, fetch.triggerLobbyThings, merged);
}

// None when the reply is unusable; errorCode then tells why.
Shared<Reply> readReply(const ServerResponseObject& response, int& errorCode) {
    errorCode = response.IsFailed || response.IsDisconnect ? ServerAPI::CONNECT : ServerAPI::RESULT_EMPTY;
    if (response.IsFailed || response.IsDisconnect || response.Result.empty()) return nullptr;
    // Stays in force if the text parses without an exception but yields none.
    errorCode = kNoReply;
    try {
        return json::read<Shared<Reply>>(response.Result);
    } catch (const FormatError& e) {
        // Not the text itself: it may hold account ids and codes.
        logError(format("The player's data, {0} bytes, cannot be read: {1}", response.Result.size(), e.what()));
        errorCode = kUnreadable;
        return nullptr;
    }
}

// False: parts of it contradict each other, and the rest was not taken.
bool merge(const Reply& reply) {
    try {
        mergeUserData(reply);
        return true;
    } catch (const GameError& e) {
        logError(format("The player's data cannot be merged: {0}", e.what()));
        return false;
    }
}
}  // namespace

// cb runs only after the reply has been merged. Without forceRequest, a call during a running
// fetch is dropped, and its cb is not called.
void ServerAPI::GetUserData(List<Text> collectionList, bool needRetryWhenFailed, bool triggerLobbyThings, callback cb,
                            bool forceRequest) {
    if (!forceRequest && isAPILocked(kLock)) return;
    SetAPILocker(kLock, true);
    if (retryGetUserDataCount >= kMostRetries) {
        retryGetUserDataCount = 0;
        return showAndSwitch(
            Caption::Get("2_lobby_getUserData_tooManyTimes") + "\n" + Caption::Get("uipop_returnTitle"),
            MySceneManager::TITLE);
    }

    List<Text> collections(collectionList.copy().items());
    collections.addRange(UserDataAdditionUpdateList);
    UserDataAdditionUpdateList = nullptr;
    if (!ClientConfig::AlreadyWatched(ofPlayer(ClientConfigKey::ForString::lastUpdate_announcement)))
        for (const Text& name : APIData::CollectionName::GetDailyUpdateCollection())
            if (!collections.contains(name)) collections.add(name);
    CoRoutineHub::GetInstance()->startTask(run({collections, needRetryWhenFailed, triggerLobbyThings, std::move(cb)}));
}

// Calls cb with true for a reply that is unreadable, has a negative code or cannot be merged, and
// with false after a merge. When the server sends the player back to the title or the lobby, cb is
// not called and nothing is merged.
void ServerAPI::ProcessUpdateUserData(const Response& SRO, bool triggerLobbyThings, const callback_process& cb) {
    int errorCode = 0;
    const Shared<Reply> reply = readReply(*SRO, errorCode);
    if (!reply) return cb(true, errorCode, "", nullptr);
    const std::string message = LanguageLoader::ProcessString(reply->result);
    if (reply->reEnterTitle()) return showAndSwitch(message, MySceneManager::TITLE);
    if (reply->reEnterLobby) return showAndSwitch(message, MySceneManager::LOBBY);
    if (reply->errorCode < 0) return cb(true, reply->errorCode, message, nullptr);

    // Before the merge, which compares it with Team::changedAt; left at 0, it would let teams
    // changed long ago override the reply.
    reply->askedAt = SRO->askedAt;
    if (!merge(*reply)) return cb(true, kUnreadable, "", nullptr);
    // After the merge, so the lobby sees the new data, and ahead of cb.
    if (triggerLobbyThings && LobbyMode::IsInLobby()) LobbyMode::instance->MustTriggerAfterEveryGetUserData();
    cb(false, NO_ERROR, "", reply);
}

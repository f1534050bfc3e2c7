/*
 * Carries a screen's request from the overlay to its outcome. `start` blocks the screen, sends the
 * call and has the reply merged; from there the round goes to `done`, to `fail` when the server
 * refused, or to `lose` when the server may have acted although no usable reply came. `fail` and
 * `lose` fetch the player's data anew through `fetchAnew` and finish through `Round::end`. The
 * copies of a round share one `asking` pointer, which `isAsking` looks up through the list
 * `asked`.
 */
#include "net/server_request.h"

#include <algorithm>

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/language_loader.h"
#include "engine/base/empty.h"
#include "engine/base/log.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "net/belongings.h"
#include "net/user_data_response.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

namespace {
// The reply was a refusal after all: the player reads the server's own words.
struct ServerRefusal : GameError {
    using GameError::GameError;
};
}  // namespace

void ServerReply::refuse(const Text& reason) { throw ServerRefusal(LanguageLoader::ProcessString(reason)); }

// Whether the server itself has refused. Otherwise it may have done everything, and only its reply was lost.
static bool isRefused(const ServerResponseObject& response) {
    // A failed call counts as refused only if the server sent an error text with it; a failure
    // without one leaves open what was done.
    if (response.IsFailed) return response.Status && !response.Status->error.empty();
    APIData::Response reply;
    return json::tryRead(response.Result, reply) && reply.errorCode < 0;
}

// Gives the callback the same arguments as ServerAPI::ProcessUpdateUserData, with null for the
// user data, so that `start` can use one handler for both. On `reLogin` the callback is not called
// at all.
static void readOwnReply(const ServerAPI::Response& response, const ServerAPI::callback_process& cb) {
    APIData::Response reply;
    if (response->IsFailed || response->IsDisconnect) return cb(true, ServerAPI::CONNECT, "", nullptr);
    if (!json::tryRead(response->Result, reply)) return cb(true, ServerAPI::RESULT_EMPTY, "", nullptr);
    if (reply.reLogin) return ServerAPI::ProcessResponse(response, nullptr);
    cb(reply.errorCode < 0, reply.errorCode, LanguageLoader::ProcessString(reply.result), nullptr);
}

void ServerRequest::Round::block() const {
    if (blocks) UILoading::Open(0);
}
void ServerRequest::Round::release() const {
    if (blocks) UILoading::Close(0);
}
// Ends the waiting first, even if the owner is gone. A form whose request got no connection keeps
// what was typed: `keepsForm` is true, so `failed` runs and not `close`. Only BACK_LOBBY gets past
// that.
void ServerRequest::Round::end(int errorCode) const {
    *asking = nullptr;
    if (!owner) return;
    const bool keepsForm = isForm && errorCode != ServerAPI::BACK_LOBBY;
    close && !keepsForm && ServerAPI::endsPage(errorCode) ? close() : failed();
}
void ServerRequest::Round::refresh() const {
    if (owner) failed ? failed() : close();
}

// Those that block the screen. What a request holds goes with it.
static std::vector<std::weak_ptr<Ref<const Component>>> asked;

bool ServerRequest::isAsking(const Object& page) {
    // The expired ones must go first: the result of `lock()` is dereferenced below without a
    // check.
    std::erase_if(asked, [](const auto& one) { return one.expired(); });
    return std::ranges::any_of(asked, [&](const auto& one) {
        const Ref<const Component> asking = *one.lock();
        return asking && asking->object().isInside(page);
    });
}

bool ServerRequest::start(const std::function<bool(const ServerAPI::callback_sro&)>& call, Round round) {
    round.keepsTyped = UIPopUpInput::keeper();
    // Shared, because the callbacks hold copies of the round: when one of them sets it to null,
    // the waiting is over for all.
    round.asking = std::make_shared<Ref<const Component>>(round.owner);
    if (round.blocks) asked.push_back(round.asking);
    round.block();
    // True although nothing was sent: the player is led to a new login, so neither `done` nor
    // `failed` follows and the overlay stays.
    if (round.owner && Hall::IsOpening(round.owner->object()) && ServerUtil::startsNewDay()) return true;
    const bool accepted = call([round](const ServerAPI::Response& response) {
        round.release();
        if (response->reLoginRuns()) return;
        // Must be taken before the merge below, or `gained()` would find nothing new. It is null
        // for `fetchesNothing`, which also keeps `mayBeDone` false, so `lose` never gets the null.
        const auto before = round.fetchesNothing ? nullptr : std::make_shared<const Belongings>();
        const auto merged = [=](bool isFailed, int errorCode, const Text& errorRes, const auto& userData) {
            const bool mayBeDone = !round.fetchesNothing && !isRefused(*response);
            // A negative errorCode in the reply goes to `fail`; a broken connection without an
            // error text goes to `lose`.
            if (isFailed) return mayBeDone ? lose(round, errorCode, *before) : fail(round, errorCode, errorRes);
            if (!round.owner) return;
            try {
                // `asking` is cleared only after `done`: if that throws, the page still counts as
                // waiting while the player reads the pop-up.
                round.done({userData, response->Result});
                *round.asking = nullptr;
            } catch (const ServerRefusal& e) {
                fail(round, 0, e.what());
            } catch (const FormatError& e) {  // merged, but without what the screen needs: as good as empty
                logWarning(std::string("The reply lacks what the page needs: ") + e.what());
                mayBeDone ? lose(round, ServerAPI::RESULT_EMPTY, *before) : fail(round, ServerAPI::RESULT_EMPTY, "");
            }
        };
        if (round.mergesReply)
            ServerAPI::ProcessUpdateUserData(response, round.tellsLobby, merged);
        else
            readOwnReply(response, merged);
    });
    // The callback that would lift the overlay is not called for a request that was not sent.
    if (!accepted) round.release();
    return accepted;
}

// Tries once in each frame until `send` returns true or the owner is gone. The parameters are
// taken by value because the routine outlives the call that started it.
static Routine tryOn(Ref<const Component> owner, std::function<bool()> send) {
    while (owner && !send()) co_await Wait::frame();
}

void ServerRequest::insist(const Component* owner, std::function<bool()> send) {
    CoRoutineHub::GetInstance()->startTask(tryOn(owner, std::move(send)));
}

void ServerRequest::fail(const Round& round, int errorCode, const Text& errorRes) {
    round.keepsTyped();
    // Asked before the fetch starts. If the screen takes over, no `end` follows here, so neither
    // `close` nor `failed` runs.
    const bool isTakenOver = round.owner && round.takesOver && round.takesOver(errorCode);
    // What was refused had been offered: the pages tell of something that is no more. What the screen has just put back
    // is older than the reply.
    if (errorCode != ServerAPI::CONNECT && !round.isQuiet && LobbyMode::instance) fetchAnew(round, nullptr);
    if (isTakenOver) return;
    if (round.isQuiet) return round.end(errorCode);
    const std::string text = ServerAPI::failureText(errorCode, errorRes, round.action, round.failedCaption);
    // Does not wait for the player: the round ends while the text is still to be seen.
    if (round.tellsBriefly) {
        UIPopUpNoReply::Quick(text);
        return round.end(errorCode);
    }
    const std::string message = round.subject.empty() ? text : formatCaption(text, round.subject);
    // Giving up passes NO_ERROR instead of the real code, so that this code cannot close the page.
    if (round.again)
        return UIPopUp_::Open(
            Caption::Get(round.title), message, round.again, [=] { round.end(ServerAPI::NO_ERROR); },
            Caption::Get("2_lobby_quest_again"), Caption::Get("2_lobby_quest_giveUp"));
    // The round ends with the player's OK; until then `isAsking` still finds the page.
    UIPopUp_::Open(Caption::Get(round.title), message, [=] { round.end(errorCode); });
}

// The server may have done everything.
void ServerRequest::lose(const Round& round, int errorCode, const Belongings& before) {
    // `takesOver` stands before `isQuiet` so that a quiet round's screen hears of the error too.
    const bool isSilent = (round.owner && round.takesOver && round.takesOver(errorCode)) || round.isQuiet;
    // The overlay was lifted when the reply came, and is needed again while the data are fetched.
    // Both ways through the callback release it.
    round.block();
    // The capture copies `round` and `before`, which came as references and may be gone when the
    // data arrive.
    fetchAnew(round, [=] {
        if (isSilent) {
            round.end(errorCode);
            return round.release();  // only now: the buttons must not offer what was paid already
        }
        round.release();
        // Set before `wasDone` is asked, since that may read the list.
        ClientData::instance->rewardList = before.gained();
        ClientData::instance->bonusList = kEmpty;
        // If the screen has a `wasDone`, its word decides: when it returns false, `showsGained` is
        // not tried and the pop-up follows.
        if (round.owner && round.wasDone ? round.wasDone() : showsGained(round)) return;
        round.keepsTyped();
        UIPopUp_::Open(Caption::Get(round.title), Caption::Get("error_lost"), [=] { round.end(errorCode); });
    });
}

bool ServerRequest::showsGained(const Round& round) {
    // False sends `lose` on to its pop-up: nothing new was found, or there is no lobby to show it
    // in.
    if (ClientData::instance->rewardList.empty() || !LobbyMode::instance) return false;
    *round.asking = nullptr;  // the page of rewards keeps the round
    LobbyMode::TriggerCardAnimate([=] {
        const auto goOn = [=] { round.refresh(); };
        // If no page of rewards opens, nobody would call `goOn`, so it is called here and the
        // screen is refreshed all the same.
        if (!LobbyMode::ShowRewardResult("2_lobby_resultTitle_lost", 0, goOn, goOn, true)) goOn();
    });
    return true;
}

Routine ServerRequest::fetchOnce(List<Text> collections, bool tellsLobby, Callback<> fetched) {
    const auto response = New<ServerResponseObject>();
    co_await ServerUtil::RESTCall("GetUserData", {{"collectionList", collections}}, response);
    if (response->reLoginRuns()) co_return;
    // A failure is dropped without a word: `fetched` is left out, and the routine ends as usual.
    ServerAPI::ProcessUpdateUserData(response, tellsLobby, [=](bool isFailed, auto...) {
        if (!isFailed) fetched();
    });
}

void ServerRequest::fetchAside(List<Text> collections, bool tellsLobby, Callback<> fetched) {
    CoRoutineHub::GetInstance()->startTask(fetchOnce(std::move(collections), tellsLobby, std::move(fetched)));
}

// Without `fetched`, as from `fail`, the data come aside while the player goes on; with it, as
// from `lose`, the round waits for them. `alsoFetch` comes second, and runs even for
// `fetchesNothing`.
void ServerRequest::fetchAnew(const Round& round, const Callback<>& fetched) {
    const auto fetchMore = [=] {
        if (!round.alsoFetch) return fetched();
        round.alsoFetch([=](const ServerAPI::Response& response) {
            // `fetched` runs whether this merge went well or not, so that a failure here does not
            // hold up the round.
            ServerAPI::ProcessUpdateUserData(response, false, [=](auto...) { fetched(); });
        });
    };
    if (round.fetchesNothing) return fetchMore();
    if (!fetched) return fetchAside(APIData::CollectionName::GetAll(), round.tellsLobby, fetchMore);
    ServerAPI::GetUserData(APIData::CollectionName::GetAll(), true, round.tellsLobby, fetchMore, true);
}

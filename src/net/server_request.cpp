#include "net/server_request.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "core/language_loader.h"
#include "net/user_data_response.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

// Whether the server itself has refused. Otherwise it may have done everything, and only its reply was lost.
static bool isRefused(const ServerResponseObject& response) {
    if (response.IsFailed) return response.Status && !response.Status->error.empty();
    APIData::Response reply;
    return json::tryRead(response.Result, reply) && reply.errorCode < 0;
}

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
void ServerRequest::Round::end(int errorCode) const {
    if (!owner) return;
    close&& ServerAPI::endsPage(errorCode) ? close() : failed();
}

bool ServerRequest::start(const std::function<bool(const ServerAPI::callback_sro&)>& call, const Round& round) {
    round.block();
    const bool accepted = call([round](const ServerAPI::Response& response) {
        round.release();
        if (response->reLoginRuns()) return;
        const auto merged = [=](bool isFailed, int errorCode, const Text& errorRes, const auto& userData) {
            if (isFailed) return fail(round, errorCode, errorRes, isRefused(*response));
            if (!round.owner) return;
            try {
                round.done({userData, response->Result});
            } catch (const FormatError& e) {  // merged, but without what the screen needs
                fail(round, 0, e.what(), true);
            }
        };
        if (round.mergesReply)
            ServerAPI::ProcessUpdateUserData(response, round.tellsLobby, merged);
        else
            readOwnReply(response, merged);
    });
    if (!accepted) round.release();
    return accepted;
}

static Routine tryOn(Ref<const Component> owner, std::function<bool()> send) {
    while (owner && !send()) co_await Wait::frame();
}

void ServerRequest::insist(const Component* owner, std::function<bool()> send) {
    CoRoutineHub::GetInstance()->startTask(tryOn(owner, std::move(send)));
}

void ServerRequest::fail(const Round& round, int errorCode, const Text& errorRes, bool isRefused) {
    const bool isStale = !isRefused && !round.changesNothing;
    const auto goOn = [=] { isStale ? fetchAnew(round, errorCode) : round.end(errorCode); };
    if (round.owner && round.takesOver && round.takesOver(errorCode)) {
        if (isStale) fetchAnew(round, errorCode);
    } else if (round.isQuiet) {
        goOn();
    } else {
        const std::string text = ServerAPI::failureText(errorCode, errorRes, round.action, round.failedCaption);
        UIPopUp_::Open(Caption::Get(round.title), round.subject.empty() ? text : formatCaption(text, round.subject),
                       goOn);
    }
}

void ServerRequest::fetchAnew(const Round& round, int errorCode) {
    const auto fetched = [=] {
        round.end(errorCode);
        round.release();  // only now: the buttons must not offer what was paid already
    };
    const auto fetchMore = [=] {
        if (!round.alsoFetch) return fetched();
        round.alsoFetch([=](const ServerAPI::Response& response) {
            ServerAPI::ProcessUpdateUserData(response, false, [=](auto...) { fetched(); });
        });
    };
    round.block();
    ServerAPI::GetUserData(APIData::CollectionName::GetAll(), true, round.tellsLobby, fetchMore, true);
}

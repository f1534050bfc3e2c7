#include "net/server_request.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "net/user_data_response.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {

std::string failureText(int errorCode, const Text& errorRes, const Text& caption) {
    if (errorCode == ServerAPI::CONNECT) return Caption::Get("error_connect");
    if (errorCode == ServerAPI::RESULT_EMPTY) return Caption::Get("error_resultEmpty");
    return Caption::Get(caption) + (errorRes.empty() ? "" : "\n" + errorRes);
}

// Whether the server itself has refused. Otherwise it may have done everything, and only its reply was lost.
bool isRefused(const ServerResponseObject& response) {
    if (response.IsFailed) return response.Status && !response.Status->error.empty();
    APIData::Response reply;
    return json::tryRead(response.Result, reply) && reply.errorCode < 0;
}

}  // namespace

bool ServerRequest::start(const std::function<bool(const ServerAPI::callback_sro&)>& call, Round round) {
    UILoading::Open(0);
    const bool accepted = call([round](const ServerAPI::Response& response) {
        UILoading::Close(0);
        if (!response->reLoginRuns()) finish(round, response);
    });
    if (!accepted) UILoading::Close(0);
    return accepted;
}

void ServerRequest::finish(const Round& round, const ServerAPI::Response& response) {
    using UserData = Shared<APIData::UserDataResponse>;
    const auto merged = [=](bool isFailed, int errorCode, const Text& errorRes, const UserData& userData) {
        if (!isFailed) {
            if (round.owner) round.done({userData, response->Result});
            return;
        }
        const auto closed = [round, isRefused = isRefused(*response)] {
            if (!isRefused)
                CoRoutineHub::GetInstance()->startTask(fetchAnew(round));
            else if (round.owner)
                round.failed();
        };
        UIPopUp_::Open(Caption::Get("uipop_system"), failureText(errorCode, errorRes, round.failedCaption), closed);
    };
    ServerAPI::ProcessUpdateUserData(response, true, merged);
}

Routine ServerRequest::fetchAnew(Round round) {
    const auto response = New<ServerResponseObject>();
    UILoading::Open(0);
    co_await ServerUtil::RESTCall("GetUserData",
                                  {{"collectionList", APIData::CollectionName::GetDailyUpdateCollection()}}, response);
    UILoading::Close(0);
    if (response->reLoginRuns()) co_return;
    ServerAPI::ProcessUpdateUserData(response, true, [round](auto...) {
        if (round.owner) round.failed();
    });
}

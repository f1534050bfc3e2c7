#include "net/server_request.h"

#include "core/caption.h"
#include "ui/ui_loading.h"
#include "ui/ui_pop_up.h"

namespace {

std::string failureText(int errorCode, const Text& errorRes, const Text& caption) {
    if (errorCode == ServerAPI::CONNECT) return Caption::Get("error_connect");
    if (errorCode == ServerAPI::RESULT_EMPTY) return Caption::Get("error_resultEmpty");
    return Caption::Get(caption) + (errorRes.empty() ? "" : "\n" + errorRes);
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
        const auto closed = [=] {
            if (round.owner) round.failed();
        };
        UIPopUp_::Open(Caption::Get("uipop_system"), failureText(errorCode, errorRes, round.failedCaption), closed);
    };
    ServerAPI::ProcessUpdateUserData(response, true, merged);
}

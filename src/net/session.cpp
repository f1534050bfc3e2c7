/*
 * Keeps one session for each host, tells which calls need one, and creates them. A creation
 * repeats its call as long as the server asks for a captcha: each answer from the dialog goes out
 * with the next attempt. `SessionCreation::run` counts itself while it works, which `isRunning`
 * reports together with an open captcha check.
 */
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/records/json.h"
#include "net/session_creation.h"
#include "startup/title_mode.h"
#include "startup/ui_captcha.h"

DEFINE_RECORD(ServerUtil::Session)

namespace {
Map<Text, Shared<ServerUtil::Session>> sessions;
int creations = 0;
const ResetStep reset([] { sessions.clear(), creations = 0; });
}  // namespace

ServerUtil::Session::Session() : StartTime(DateTime::now()) {}

Shared<ServerUtil::Session> ServerUtil::GetSession(std::string_view host) { return sessions.get(host); }
// The name is the key, so it must be set before.
void ServerUtil::SetSession(Shared<Session> session) { sessions.set(session->name, session); }
void ServerUtil::RemoveSession(std::string_view host) { sessions.remove(host); }

bool ServerUtil::IsLogin() {
    const auto session = GetSession(GetDefaultGateWay());
    return session && !session->ID.empty();
}

bool ServerUtil::NeedCreateSession(std::string_view functionName) {
    if (functionName == "GetUserData") return !ProjectConfig::SYMBOL.empty() && TitleMode::transferAccountBySDK;
    return functionName.starts_with("Login") || functionName == "CreateAvatar" || functionName == "UseTransferID";
}

bool ServerUtil::NeedCheckSession(std::string_view functionName) {
    for (const auto exempt : {"CheckCaptcha", "CreateSession", "GetClientInfo", "GetClientDataMD5", "GetServerTime",
                              "GetUserInfoForZandrovex"})
        if (functionName == exempt) return false;
    return true;
}

namespace {

// Ends without an answer when the dialog gives up or its scene goes away.
Routine askCaptcha(Text puzzle, Shared<List<Text>> answer) {
    // The reference turns null when the dialog's scene goes, which the wait below relies on.
    const Ref<UICaptcha> dialog = UICaptcha::instance;
    if (!dialog) {
        logWarning("The server asks for a captcha, but this scene has no dialog for it");
        co_return;
    }
    dialog->Open(puzzle, [answer](Text token) { answer->add(std::move(token)); });
    co_await Wait::until([answer, dialog] { return !answer->empty() || !dialog || !dialog->isChecking; });
}

}  // namespace

Routine ServerUtil::CreateSessionRESTCall(Text host, Text captcha, Shared<ServerResponseObject> output) {
    // Cleared at once, so that the next GetUserData does not ask for yet another session.
    TitleMode::transferAccountBySDK = false;
    for (;;) {
        const auto reply = New<ServerResponseObject>();
        co_await RESTCall(host, "CreateSession", {{"captcha", captcha}}, reply);
        output->IsFailed = reply->IsFailed || reply->IsDisconnect;
        output->IsDisconnect = reply->IsDisconnect;
        output->Result = reply->Result;
        // `output` has been filled by now: the caller gets the failure, or the maintenance text as
        // a reply that did not fail.
        if (output->IsFailed || IsInMaintenance(reply->Result)) co_return;

        // Back to failed: every exit below leaves it so, except the one that stores a session.
        output->Init();
        const auto session = json::read<Shared<Session>>(reply->Result);
        if (!session || session->ID.empty() || session->Key.empty()) co_return;
        // With "DoCaptcha" as ID, `Key` holds no key but the puzzle, or one of the two verdicts
        // below.
        if (session->ID != "DoCaptcha") {
            session->name = host;
            SetSession(session);
            output->IsFailed = false;
            output->Result = reply->Result;
            co_return;
        }
        if (session->Key == "NotPass") co_return forceReLogin("CaptchaFail");
        if (session->Key == "Expire") co_return forceReLogin("CaptchaExpire");
        const auto answer = New<List<Text>>();
        co_await askCaptcha(session->Key, answer);
        if (answer->empty()) co_return;
        captcha = answer->front();
    }
}

Routine SessionCreation::run(Text host, Shared<ServerResponseObject> output) {
    struct Mark {
        Mark() { creations++; }
        // Runs also if the routine is destroyed while it waits. A reset in between has set the
        // count to 0 already; the lower bound keeps it from becoming -1.
        ~Mark() { creations = std::max(0, creations - 1); }
    } mark;
    co_await ServerUtil::CreateSessionRESTCall(host, "", output);
}

bool SessionCreation::isRunning() { return creations > 0 || (UICaptcha::instance && UICaptcha::instance->isChecking); }

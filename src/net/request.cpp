/*
 * Carries a call to the game server from its parameters to its outcome, and sends it again while
 * that may help. RESTCall runs the attempts: it fills in defaults, opens a session, encrypts and
 * posts the body, and lets takeReply decide what comes next. One Call holds the state shared by
 * these steps; once isOver is set, the outcome stands in the output and the loop must stop.
 * Sessions are looked up by host and may be replaced by other calls meanwhile, so a Call remembers
 * the one it went out with.
 */
#include <algorithm>

#include "core/caption.h"
#include "core/de_encode.h"
#include "core/project_config.h"
#include "core/system_config.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/crypto/base64.h"
#include "engine/device/device.h"
#include "engine/records/json.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/web/resends.h"
#include "engine/web/transfers.h"
#include "masterdata/lang_maintain_data.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/reply_time.h"
#include "net/session_creation.h"

namespace {

using Parameters = ServerUtil::Parameters;
using Reply = ServerUtil::RESTResponse;
constexpr int kMostRenewals = 11;

// A call on its way, perhaps for the second or third time.
struct Call {
    const Text host, functionName;
    const Parameters param;
    const Shared<ServerResponseObject> output;
    const std::optional<int> login = ServerUtil::logins();  // under which it was asked for
    Shared<ServerUtil::Session> session;                    // of the running attempt; none: it goes without
    bool isOver = false;

    // These make or renew a session themselves.
    bool isAboutSession() const { return functionName == "CreateSession" || functionName == "CheckCaptcha"; }
    std::string url() const { return host + functionName; }
    // The player has to log in anew since.
    bool isOutdated() const {
        // An empty login is outdated by itself, since a comparison alone would call two empty ones
        // equal.
        return ServerUtil::NeedCheckSession(functionName) && (!login || login != ServerUtil::logins());
    }
    // A call that went without a session finds any present one newer.
    bool hasNewerSession() const {
        const auto current = ServerUtil::GetSession(host);
        return current && current != session;
    }

    void succeed(Text result) {
        output->IsFailed = false;
        output->Result = std::move(result);
        isOver = true;
    }
    void fail(Text result, bool isDisconnect = false) {
        output->IsFailed = true;
        output->IsDisconnect = isDisconnect;
        output->Result = std::move(result);
        isOver = true;
    }
    void refuse() {
        output->IsDuplicateLogin = true;
        succeed("");
    }
};

// --- What is sent

void addDefault(const Parameters& param, std::string_view key, JsonValue value) {
    if (!param.contains(key)) param.set(key, std::move(value));
}

// Runs before each attempt and overwrites nothing, so values of the caller or of an earlier
// attempt stay. It must precede headersOf, which takes the uid from the same parameters.
void addDefaults(const Call& call) {
    const Parameters& param = call.param;
    if (const auto& identity = ClientData::instance->myLocalDataCache) addDefault(param, "UID", identity->seqID);
    addDefault(param, "platform", ServerUtil::platform);
    addDefault(param, "device_platform", Device::kPlatform);
    addDefault(param, "device_os", device().operatingSystem);
    addDefault(param, "game_version", SystemConfig::instance->global().get("game_version"));
    if (call.functionName != "CreateSession") addDefault(param, "system_language", LangMaintainData::GetLangTag());
    addDefault(param, "symbol", ProjectConfig::GetSymbolForServer());
}

// The session's ID stays outside the encrypted part, its key encrypts the parameters. decipher()
// needs that same key for the answer, so call.session must not change while the request is under
// way.
std::string bodyOf(const Call& call) {
    const std::string json = ServerUtil::JsonBuilder(call.param);
    if (!call.session)
        return ServerUtil::JsonBuilder({{"param", DeEncode::EncryptString(json, Keys::requestKey, Keys::requestIV)}});
    return ServerUtil::JsonBuilder(
        {{"sessionID", call.session->ID}, {"param", DeEncode::EncryptFast(json, call.session->Key)}});
}

Transfers::Headers headersOf(const Call& call) {
    Transfers::Headers headers{
        {"X-Parse-Application-Id", std::string(Keys::applicationID)},
        {"X-Parse-REST-API-Key", std::string(Keys::restKey)},
        {"Content-Type", "application/json;charset=utf-8"},
        {"Access-Control-Allow-Origin", "*"},
        {"Access-Control-Allow-Headers", "*"},
        {"Access-Control-Allow-Methods", "*"},
        {"Access-Control-Request-Header", "Origin, X-Requested-With, content-Type, Accept, Authorization"},
        {"uid", call.param.get("UID").text()},
    };
    if (call.isAboutSession()) headers.emplace_back("captcha", call.param.get("captcha").text());
    return headers;
}

// --- What comes back

// What an attempt came to. Unless it is final, the call is sent again.
enum class Answer { Final, Nothing, SessionRefused };

Answer takeError(Call& call, const Shared<Reply>& reply) {
    const Text& error = reply->error;
    // Other texts may hold anything: account ids, tokens, line breaks.
    const bool isCode = numberOr(error, -1) >= 0;
    logError(isCode ? "error:" + error : format("error: a text of {0} bytes", error.size()));
    const bool isLoginOver = error == "800" || error == "801" || error == "404";
    // The order of the cases matters. An outdated call is refused first, lest an error from an
    // earlier login force yet another one. Then comes the session: if a call left with session A
    // and gets "801" while the host already has B, it is sent again with B; if A is still the
    // current one, the player has to log in anew.
    if (call.isOutdated()) {
        call.refuse();
    } else if (!call.isAboutSession() && (error == "401" || (isLoginOver && call.hasNewerSession()))) {
        // A call that makes the session cannot wait for a better one.
        return Answer::SessionRefused;
    } else if (isLoginOver) {
        ServerUtil::forceReLogin(error);
        ServerUtil::RemoveSession(call.host);
        call.refuse();
    } else if (ServerUtil::IsInMaintenance(error)) {
        call.succeed(ServerUtil::GetMaintenaceFakeResponse(error));
    } else {
        call.output->Status = reply;
        call.fail(error);
    }
    return Answer::Final;
}

// Calls that go without a session get their answer merely in Base64, although their parameters
// went out encrypted.
std::string decipher(const Call& call, const Text& result) {
    if (call.isAboutSession()) {
        const Text plain = DeEncode::Decrypt(result, Keys::requestKey, Keys::requestIV);
        if (plain == nullptr) throw FormatError("it cannot be deciphered");
        return plain;
    }
    return call.session ? DeEncode::DecryptFast(result, call.session->Key) : textFromUtf8(fromBase64(result));
}

// The deciphered text is JSON again, with its output in Base64. For CreateSession the ID and key
// are packed into a Session instead, the key just as it came. What cannot be read throws, and
// takeReply makes a failed call of it.
Text takeResult(const Call& call, const Text& result) {
    const auto body = json::read<Shared<Reply::Result>>(decipher(call, result));
    if (!body) throw FormatError("it holds nothing");
    if (call.functionName != "CreateSession") return textFromUtf8(fromBase64(body->output));
    ServerUtil::Session session;
    session.ID = textFromUtf8(fromBase64(body->sessionID));
    session.Key = body->sessionKey;
    return json::write(session);
}

Answer takeReply(Call& call, const Transfer& transfer) {
    // Only the account that a code has brought is taken all the same: it is on no other device any more.
    if (call.isOutdated() && call.functionName != "UseTransferID") return call.refuse(), Answer::Final;
    if (!transfer.error().empty()) {
        logError(call.host + "\nerr:" + transfer.error());
        call.fail("error_connectFail", true);
        return Answer::Final;
    }
    const std::string text = transfer.text();
    // Outside the try, so that the handler can pass on what was read: null if the outer JSON was
    // broken, the reply if only its result was. The output is not half set then, as takeResult has
    // to return before succeed() starts.
    Shared<Reply> reply;
    try {
        reply = json::read<Shared<Reply>>(text);
        if (!reply) {
            logError(format("ServerUtil response {0}[{1}]. Check done[{2}], progress[{3}]",
                            text.empty() ? "empty" : "null", text, transfer.done(), transfer.progress()));
            return Answer::Nothing;
        }
        if (!reply->error.empty()) return takeError(call, reply);
        if (ServerUtil::IsInMaintenance(reply->result))
            call.succeed(ServerUtil::GetMaintenaceFakeResponse(reply->result));
        else
            call.succeed(reply->result.empty() ? "" : takeResult(call, reply->result));
    } catch (const FormatError& e) {
        // Replies carry account ids and tokens: only their length may be logged.
        logError(format("The reply to {0} ({1} bytes) cannot be read: {2}", call.functionName, text.size(), e.what()));
        ServerUtil::RemoveSession(call.host);
        call.output->Status = reply;
        call.fail("error_jsonParse");
    }
    return Answer::Final;
}

// --- Sessions

// The call is over when no session can be had.
Routine createSession(Shared<Call> call) {
    // The creation reports into an object of its own. If it has made a session, nothing is set on
    // the call, and isOver, still false, lets the attempt go on.
    const auto creation = New<ServerResponseObject>();
    co_await SessionCreation::run(call->host, creation);
    if (creation->IsFailed)
        call->fail(creation->Result, creation->IsDisconnect);
    else if (ServerUtil::IsInMaintenance(creation->Result))
        call->succeed(creation->Result);
}

Routine openSession(Shared<Call> call) {
    if (ServerUtil::NeedCreateSession(call->functionName)) {
        ServerUtil::RemoveSession(call->host);
        co_await createSession(call);
    }
    if (ServerUtil::NeedCheckSession(call->functionName)) call->session = ServerUtil::GetSession(call->host);
}

Routine renewSession(Shared<Call> call) {
    // Nothing is to be done if another call has renewed the session, or if openSession makes a new
    // one at the next attempt anyway. A creation under way is waited for, not doubled; how it
    // ended shows only at the next attempt.
    if (call->hasNewerSession() || ServerUtil::NeedCreateSession(call->functionName)) co_return;
    if (SessionCreation::isRunning())
        co_await Wait::whilst(SessionCreation::isRunning);
    else
        co_await createSession(call);
}

// An empty reply does not say whether the server has acted. Whatever may cost something is then left to the player, who
// gets to see what he has.
bool mayHappenTwice(std::string_view functionName) {
    // These come first because they would pass the test below: "SettleExpedition" starts with
    // "Set", "GetCasinoResult" with "Get". A name with none of the starts, such as "UpdateTeam",
    // is not repeated after an empty reply either.
    for (const auto costly : {"GetCasinoResult", "GetMiniGameResult", "SettleExpedition"})
        if (functionName == costly) return false;
    return std::ranges::any_of(
        std::initializer_list<std::string_view>{"Get", "Set", "Search", "Login", "CreateSession"},
        [=](std::string_view start) { return functionName.starts_with(start); });
}

// Teams are also saved while the player goes on. An older state must not reach the server last, nor come back with what
// was asked for after it.
std::weak_ptr<const Call> teamSave;
// The pointer is weak: the save is over once its Call is gone, also when its task was stopped, and
// nobody has to clear it. A save from an earlier login holds no one up.
bool isSavingTeam() {
    const auto save = teamSave.lock();
    return save && !save->isOutdated();
}

Text tooManyRenewals() {
    return ServerUtil::JsonBuilder({{"errorCode", -1}, {"result", Caption::Get("ui_retryTooManyTimes")}});
}

}  // namespace

Routine ServerUtil::RESTCall(Text functionName, Parameters param, Shared<ServerResponseObject> output) {
    try {
        co_await RESTCall(GetDefaultGateWay(), functionName, param, output);
    } catch (const GameError&) {
        logCurrentException();
        output->Init();  // whoever waits for the outcome hears of a failed call
    }
}

Routine ServerUtil::RESTCall(Text host, Text functionName, Parameters param, Shared<ServerResponseObject> output) {
    const auto call = New<Call>(host, functionName, param, output);
    const bool waits = NeedCheckSession(functionName) && !NeedCreateSession(functionName);
    if (waits && isSavingTeam()) co_await Wait::whilst(isSavingTeam);
    // Only after the wait: a save entered before it would wait for itself.
    if (functionName == "UpdateTeam") teamSave = call.ptr();
    output->askedAt = newStamp();
    int renewals = 0;
    // Resends count empty replies only. A refused session is renewed for costly functions too, as
    // the server has then answered with an error. Init() clears the outcome of the last attempt
    // before the next.
    for (Resends resends = mayHappenTwice(functionName) ? Resends() : Resends(0);; output->Init()) {
        if (call->isOutdated()) co_return call->refuse();
        addDefaults(*call);
        co_await openSession(call);
        if (call->isOver) co_return;
        // Made once: later attempts find it among the parameters and carry the same token.
        addDefault(call->param, "token", GenToken());

        logInfo("Request url:" + call->url());
        const auto transfer = Transfers::post(call->url(), bodyOf(*call), headersOf(*call));
        co_await Wait::until([transfer] { return transfer->done(); });
        // Nothing may be awaited between this and takeReply, or the reply to another call could be
        // read under this stamp.
        beginReply(output->askedAt);

        switch (takeReply(*call, *transfer)) {
            case Answer::Final: co_return;
            case Answer::Nothing:
                if (!resends.again()) co_return call->fail("error_connectFail", true);
                co_await Wait::realSeconds(resends.pause());
                break;
            case Answer::SessionRefused:
                // With a limit of 11, the first eleven refusals find renewals at 0 to 10 and renew
                // the session; the twelfth finds 11 and fails the call.
                if (renewals++ == kMostRenewals) co_return call->fail(tooManyRenewals());
                co_await renewSession(call);
                if (call->isOver) co_return;
        }
    }
}

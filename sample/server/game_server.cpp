#include "sample/server/game_server.h"

#include <chrono>
#include <cmath>
#include <random>

#include "core/keys.h"
#include "engine/crypto/base64.h"
#include "engine/files/files.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/time/date_time.h"
#include "engine/time/device_clock.h"
#include "sample/server/call.h"
#include "sample/server/envelope.h"
#include "sample/server/odd_replies.h"
#include "sample/server/translation.h"

using Reply = WebServer::Reply;

namespace {

std::string randomText() {
    static std::random_device device;
    return toText(int64_t(device())) + toText(int64_t(device()));
}

bool isAboutSession(std::string_view function) { return function == "CreateSession" || function == "CheckCaptcha"; }

bool needsSession(std::string_view function) {
    return !isAboutSession(function) && function != "GetClientInfo" && function != "GetClientDataMD5" &&
           function != "GetServerTime";
}

std::string fileOf(std::string_view player) { return "players/" + std::string(player) + ".json"; }

std::string headerOf(const WebServer::Request& request, const std::string& name) {
    const auto found = request.headers.find(name);
    return found == request.headers.end() ? "" : found->second;
}

}  // namespace

GameServer::GameServer(Options options)
    : options(std::move(options)), tables(this->options.content), folder_(this->options.data) {
    constexpr int64_t kHour = 3'600'000, kZone = 8;
    if (this->options.hour >= 0) clockStart_ = this->options.hour * kHour - (now() + kZone * kHour) % (24 * kHour);
    load();
    web_ = std::make_unique<WebServer>([this](const WebServer::Request& request) { return answer(request); },
                                       this->options.port);
}

GameServer::~GameServer() {
    {
        const std::lock_guard lock(mutex_);
        isStopping_ = true;
    }
    stopping_.notify_all();
    web_ = nullptr;
    save();
}

// --- One request

Reply GameServer::answer(const WebServer::Request& request) {
    const std::string path = request.target.substr(0, request.target.find('?'));
    if (request.method == "POST" && path == "/paid") return enterPayment(request.body);
    if (request.method == "GET") return sendFile(path);
    const std::string function = path.substr(1);
    const auto late = faults.take(function, "late");
    const Reply reply = callFunction(function, request);
    if (late) sleep(numberOr(late->value, 1.0));
    return reply;
}

Reply GameServer::sendFile(const std::string& path) {
    if (options.keepsLog) {
        const std::lock_guard lock(mutex_);
        files_.push_back(path);
    }
    if (const auto fault = faults.take(path, "slow")) sleep(numberOr(fault->value, 1.0));
    if (const auto fault = faults.take(path, "status")) return {numberOr(fault->value, 500), "not today"};
    if (faults.take(path, "empty")) return {.body = ""};
    const bool breaksOff = faults.take(path, "half").has_value();
    const Text bytes = path.find("..") == path.npos ? files::tryRead(options.content + path) : Text();
    if (bytes == nullptr) return {404, "no such file"};
    return {.body = faults.take(path, "broken") ? "broken" : bytes, .breaksOff = breaksOff};
}

Reply GameServer::enterPayment(const Text& id) {
    const std::lock_guard lock(mutex_);
    if (!payments().contains(id)) payments().set(id, true);
    save();
    return {};
}

Reply GameServer::callFunction(const std::string& function, const WebServer::Request& request) {
    if (const auto fault = faults.take(function, "slow")) sleep(numberOr(fault->value, 1.0));

    JsonValue::Object received;  // a large one takes its time
    json::tryRead(request.body, received);
    const std::lock_guard lock(mutex_);
    const auto session = sessions_.find(received.get("sessionID").text());
    const std::string key = session == sessions_.end() ? "" : session->second;
    const auto param = envelope::open(received.get("param").text(), key);
    if (options.keepsLog) received_.push_back({function, param, !received.get("sessionID").isNone(), request.headers});

    if (const auto fault = faults.take(function, "status")) return {numberOr(fault->value, 500), "not today"};
    if (faults.take(function, "empty")) return {.body = ""};
    if (faults.take(function, "null")) return {.body = "null"};
    if (faults.take(function, "broken")) return {.body = R"({"result":"abc)"};
    if (faults.take(function, "garbled")) return {.body = R"({"result":"????"})"};
    if (faults.take(function, "maintenance"))
        return {.body = envelope::maintenance("伺服器維護中\nThe server is closed for maintenance.")};
    if (const auto fault = faults.take(function, "error")) return {.body = envelope::error(fault->value)};
    if (headerOf(request, "X-Parse-Application-Id") != Keys::applicationID ||
        headerOf(request, "X-Parse-REST-API-Key") != Keys::restKey)
        return {.body = envelope::error("unknown application")};
    if (needsSession(function) && key.empty()) return {.body = envelope::error("401")};
    if (param == nullptr) return {.body = envelope::error("unreadable request")};

    if (function == "CreateSession") return {.body = envelope::wrapSession(openSession(param.get("captcha").text()))};
    std::string reply = run(function, headerOf(request, "Host"), param);
    save();
    if (faults.take(function, "strange")) reply = withStrangers(reply);
    if (const auto fault = faults.take(function, "odd"))
        reply = withOddValue(reply, unsigned(numberOr(fault->value, 0)));
    return {.body = isAboutSession(function) ? envelope::wrapSession(reply) : envelope::wrap(reply, key),
            .breaksOff = faults.take(function, "half").has_value()};
}

std::string GameServer::run(const std::string& function, const std::string& host, const JsonValue::Object& param) {
    if (const auto fault = faults.take(function, "refuse")) {
        const size_t colon = fault->value.find(':');
        return json::write(
            JsonValue::Object{{"errorCode", numberOr(fault->value.substr(0, colon), -1)},
                              {"result", colon == std::string::npos ? "" : fault->value.substr(colon + 1)}});
    }
    if (const auto fixed = fixedReplies_.find(function); fixed != fixedReplies_.end()) return fixed->second;
    Call call{.server = *this,
              .function = function,
              .host = host,
              .param = param,
              .player = findPlayer(param.get("UID").text())};
    const Text request = function + param.get("token").text();
    if (call.player)
        if (const Text* earlier = call.player->answered.find(request)) return *earlier;
    if (const Endpoint* const endpoint = Endpoint::find(function)) {
        if (call.player || endpoint->whom == Endpoint::For::Anyone)
            endpoint->answer(call);
        else
            call.refuse(-3, "Nobody knows this account.");
    }
    call.reply.set("timeTicks", now());
    const Text own = call.plainReply != nullptr ? call.plainReply : Text(json::write(call.reply));
    const Text language = param.get("system_language").text();
    const Text reply = language.empty() || language == "en" ? own : Text(translated(own, language, tables));
    if (call.player) {
        constexpr size_t kAnswersKept = 50;
        const auto& answered = call.player->answered;
        answered.set(request, reply);
        if (answered.size() > kAnswersKept) answered.remove(answered.keys()[0]);
    }
    return reply;
}

JsonValue::Object GameServer::openSession(const Text& captcha) {
    if (!captcha_.empty() && (captcha.empty() || captcha != captchaToken_))
        return {{"sessionID", toBase64("DoCaptcha")}, {"sessionKey", captcha_}};
    const std::string id = randomText(), key = "Key" + randomText();
    sessions_[id] = key;
    return {{"sessionID", toBase64(id)}, {"sessionKey", key}};
}

// --- Switches

void GameServer::captcha(std::string demand) {
    const std::lock_guard lock(mutex_);
    captcha_ = std::move(demand);
    captchaToken_.clear();
}

void GameServer::shiftClock(double seconds) {
    const std::lock_guard lock(mutex_);
    clockShift_ = seconds;
}

void GameServer::clientVersion(std::string newest) {
    const std::lock_guard lock(mutex_);
    clientVersion_ = std::move(newest);
}

void GameServer::forgetSessions() {
    const std::lock_guard lock(mutex_);
    sessions_.clear();
}

void GameServer::replyWith(const std::string& function, std::string json) {
    const std::lock_guard lock(mutex_);
    fixedReplies_[function] = std::move(json);
}

std::vector<GameServer::Received> GameServer::received(std::string_view function) const {
    const std::lock_guard lock(mutex_);
    std::vector<Received> found;
    for (const Received& one : received_)
        if (function.empty() || one.function == function) found.push_back(one);
    return found;
}

void GameServer::forgetReceived() {
    const std::lock_guard lock(mutex_);
    received_.clear();
    files_.clear();
}

std::vector<std::string> GameServer::files() const {
    const std::lock_guard lock(mutex_);
    return files_;
}

void GameServer::sleep(double seconds) {
    std::unique_lock lock(mutex_);
    stopping_.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return isStopping_; });
}

// --- For endpoints

JsonValue::Object GameServer::shared(const std::string& name) {
    const std::lock_guard turn(mutex_);
    const auto thing = shared_.try_emplace(name, newObject()).first->second;
    return touched_["shared/" + name + ".json"] = thing;
}

int64_t GameServer::now() const {
    return DeviceClock::machine().unixMilliseconds() + clockStart_ + int64_t(clockShift_ * 1000);
}

std::string GameServer::textOf(int64_t milliseconds) {
    return DateTime::fromUnixMilliseconds(milliseconds).toText("yyyy-MM-dd HH:mm:ss", Zone::utc()) + "+00:00";
}

// A device that asks again before it has an avatar gets the account that was already made for it.
Player& GameServer::join(const Text& deviceID) {
    int64_t last = 100000;
    for (auto& [id, player] : players_) {
        if (player.data.get("deviceID").text() == deviceID && player.data.get("userdata")["name"].text().empty())
            return *findPlayer(id);
        last = std::max(last, numberOr<int64_t>(id, 0));
    }
    const std::string id = toText(last + 1);
    const auto belongings = options.content.empty() ? newObject() : tables.rows("server/Newcomer").front().copy();
    if (!options.player.empty())
        for (const auto& [key, value] : json::read<JsonValue::Object>(files::read(options.player)))
            belongings.set(key, value);
    players_.emplace(id, Player::fresh(id, json::write(belongings), deviceID, nowText()));
    return *findPlayer(id);
}

GameServer::Found GameServer::findPlayer(std::string_view id) {
    std::unique_lock turn(mutex_);
    const auto found = players_.find(id);
    if (found == players_.end()) return {};
    touched_[fileOf(id)] = found->second.data;
    return {std::move(turn), &found->second};
}

Player* GameServer::findPlayerByTransfer(const Text& transferID) {
    for (auto& [id, player] : players_)
        if (!transferID.empty() && player.data.get("transferID").text() == transferID) return findPlayer(id);
    return nullptr;
}

Text GameServer::solveCaptcha(double answer) {
    if (captcha_.empty()) return nullptr;
    if (std::abs(answer - numberOr(captcha_, 0.0)) > 10) return "0";
    return captchaToken_ = randomText();
}

// What a full disk does not take is tried again after each answer.
void GameServer::save() try {
    folder_.write(touched_);
    touched_.clear();
} catch (const GameError& e) {
    std::fprintf(stderr, "server: %s\n", e.what());
}

void GameServer::load() {
    for (const Tables::Row& row : tables.rows("server/Player")) {
        const std::string id = row.get("id").text();
        players_[id] = Player::fresh(id, json::write(row), "", nowText());
    }
    for (const Tables::Row& row : tables.rows("server/Knight"))
        shared("knights").set(row.get("knightUID").text(), row.copy());
    if (options.data.empty()) return;
    folder_.readAll("players", [&](const std::string& id, const JsonValue::Object& data) {
        players_[id] = {.id = id, .data = data, .answered = {}};
    });
    folder_.readAll("shared", [&](const std::string& name, const JsonValue::Object& thing) { shared_[name] = thing; });
    touched_.clear();
}

/*
 * Supplies what calls to the server share: the gateway's address, JSON, tokens and the count of
 * ended games. `forceReLogin` goes through `endGame`, which raises the count and bars logins;
 * until `allowLogin` is called, `logins` gives no number and further forced logins are ignored.
 */
#include "net/server_util.h"

#include "core/my_scene_manager.h"
#include "core/system_config.h"
#include "core/title_step.h"
#include "engine/base/reset.h"
#include "engine/random/random.h"
#include "engine/records/json.h"
#include "net/new_day.h"
#include "net/server_response_object.h"
#include "startup/force_re_login_mode.h"

DEFINE_RECORD(ServerUtil::RESTResponse)
DEFINE_RECORD(ServerUtil::RESTResponse::Result)

void ServerResponseObject::Init() {
    // The call counts as failed until somebody sets otherwise. `IsDuplicateLogin` and `askedAt`
    // keep their values.
    IsDisconnect = false;
    IsFailed = true;
    Result = "";
    Status = nullptr;
}

std::string ServerUtil::GetServerProtocol() {
    return SystemConfig::instance->global().get("game_server_protocol") == "https" ? "https" : "http";
}

std::string ServerUtil::GetDefaultGateWay() {
    const auto& global = SystemConfig::instance->global();
    // The whole string, with its closing slash, is also the key under which `IsLogin` looks for
    // the session.
    return GetServerProtocol() + "://" + global.get("game_server_address") + ":" + global.get("game_server_port") + "/";
}

std::string ServerUtil::JsonBuilder(const Parameters& param) { return json::write(param); }

int32_t ServerUtil::GenToken() {
    static int32_t token = 0;
    static const ResetStep reset([] { token = 0; });
    // Zero means that none was drawn yet. After a first draw of 5 come 6 and 7, until a reset
    // leads to a new draw.
    return token = token == 0 ? Random::range(0, INT32_MAX) : token + 1;
}

static int endedGames = 0;
static bool isLoginAllowed = true;
static const ResetStep resetLogins([] { endedGames = 0, isLoginAllowed = true; });
static const TitleStep atTitle([] { endedGames++; });  // maybe with another account from there on

void ServerUtil::allowLogin() { isLoginAllowed = true; }
std::optional<int> ServerUtil::logins() { return isLoginAllowed ? std::optional(endedGames) : std::nullopt; }

void ServerUtil::endGame() { endedGames++, isLoginAllowed = false; }

void ServerUtil::forceReLogin(std::string_view reason) {
    if (!isLoginAllowed) return;  // the player is on his way, and reads what came first
    // Comes before the change of scene, so that a second reason finds logins barred and cannot
    // replace the first.
    endGame();
    ForceReLoginMode::reason = reason;
    ForceReLoginMode::GoScene = MySceneManager::TITLE;
    MySceneManager::SwitchScene(MySceneManager::FORCE_RE_LOGIN);
}

bool ServerUtil::startsNewDay() {
    if (!isNewDay() || !CanActiveCrossDayProcess()) return false;
    forceReLogin("CrossDays");
    return true;
}

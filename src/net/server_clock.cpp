#include "net/server_clock.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"
#include "engine/records/json.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/server_api.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

// In seconds.
constexpr float kTrustedFor = 1800;  // after the server has told its time
constexpr float kAskedEvery = 30;    // while it answers without telling it, as during its maintenance

struct Clock {
    DateTime serverTime;  // as last told
    double lastSyncTimeSinceStartup = -1;
    float lastAskedSinceStartup = -kAskedEvery;
    DateTime lastUpdateTime;  // when the data were fetched with which the player came into the hall
} times;
const ResetStep reset([] { times = Clock(); });

void setClock(DateTime now) {
    times.serverTime = now;
    times.lastSyncTimeSinceStartup = GameClock::realTime();
}

void ask() {
    const float now = float(GameClock::realTime());
    if (now - times.lastAskedSinceStartup < kAskedEvery) return;
    times.lastAskedSinceStartup = now;
    ServerClock::SyncServerTime();
}

}  // namespace

// However long ago the server has told its time, it goes on: a device that has slept wakes up on another day.
DateTime ServerClock::serverTime() {
    if (times.serverTime.isUnset()) {
        setClock(DateTime::now());  // first of all: asking the server reads this clock again
        ask();
    }
    const double passed = GameClock::realTime() - times.lastSyncTimeSinceStartup;
    if (passed > kTrustedFor) ask();
    return times.serverTime + TimeSpan::ofSeconds(passed);
}

void ServerClock::SetServerTime(int64_t timeTicks) {
    setClock(DateTime::fromUnixMilliseconds(timeTicks));
    // Who came in while this clock was ahead has the data of an earlier day.
    times.lastUpdateTime = std::min(times.lastUpdateTime, times.serverTime);
    logInfo("Sync server time success, now time is " + times.serverTime.toText());
}

void ServerClock::SyncServerTime() { ServerAPI::GetServerTime(GetServerTimeCB); }

void ServerClock::GetServerTimeCB(Text json) {
    json::read<APIData::Response>(json);  // reading "timeTicks" sets the clock
}

static Zone serverZone() { return Zone::hours(ConfigIntData::GetInstance()->GetConfig("_timeZone")); }

bool ServerClock::isCrossDays(DateTime d1, DateTime d2) {
    if (d1.isUnset() || d2.isUnset()) return false;
    return d1.startOfDay(serverZone()).addDays(1, serverZone()) <= d2;
}

// Whatever the configuration says of its zone.
DateTime nextReset(EndTimeType type, DateTime now) {
    constexpr Zone kZone = Zone::hours(8);
    const DateParts today = now.parts(kZone);
    if (type == EndTimeType::NextMonth) return DateTime::of(today.year, today.month + 1, 1, 0, 0, 0, kZone);
    const int days = type == EndTimeType::NextDay || today.weekday == 0 ? 1 : 8 - today.weekday;
    return DateTime::of(today.year, today.month, today.day + days, 0, 0, 0, kZone);
}

std::string serverDay() { return serverDay(ServerClock::serverTime()); }
std::string serverDay(DateTime time) { return time.toText("yyyy/MM/dd", serverZone()); }

bool isNewDay() { return ServerClock::isCrossDays(times.lastUpdateTime, ServerClock::serverTime()); }

bool ServerClock::CanActiveCrossDayProcess() {
    if (!LobbyMode::IsInLobby() || TutorialSystem::InTutorial()) return false;
    const Text flag = ConfigStringData::GetInstance()->GetConfig("2_lobby_crossDay_TutorialFlag");
    return flag.empty() || ClientData::instance->HasFlag(flag);
}

void ServerClock::UpdateLastUpdateTime() { times.lastUpdateTime = serverTime(); }

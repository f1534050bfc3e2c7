#include "sample/server/play_logs.h"

#include "engine/time/date_time.h"

using Object = JsonValue::Object;

int64_t playLogs::endOf(int period, int64_t now) {
    const Zone zone = Zone::hours(8);
    const DateTime today = DateTime::fromUnixMilliseconds(now).startOfDay(zone);
    const DateParts parts = today.parts(zone);
    const int daysToMonday = (8 - parts.weekday) % 7;
    const DateTime end = period == 2   ? DateTime::of(parts.year, parts.month + 1, 1, 0, 0, 0, zone)
                         : period == 1 ? today.addDays(daysToMonday == 0 ? 7 : daysToMonday, zone)
                                       : today.addDays(1, zone);
    return end.unixMilliseconds();
}

namespace {

JsonValue::Array presentLogs(Call& call) {
    const auto logs = call.player->list("playLogs");
    const int64_t now = call.server.now();  // which may have been ahead once
    logs.removeIf([now](const JsonValue& log) { return log["until"].integer() <= now || log["from"].integer() > now; });
    return logs;
}

Object find(Call& call, std::string_view key) {
    return objectOf(presentLogs(call).find([&](const JsonValue& log) { return log["key"].text() == key; }));
}

}  // namespace

int playLogs::count(Call& call, std::string_view key) { return int(find(call, key).get("counter").integer()); }

void playLogs::add(Call& call, std::string_view key, int times, int period) {
    Object log = find(call, key);
    if (log == nullptr) {
        const int64_t now = call.server.now();
        log = {{"key", Text(key)}, {"counter", 0}, {"from", now}, {"until", endOf(period, now)}};
        call.player->list("playLogs").add(log);
    }
    log.set("counter", log.get("counter").integer() + times);
    call.send({"PlayLog"});
}

void playLogs::forget(Call& call, std::string_view key) {
    call.player->list("playLogs").removeIf([&](const JsonValue& log) { return log["key"].text() == key; });
    call.send({"PlayLog"});
}

bool playLogs::allows(Call& call, const Tables::Row& limited, int times) {
    const Text key = limited.get("playLogKey").text();
    const int64_t limit = limited.get("playLogLimit").integer();
    return key.empty() || limit <= 0 || times <= limit - count(call, key);
}

bool playLogs::use(Call& call, const Tables::Row& limited, int times) {
    if (!allows(call, limited, times)) return call.refuse(-1, "That was all for now. Come back later."), false;
    const Text key = limited.get("playLogKey").text();
    if (!key.empty()) add(call, key, times, int(limited.get("playLogType").integer()));
    return true;
}

static const Collection playLog("PlayLog", [](Call& call) { call.reply.set("playLogs", presentLogs(call)); });

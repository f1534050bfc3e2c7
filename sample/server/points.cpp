#include "sample/server/points.h"

#include <cmath>
#include <limits>

#include "sample/server/levels.h"
#include "sample/server/stamps.h"

namespace {

Tables::Row kindOf(Call& call, std::string_view key) {
    return call.tables().rows("DefPoint").find([&](const Tables::Row& row) { return row.get("key").text() == key; });
}

int most(Call& call, const Tables::Row& kind) {
    const int value = int(kind.get("max_value").integer());
    if (kind.get("max_type").text() != "curve") return value;
    return int(call.tables().curve(value, levels::ofPlayer(call, *call.player)));
}

void write(Call& call, std::string_view key, double value, int64_t since) {
    const auto profile = call.player->profile();
    for (const char* part : {"point", "point_lastupdate"})
        if (!profile.contains(part)) profile.set(part, newObject());
    objectOf(profile.get("point")).set(key, value);
    objectOf(profile.get("point_lastupdate")).set(key, GameServer::textOf(since));
}

}  // namespace

double points::now(Call& call, std::string_view key) {
    const Tables::Row kind = kindOf(call, key);
    const auto stored = objectOf(call.player->profile().get("point"));
    const int limit = most(call, kind);
    if (!stored.contains(key)) return limit;
    const double value = stored.get(key).number(), seconds = kind.get("recover_value").number();
    if (value >= limit || seconds <= 0) return value;
    const auto updates = objectOf(call.player->profile().get("point_lastupdate"));
    if (!updates.contains(key)) return value;
    return std::min(value + double(passedSince(call, updates, key)) / 1000 / seconds, double(limit));
}

void points::refresh(Call& call) {
    const auto profile = call.player->profile();
    for (const Tables::Row& kind : call.tables().rows("DefPoint")) {
        const Text key = kind.get("key").text();
        const auto stored = objectOf(profile.get("point"));
        const double value = now(call, key), whole = std::floor(value);
        // The client works out stamina by itself.
        const bool isKnown = stored.contains(key) && (key == "ap" || stored.get(key).number() == whole);
        if (!kind.get("isPoint").boolean() || isKnown) continue;
        const double begun = (value - whole) * kind.get("recover_value").number();  // seconds
        write(call, key, whole, call.server.now() - int64_t(begun * 1000));
    }
}

double points::room(Call& call, std::string_view key) {
    const double limit = kindOf(call, key).get("max_limit").number();
    return limit > 0 ? std::max(0.0, limit - now(call, key)) : std::numeric_limits<int>::max();
}

void points::add(Call& call, std::string_view key, double amount) {
    write(call, key, now(call, key) + std::min(amount, room(call, key)), call.server.now());
    call.send({"UserData"});
}

bool points::spend(Call& call, std::string_view key, double amount) {
    if (now(call, key) < amount) return call.refuse(-20, "You are too tired for that."), false;
    if (amount > 0) add(call, key, -amount);
    return true;
}

#include "sample/server/points.h"

#include "engine/text/number.h"
#include "sample/server/play_logs.h"

// Buying points, or further tries of something limited.
static const Endpoint recoverPoint("RecoverPoint", [](Call& call) {
    const Text key = call.text("key");
    const Tables::Row kind =
        call.tables().rows("DefPoint").find([&](const Tables::Row& row) { return row.get("key").text() == key; });
    if (kind == nullptr) return call.refuse(-1, "There is no such thing.");

    std::string counter = kind.get("playLogKey").text();
    for (const JsonValue& param : call.list("paramList")) counter += "_" + param.text();
    const int times = playLogs::count(call, counter);
    const int64_t limit = kind.get("consume_limit").integer(-1);
    if (limit >= 0 && times >= limit) return call.refuse(-1, "That was all for today.");

    int64_t price = kind.get("consume_value").integer();
    if (kind.get("consume_rule").text() == "curve") price = call.tables().curve(price, times + 1);
    if (!call.pay(call.tables().config("itemIDForFreeGem", 0), price)) return;
    playLogs::add(call, counter, 1);
    if (kind.get("isPoint").boolean()) return points::add(call, key, kind.get("consume_times").number());

    // Tries of a quest: its own count begins anew.
    const auto where = call.list("paramList");
    if (where.count() != 2) return;
    const Text quest = call.tables().quest(int(where[0].integer()), int(where[1].integer())).get("playLogKey").text();
    if (!quest.empty()) playLogs::add(call, quest, -playLogs::count(call, quest));
});

#include "sample/server/points.h"

#include "engine/text/number.h"
#include "sample/server/campaigns.h"
#include "sample/server/play_logs.h"

// Buying points, or one more use of something limited: a quest, a shop's stock, an arena's rivals.

namespace {

// With the free looks that benefits add.
Tables::Row shopOf(Call& call, int id) {
    const Tables::Row row = call.tables().find("server/Shop", id, "shopID");
    if (row == nullptr) return row;
    const Tables::Row shop = row.copy();
    for (const Tables::Row& benefit : call.tables().rows("server/Benefit"))
        if (benefit.get("condition").text() == "free_times" && benefit.get("param1").integer() == id)
            shop.set("playLogLimit", shop.get("playLogLimit").integer() + benefit.get("value").integer());
    return shop;
}

// Where some uses are free, their limit is that of the shop or arena.
Tables::Row ownerOf(Call& call, const Text& key, int id) {
    if (key == "sp_randomgoods") return shopOf(call, id);
    return key.starts_with("sp_player") ? call.tables().find("server/Campaign", id) : nullptr;
}

void restock(Call& call, int shop) {
    const auto shelves = call.player->object("shelves");
    const std::string key = toText(shop);
    shelves.set(key, shelves.get(key).integer() + 1);
    call.send({"Shop"});
}

}  // namespace

static const Endpoint recoverPoint("RecoverPoint", [](Call& call) {
    const Text key = call.text("key");
    const Tables::Row kind =
        call.tables().rows("DefPoint").find([&](const Tables::Row& row) { return row.get("key").text() == key; });
    if (kind == nullptr) return call.refuse(-1, "There is no such thing.");

    const auto where = call.list("paramList");
    std::string counter = kind.get("playLogKey").text();
    for (const JsonValue& param : where) counter += "_" + param.text();
    const int times = playLogs::count(call, counter);
    const int64_t limit = kind.get("consume_limit").integer(-1);
    if (limit >= 0 && times >= limit) return call.refuse(-1, "That was all for today.");

    const int first = where.empty() ? 0 : int(where[0].integer());
    const bool isQuest = key == "sp_battletimes";
    const Tables::Row quest =
        isQuest && where.count() == 2 ? call.tables().quest(first, int(where[1].integer())) : Tables::Row();
    if (isQuest && playLogs::allows(call, quest)) return call.refuse(-1, "You can still go there today.");

    const double gain = kind.get("consume_times").number();
    if (kind.get("isPoint").boolean() && gain > points::room(call, key)) return call.refuse(-1, points::kFull);
    int64_t price = kind.get("consume_value").integer();
    if (kind.get("consume_rule").text() == "curve") price = call.tables().curve(price, times + 1);
    const Tables::Row owner = ownerOf(call, key, first);
    if (owner.get("playLogLimit").integer() > 0 && playLogs::allows(call, owner)) {
        playLogs::use(call, owner);
        price = 0;
    }
    if (!call.pay(call.tables().config("itemIDForFreeGem", 0), price)) return;
    playLogs::add(call, counter, 1);

    if (kind.get("isPoint").boolean())
        points::add(call, key, gain);
    else if (quest != nullptr)
        playLogs::forget(call, quest.get("playLogKey").text());
    else if (key == "sp_randomgoods")
        restock(call, first);
    else if (owner != nullptr)
        campaigns::sendRivals(call, owner, true);
});

#include "engine/text/number.h"
#include "sample/server/levels.h"
#include "sample/server/play_logs.h"
#include "sample/server/points.h"
#include "sample/server/prices.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

int64_t bought(const Player& player, const Tables::Row& goods) {
    return player.object("bought").get(goods.get("id").text()).integer();
}

std::string nameOf(const Tables::Row& goods) { return "goods_" + std::string(goods.get("id").text()); }
Object priceOf(const Tables::Row& goods) { return {{"id", goods.get("priceID")}, {"amount", goods.get("price")}}; }

// Some stalls have several shelves: one is out at a time, the next one with each new look. A few goods always are.
bool isOut(Call& call, const Tables::Row& goods) {
    if (goods.get("shelf").integer() < 0) return true;
    const int64_t looks = call.player->object("shelves").get(goods.get("shopID").text()).integer();
    int64_t shelves = 1;
    for (const Tables::Row& other : call.tables().rows("server/Goods"))
        if (other.get("shopID").integer() == goods.get("shopID").integer())
            shelves = std::max(shelves, other.get("shelf").integer() + 1);
    return goods.get("shelf").integer() == looks % shelves;
}

// For gear and keepsakes, each on their own.
bool hasRoom(Call& call, const Array& contents, int quantity) {
    const auto isKeepsake = [&](const JsonValue& piece) {
        const int64_t type = call.tables().find("Equipment", piece["id"].integer()).get("type").integer();
        return call.tables().find("EquipType", type).get("isntEquipment").boolean();
    };
    const int64_t expansions = call.player->profile().get("attribute")["expandAssetTimes"].integer();
    const int curve = call.tables().config("expandAsset_curve_eachTime_sizeAdd", 0);
    const int64_t more =
        call.tables().curve(curve, expansions) + levels::privilege(call, *call.player, levels::Privilege::Storage);
    for (const bool keepsakes : {false, true}) {
        int64_t bought = 0, owned = 0;
        for (const JsonValue& stuff : contents)
            if (call.tables().find("Equipment", stuff["id"].integer()) != nullptr && isKeepsake(stuff) == keepsakes)
                bought += stuff["amount"].integer() * quantity;
        for (const auto& [id, piece] : call.player->object("asset")) owned += isKeepsake(piece) == keepsakes;
        const int size = call.tables().config(keepsakes ? "max_size_isntEquipment" : "max_size_equipment", 200);
        if (bought > 0 && owned + bought > size + more) return false;
    }
    return true;
}

}  // namespace

static const Collection shop("Shop", [](Call& call) {
    call.reply.set("shopList", call.tables().rows("server/Shop"));
    const Object all = newObject();
    for (const Tables::Row& goods : call.tables().rows("server/Goods")) {
        if (!isOut(call, goods)) continue;
        const Text key = goods.get("shopID").text();
        if (!all.contains(key)) all.set(key, newList());
        const Object shown = goods.copy();
        shown.set("restLimit", goods.get("limit").integer() - bought(*call.player, goods));
        listOf(all.get(key)).add(shown);
        prices::tell(call, nameOf(goods), priceOf(goods));
    }
    call.reply.set("goodsList", all);
});

static const Endpoint getShopList("GetShopList", [](Call& call) { call.send({"Shop", "PlayLog", "Item"}); });

static const Endpoint buyGoods("BuyGoods", [](Call& call) {
    const Tables::Row goods = call.tables().find("server/Goods", call.number("id"));
    const int quantity = call.number("quantity");
    if (goods == nullptr || goods.get("shopID").integer() != call.number("shopID") || quantity < 1 ||
        !isOut(call, goods))
        return call.refuse(-1, "The shop does not sell that.");
    const int64_t limit = goods.get("limit").integer(), sum = bought(*call.player, goods) + quantity;
    if (limit > 0 && sum > limit) return call.refuse(-1, "Sold out.");
    if (!playLogs::allows(call, goods, quantity)) return call.refuse(-1, "Sold out for now.");
    Array contents = rewardsOf(goods, "_goods");
    if (const Object extra = objectOf(goods.get("extraGoods")); extra != nullptr)
        contents.addRange(rewardsOf(extra, "_gift{0}"));
    for (const JsonValue& stuff : contents) {
        const int64_t id = stuff["id"].integer(), amount = stuff["amount"].integer() * quantity;
        const int64_t most = call.tables().find("Item", id).get("maximum").integer();
        if (most > 0 && call.owned(int(id)) + amount > most) return call.refuse(-1, "You have this already.");
        if (amount > call.room(id)) return call.refuse(-1, points::kFull);
    }
    if (!hasRoom(call, contents, quantity)) return call.refuse(-1, "You have no room for that.");
    if (!prices::hold(call, nameOf(goods), priceOf(goods))) return;
    if (!call.pay(int(goods.get("priceID").integer()), goods.get("price").integer() * quantity)) return;
    playLogs::use(call, goods, quantity);
    call.player->object("bought").set(goods.get("id").text(), sum);
    const Array all = newList();
    for (const JsonValue& stuff : contents) {
        const Object times = objectOf(stuff);
        times.set("amount", stuff["amount"].integer() * quantity);
        all.add(times);
    }
    call.reward(all);
    call.send({"Shop"});
});

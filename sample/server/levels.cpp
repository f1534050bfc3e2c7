#include "sample/server/levels.h"

using Object = JsonValue::Object;

namespace {

int playerCurve(Call& call) { return call.tables().config("playerExpCurve", 0); }
int highestOfPlayers(Call& call) { return call.tables().config("playerLevelMax", 20); }
int orderCurve(Call& call) { return call.tables().config("2_lobby_knight_expCurve", 0); }

int highestOfOrders(Call& call) {
    int level = 1;
    while (call.tables().experienceUpTo(level + 1, orderCurve(call)) > 0) level++;
    return level;
}

}  // namespace

int64_t levels::grown(Call& call, int64_t before, int64_t amount, int highest, int curve) {
    const int64_t end = call.tables().experienceUpTo(highest, curve);
    return end > 0 ? std::min(before + amount, end - 1) : before + amount;
}

int levels::ofPlayer(Call& call, const Player& player) {
    const int64_t experience = player.profile().get("experience").integer();
    return std::min(call.tables().level(experience, playerCurve(call)), highestOfPlayers(call));
}

int64_t levels::addExperience(Call& call, int64_t amount) {
    const Object profile = call.player->profile();
    const int64_t before = profile.get("experience").integer();
    const int64_t after = grown(call, before, amount, highestOfPlayers(call), playerCurve(call));
    if (after != before) profile.set("experience", after);
    return std::max<int64_t>(after - before, 0);
}

int levels::ofPatron(Call& call, const Player& player) {
    constexpr int64_t kPatronPoints = 996;
    int64_t paid = player.profile().get("attribute")["totalCashier"].integer();
    for (const JsonValue& item : player.list("item"))
        if (call.tables().find("Item", item["id"].integer()).get("usage").integer() == kPatronPoints)
            paid += item["amount"].integer();
    return std::min(call.tables().level(paid, call.tables().config("vipExpCurve", 0)),
                    call.tables().config("vipMaxLevel", 0));
}

int64_t levels::privilege(Call& call, const Player& player, Privilege kind) {
    const int level = ofPatron(call, player);
    const Tables::Row row = call.tables().rows("VIPCurve").find([&](const Tables::Row& r) {
        return r.get("type").integer() == int(kind) && r.get("ordinal").integer() == level;
    });
    return std::max<int64_t>(row.get("param1").integer(), 0);
}

int levels::ofOrder(Call& call, const Object& order) {
    const int level = call.tables().level(order.get("contribution").integer(), orderCurve(call));
    return std::min(level, highestOfOrders(call));
}

void levels::addContribution(Call& call, const Object& order, int64_t amount) {
    const int64_t before = order.get("contribution").integer();
    order.set("contribution", grown(call, before, amount, highestOfOrders(call), orderCurve(call)));
}

#include <algorithm>
#include <limits>
#include <map>

#include "engine/time/date_time.h"
#include "sample/server/gifts.h"
#include "sample/server/levels.h"
#include "sample/server/missions.h"
#include "sample/server/points.h"

using Object = JsonValue::Object;

namespace {

enum class Sort { Card, Item, Pass, Equipment };
Sort kindOf(int64_t id) {
    return id < 10000 ? Sort::Card : id < 20000 ? Sort::Item : id < 30000 ? Sort::Pass : Sort::Equipment;
}

// What items stand for that are kept elsewhere.
constexpr int kActionPoints = 998, kExperience = 999, kFragment = 100;
constexpr int kConsumable = 1, kForPlayer = 1;  // "usage" and "param1"

Object itemOf(const Player& player, int64_t id) { return withID(player.list("item"), id); }

// Gems are spent in this order; all of them count where the first is asked for.
List<int64_t> gems(Tables& tables) {
    return {tables.config("itemIDForFreeGem", 0), tables.config("itemIDForAndroidGem", 0)};
}
List<int64_t> whatPays(Tables& tables, int64_t id) {
    return id == gems(tables).front() ? gems(tables) : List<int64_t>{id};
}

// How the log words a change: by where it was made, or else only which way it went.
int reasonOf(const Call& call, int64_t change) {
    constexpr int kReceived = 1, kSpent = 2;
    constexpr std::pair<std::string_view, int> kPlaces[] = {
        {"Gacha", 3},        {"BuyGoods", 4},        {"Velnor_GetPurchaseResult", 5}, {"CashierForNotRealMoney", 5},
        {"ReceiveGifts", 6}, {"ReceiveTaskGift", 7}, {"RetrieveTaskGift", 7},         {"RecoverPoint", 8}};
    const auto* const place = std::ranges::find(kPlaces, call.function, &std::pair<std::string_view, int>::first);
    return place != std::end(kPlaces) ? place->second : change > 0 ? kReceived : kSpent;
}

// The player can look up where his gems have gone.
void noteGems(Call& call, int64_t id, int64_t change) {
    if (!gems(call.tables()).contains(id)) return;
    addToLog(call.player->list("gemLog"), Object{{"type", reasonOf(call, change)},
                                                 {"id", id},
                                                 {"amount", change},
                                                 {"after", itemOf(*call.player, id).get("amount").integer()},
                                                 {"createdAt", call.server.nowText()}});
}

// What one of it restores; 0 for what is kept.
double staminaOf(const Tables::Row& item) {
    const int64_t usage = item.get("usage").integer();
    const bool isEaten = usage == kConsumable && item.get("param1").integer() == kForPlayer;
    return usage == kActionPoints ? 1 : isEaten ? item.get("param2").number() : 0;
}

// While it is hot. Whoever is full finds the rest in a letter.
void eat(Call& call, int64_t id, int64_t amount, double each) {
    const int64_t eaten = std::min(amount, call.room(id));
    points::add(call, "ap", each * double(eaten));
    if (eaten < amount)
        keepGift(call, {{"id", id}, {"amount", amount - eaten}}, "Nori", "You were full. I kept it warm for you.");
}

Object newThing(Call& call, const Object& stuff, const Tables::Row& row) {
    const auto given = [&](const char* key) { return std::max(stuff.get(key).integer(), row.get(key).integer()); };
    return {{"assetID", call.player->newAssetID()},
            {"id", stuff.get("id")},
            {"rare", given("rare")},
            {"limit", stuff.get("limit").integer()},
            {"attribute", newObject()}};
}

}  // namespace

int64_t Call::owned(int id) const {
    int64_t amount = 0;
    for (const int64_t gem : whatPays(tables(), id)) amount += itemOf(*player, gem).get("amount").integer();
    return amount;
}

int64_t Call::room(int64_t id) {
    const double each = staminaOf(tables().find("Item", id));
    return each > 0 ? int64_t(points::room(*this, "ap") / each) : std::numeric_limits<int64_t>::max();
}

JsonValue::Array Call::passes() const {
    const Array held = newList();
    for (const JsonValue& pass : player->list("qualify"))
        if (const Text end = pass["endTime"].text();
            end.empty() || DateTime::fromText(end).unixMilliseconds() > server.now())
            held.add(pass);
    return held;
}

static const Collection passes("Qualify", [](Call& call) {
    call.reply.set("qualify", call.passes());
    call.send({"Benefit"});  // some come and go with a pass
});

bool Call::pay(const Array& costs) {
    std::map<int64_t, int64_t> sums;  // something may be named twice
    for (const JsonValue& cost : costs) {
        const int64_t id = cost["id"].integer(), amount = cost["amount"].integer();
        if (amount < 0 || owned(int(id)) - sums[id] < amount)
            return refuse(-1, "You do not have enough for that."), false;
        sums[id] += amount;
    }
    for (const JsonValue& cost : costs) {
        int64_t left = cost["amount"].integer();
        for (const int64_t id : whatPays(tables(), cost["id"].integer())) {
            const Object item = itemOf(*player, id);
            const int64_t part = std::min(left, item.get("amount").integer());
            if (part <= 0) continue;
            item.set("amount", item.get("amount").integer() - part);
            noteGems(*this, id, -part);
            left -= part;
        }
    }
    if (!costs.empty()) send({"Item"});
    return true;
}

Object Call::give(const Object& stuff) {
    const int64_t id = stuff.get("id").integer(), amount = std::max<int64_t>(stuff.get("amount").integer(), 1);
    const Object got = stuff.copy();
    switch (kindOf(id)) {
        case Sort::Item: {
            const Tables::Row row = tables().find("Item", id);
            const int64_t usage = row.get("usage").integer();
            if (const double each = staminaOf(row); each > 0) return eat(*this, id, amount, each), got;
            if (usage == kExperience) {
                levels::addExperience(*this, amount);
                return send({"UserData"}), got;
            }
            if (const Object item = itemOf(*player, id); item != nullptr)
                item.set("amount", item.get("amount").integer() + amount);
            else
                player->list("item").add(Object{{"id", id}, {"amount", amount}});
            noteGems(*this, id, amount);
            if (usage == kFragment) missions::count(*this, {"fragment"}, int(amount));
            return send({"Item"}), got;
        }
        case Sort::Pass: {  // for so many minutes more
            constexpr int64_t kMinute = 60 * 1000, kForEver = int64_t(36500) * 24 * 60;
            const Object held = withID(passes(), id);
            const Text end = held.get("endTime").text();
            if (amount < kForEver && (held == nullptr || !end.empty())) {
                const int64_t from = held == nullptr ? server.now() : DateTime::fromText(end).unixMilliseconds();
                got.set("endTime", GameServer::textOf(from + amount * kMinute));
            }
            removeID(player->list("qualify"), id);
            player->list("qualify").add(Object{{"id", id}, {"endTime", got.get("endTime")}});
            return send({"Qualify"}), got;
        }
        case Sort::Card: {
            const Tables::Row row = tables().find("Card", id);
            const int64_t instead = row.get("duplicateItemID").integer();
            const bool isOwned = withID(player->list("card"), id) != nullptr;
            if (isOwned && instead > 0) {
                const Object fragments = give(int(instead), int(amount));
                fragments.set("originID", id);
                if (stuff.contains("rare")) fragments.set("rare", stuff.get("rare"));  // what was drawn had its stars
                return fragments;
            }
            const Object card = newThing(*this, stuff, row);
            card.set("cardType", row.get("cardType").integer());
            card.set("experience", 0);
            player->list("card").add(card);
            got.set("assetID", card.get("assetID"));
            if (amount > 1) give(int(id), int(amount - 1));
            return send({"Card"}), got;
        }
        case Sort::Equipment: {
            for (int64_t i = 0; i < amount; i++) {
                const Object piece = newThing(*this, stuff, tables().find("Equipment", id));
                for (const char* part : {"buildID", "buildID_suffix"})
                    if (stuff.get(part).integer() > 0) objectOf(piece.get("attribute")).set(part, stuff.get(part));
                player->object("asset").set(piece.get("assetID").text(), piece);
                got.set("assetID", piece.get("assetID"));
            }
            return send({"Asset"}), got;
        }
    }
    return got;
}

void Call::reward(const Array& stuffs) {
    const Array shown = newList();
    for (const JsonValue& stuff : stuffs) shown.add(give(objectOf(stuff)));
    reply.set("rewardList", shown);
}

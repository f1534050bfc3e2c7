#include "sample/server/campaigns.h"

#include "sample/server/knights.h"
#include "sample/server/people.h"
#include "sample/server/points.h"
#include "sample/server/prices.h"
#include "sample/server/quests.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

Tables::Row campaigns::find(Call& call, std::string_view key) {
    return call.tables().rows("server/Campaign").find([&](const Tables::Row& row) {
        return row.get("key").text() == key;
    });
}

Tables::Row campaigns::find(Call& call, std::string_view type, int id) {
    return call.tables().rows("server/Campaign").find([&](const Tables::Row& row) {
        return row.get("type").text() == type && row.get("id").integer() == id;
    });
}

Tables::Row campaigns::ofArea(Call& call, int area) {
    return call.tables().rows("server/Campaign").find([&](const Tables::Row& row) {
        return row.get("areaID").integer() == area;
    });
}

bool campaigns::isArena(const Tables::Row& campaign) {
    const Text type = campaign.get("type").text();
    return type == "playercpu" || type == "player3v3";
}

static Object damageOf(Call& call) { return call.server.shared("bossDamage"); }

Object campaigns::shown(Call& call, const Tables::Row& campaign) {
    const Object shown = campaign.copy();
    if (campaign.get("canRank").boolean()) {
        constexpr int64_t kWeek = 7LL * 24 * 3600 * 1000;
        shown.set("dateBegin", GameServer::textOf(seasonEnd(call) - kWeek));
        shown.set("dateEnd", GameServer::textOf(seasonEnd(call)));
    }
    for (const auto& [game, rules] : campaign)  // of a casino
        if (const JsonValue coins = rules["consume"]; coins.integer() > 0)
            prices::tell(call, "game_" + std::string(game),
                         {{"id", campaign.get("items")[size_t(0)]}, {"amount", coins}});
    const int64_t most = campaign.get("bossHPMax").integer();
    if (most <= 0) return shown;
    const int64_t left = most - woundsOf(call, campaign);
    shown.set("bossHP", left);
    shown.set("bossDead", damageOf(call).get(campaign.get("key").text()).integer() / most);
    shown.set("lobby_progress", double(left) / double(most));
    if (hasLastBlow(call, campaign)) shown.set("id_killerGift", 0);
    return shown;
}

// A beaten boss comes back.
int64_t campaigns::woundsOf(Call& call, const Tables::Row& boss) {
    const int64_t most = boss.get("bossHPMax").integer();
    return most <= 0 ? 0 : damageOf(call).get(boss.get("key").text()).integer() % most;
}

Object campaigns::standing(Call& call, const Player& player, const Tables::Row& campaign) {
    const Object all = player.object("ranking");
    const Text key = campaign.get("key").text();
    // The residents have played before.
    const int64_t point = people::isResident(player) ? player.profile().get("experience").integer() / 20 : 0;
    const int64_t season = call.server.shared("seasons").get(key).integer();
    if (!all.get(key).as<Object>())
        all.set(key, Object{{"type", key},
                            {"id", campaign.get("id")},
                            {"season", season},
                            {"point", point},
                            {"highestPoint", point},
                            {"totalPoint", point},
                            {"rank", 0},
                            {"lastRank", 0},
                            {"highestRank", 0},
                            {"highestKill", 0},
                            {"highestCombo", 0},
                            {"levelLog", newList()},
                            {"team_type", "normal"},
                            {"team_id", 0}});
    const Object row = objectOf(all.get(key));
    if (row.get("season").integer() != season) {
        row.set("season", season);
        row.set("point", point);
        for (const char* place : {"rank", "lastRank"}) row.set(place, 0);
        row.set("levelLog", newList());
    }
    return row;
}

Object campaigns::rankings(Call& call, const Player& player) {
    const Object rows = newObject();
    for (const Tables::Row& campaign : call.tables().rows("server/Campaign")) {
        if (!campaign.get("canRank").boolean()) continue;
        const Text key = campaign.get("key").text(), type = campaign.get("type").text();
        for (const Text& name : key == type ? List<Text>{key} : List<Text>{key, type}) {
            if (!rows.contains(name)) rows.set(name, newList());
            listOf(rows.get(name)).add(standing(call, player, campaign));
        }
    }
    return rows;
}

List<const Player*> campaigns::rank(Call& call, const Tables::Row& campaign) {
    turnSeasons(call);
    return places(call, campaign);
}

List<const Player*> campaigns::places(Call& call, const Tables::Row& campaign) {
    struct Ranked {
        int64_t point;
        const Player* player;
        Object row;
    };
    std::vector<Ranked> order;
    for (const auto& [id, player] : call.server.players()) {
        if (player.profile().get("name").text().empty()) continue;
        const Object row = standing(call, player, campaign);
        order.push_back({row.get("point").integer(), &player, row});
    }
    std::ranges::stable_sort(order, std::greater(), &Ranked::point);
    const List<const Player*> players;
    for (size_t i = 0; i < order.size(); i++) {
        players.add(order[i].player);
        const Object& row = order[i].row;
        if (order[i].point == 0) continue;  // who has not played has no place
        const int64_t best = row.get("highestRank").integer(), now = int64_t(i) + 1;
        if (row.get("rank").integer() != now) row.set("lastRank", row.get("rank"));
        row.set("rank", now);
        row.set("highestRank", best == 0 ? now : std::min(best, now));
    }
    return players;
}

Array campaigns::rankOrders(Call& call, const Tables::Row& campaign) {
    std::map<std::string, int64_t> sums;
    for (const auto& [id, player] : call.server.players())
        if (const Text order = player.profile().get("knightUID").text(); !order.empty())
            sums[order] += standing(call, player, campaign).get("point").integer();
    std::vector<std::pair<int64_t, std::string>> ranked;
    for (const auto& [order, point] : sums)
        if (knights::find(call, order) != nullptr) ranked.emplace_back(-point, order);
    std::ranges::sort(ranked);
    const Array rows = newList();
    for (const auto& [point, order] : ranked)
        rows.add(Object{{"knightUID", order},
                        {"type", campaign.get("key")},
                        {"id", campaign.get("id")},
                        {"point", -point},
                        {"rank", point < 0 ? rows.count() + 1 : 0}});
    return rows;
}

void campaigns::meet(Call& call, const Tables::Row& boss) {
    call.player->object("metBosses").set(boss.get("key").text(), woundsOf(call, boss));
}

int64_t campaigns::woundsWhenMet(Call& call, const Tables::Row& boss) {
    const Object met = call.player->object("metBosses");  // none where there is no boss
    const Text key = boss.get("key").text();
    return met.contains(key) ? met.get(key).integer() : woundsOf(call, boss);
}

static void wound(Call& call, const Tables::Row& boss, int64_t damage) {
    const Text key = boss.get("key").text();
    const int64_t before = damageOf(call).get(key).integer(), most = boss.get("bossHPMax").integer();
    damageOf(call).set(key, before + damage);
    for (int64_t fall = before / most + 1; fall <= (before + damage) / most; fall++)
        campaigns::payFall(call, boss, fall);
}

void campaigns::settle(Call& call, const Tables::Row& campaign, bool isWon, const Object& rewards) {
    turnSeasons(call);  // the points of a battle count for the week in which it ends
    const int64_t damage = rewards.get("damage").integer();
    const bool isBoss = campaign.get("bossHPMax").integer() > 0;
    const Text key = campaign.get("key").text();
    if (isArena(campaign)) points::add(call, campaign.get("defPointKey").text(), -1);

    const JsonValue entered = call.player->data.get("battle");
    const Object team = quests::teamOf(*call.player, entered["type"].text(), int(entered["teamID"].integer()));
    constexpr int kRetreat = 0;
    const double basis = call.number("result") == kRetreat ? 0 : isBoss ? double(damage) / 100 : isWon ? 30 : 5;
    const int64_t point = int64_t(basis * (1 + bonus(call, campaign, team, 0)));
    const Object row = standing(call, *call.player, campaign);
    for (const char* sum : {"point", "totalPoint"}) row.set(sum, row.get(sum).integer() + point);
    row.set("highestPoint", std::max(row.get("highestPoint").integer(), row.get("point").integer()));
    row.set("team_type", entered["type"]);
    row.set("team_id", entered["teamID"]);
    if (isBoss) wound(call, campaign, damage);
    payTiers(call, campaign);
    rank(call, campaign);
    call.reply.set("ranking", rankings(call, *call.player));
    rewards.set("ranking_type", key);
    rewards.set("ranking_id", campaign.get("id"));
    rewards.set("ranking_rewardPointType", campaign.get("rewardPointType"));
    rewards.set("point", point);
}

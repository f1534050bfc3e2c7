#include "sample/server/campaigns.h"

#include "engine/records/json.h"
#include "engine/text/number.h"
#include "sample/server/knights.h"
#include "sample/server/people.h"
#include "sample/server/points.h"
#include "sample/server/quests.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

void sendCampaign(Call& call, const Tables::Row& campaign) {
    const Object one{{campaign.get("key").text(), campaigns::shown(call, campaign)}};
    const bool isBoss = campaign.get("bossHPMax").integer() > 0;
    call.reply.set(campaigns::isArena(campaign) ? "pvpInfo" : "campaignInfo", one);
    if (isBoss) call.reply.set("wbInfo", one);
    campaigns::rank(call, campaign);
    call.reply.set("ranking", campaigns::rankings(call, *call.player));
    if (campaign.get("knight_canRank").boolean())
        call.reply.set("rankingKnight", Object{{campaign.get("key").text(), campaigns::rankOrders(call, campaign)}});
}

// The places of the arena's defenders, battle by battle.
struct Places {
    int all = 0, battles = 0;
    Places(Call& call, const Tables::Row& arena) {
        List<JsonValue> seen = kEmpty;
        const Tables::Row quest = call.tables().quest(int(arena.get("areaID").integer()), 0);
        for (const JsonValue& point : listOf(quest.get("pointObject"))) {
            if (point["_type"].integer() != 1) continue;
            all++;
            if (!seen.any([&](const JsonValue& b) { return b.integer() == point["battle"].integer(); }))
                seen.add(point["battle"]);
        }
        battles = std::max(1, seen.count());
    }
};

Object ownDefence(const Tables::Row& arena, const Player& rival) {
    return quests::teamOf(rival, arena.get("defenceTeamType").text(), 0);
}

// Whoever has set no defence stands there with all companions of the day, in each battle in turn. It is no team of his
// own: those would not be free for anything else.
Object usualDefence(Call& call, const Tables::Row& arena, const Player& rival) {
    const Places places(call, arena);
    const Array members = newList(), cards = rival.list("card");
    for (int i = 0; i < places.all; i++) members.add("");
    int next = 0;
    for (const JsonValue& card : cards) {
        if (card["cardType"].integer() != 0 || next >= places.all) continue;
        members.items()[size_t(next / places.battles + next % places.battles * (places.all / places.battles))] =
            card["assetID"];
        next++;
    }
    return {{"type", arena.get("defenceTeamType")}, {"id", 0}, {"member", members}};
}

// As the attacker meets him.
Object shownRival(Call& call, const Tables::Row& arena, const Player& rival) {
    const bool hasOwn = ownDefence(arena, rival) != nullptr;
    return people::shown(call, rival, hasOwn ? Object() : usualDefence(call, arena, rival));
}

// Those next to him in the ranking, whose team can be met. Whoever was offered before comes last.
Array rivalsOf(Call& call, const Tables::Row& arena, const Array& before) {
    const List<const Player*> all = campaigns::rank(call, arena);
    const int own = all.indexOf(call.player), needed = Places(call, arena).battles;
    std::vector<JsonValue> ids;
    for (int distance = 1; distance < all.count(); distance++)
        for (const int place : {own - distance, own + distance})
            if (place >= 0 && place < all.count() && all[size_t(place)]->list("card").count() >= needed)
                ids.emplace_back(all[size_t(place)]->id);
    std::ranges::stable_partition(ids, [&](const JsonValue& id) { return !people::contains(before, id.text()); });
    constexpr size_t kOffered = 5;
    ids.resize(std::min(ids.size(), kOffered));
    return Array(std::move(ids));
}

// The arena's quest with the rival's own team in the places of its enemies.
Object questAgainst(Call& call, const Tables::Row& arena, const Tables::Row& quest, const Player& rival) {
    const Object own = ownDefence(arena, rival), team = own == nullptr ? usualDefence(call, arena, rival) : own;
    const Array members = listOf(team.get("member")), places = newList();
    int next = 0;
    for (const JsonValue& point : listOf(quest.get("pointObject"))) {
        const Object place = objectOf(point).copy();
        constexpr int64_t kEnemy = 1;
        if (place.get("_type").integer() == kEnemy) {
            const int member = next++;
            const Object card = member < members.count() ? rival.card(members[size_t(member)].text()) : Object();
            if (card == nullptr) continue;
            const int64_t curve = call.tables().find("Card", card.get("id").integer()).get("expCurve").integer();
            place.set("id", card.get("id"));
            place.set("level", call.tables().level(card.get("experience").integer(), int(curve)));
            place.set("rare", card.get("rare"));
            place.set("limit", card.get("limit").integer());
        }
        places.add(place);
    }
    const Object changed = quest.copy();
    changed.set("pointObject", places);
    return changed;
}

void sendMap(Call& call, const Tables::Row& quest) {
    if (quest == nullptr) return call.refuse(-1, "This way is still closed.");
    call.reply.set("areaID", quest.get("areaID"));
    call.reply.set("questID", quest.get("questID"));
    call.reply.set("mapData", json::write(Array{quest}));
}

}  // namespace

void campaigns::sendRivals(Call& call, const Tables::Row& arena, bool areOthers) {
    const Text key = arena.get("key").text();
    const Object offered = call.player->object("opponents");
    if (areOthers || !offered.contains(key)) offered.set(key, rivalsOf(call, arena, listOf(offered.get(key))));
    const Array rivals = newList();
    const Object profiles = newObject();
    for (const JsonValue& id : listOf(offered.get(key))) {
        const Player* const rival = call.server.findPlayer(id.text());
        if (!rival) continue;
        rivals.add(Object{
            {"UID", id},
            {"questID", listOf(arena.get("questIDs")).empty() ? JsonValue(0) : arena.get("questIDs")[size_t(0)]}});
        profiles.set(rival->id, shownRival(call, arena, *rival));
    }
    sendCampaign(call, arena);
    call.reply.set("battleList", Object{{key, rivals}});
    call.reply.set("chatProfile", profiles);
}

static const Collection all("campaign", [](Call& call) {
    const Object events = newObject(), arenas = newObject(), bosses = newObject();
    for (const Tables::Row& campaign : call.tables().rows("server/Campaign")) {
        const Text key = campaign.get("key").text();
        (campaigns::isArena(campaign) ? arenas : events).set(key, campaigns::shown(call, campaign));
        if (campaign.get("bossHPMax").integer() > 0) bosses.set(key, campaigns::shown(call, campaign));
    }
    call.reply.set("campaignInfo", events);
    call.reply.set("pvpInfo", arenas);
    call.reply.set("wbInfo", bosses);
});

static const Endpoint getCampaignInfo("GetCampaignInfo", [](Call& call) {
    const Tables::Row campaign = campaigns::find(call, call.text("type"));
    campaign == nullptr ? call.refuse(-2, "This event is over.") : sendCampaign(call, campaign);
});

static const Endpoint enterPVE("EnterPVE", [](Call& call) {
    const Tables::Row campaign = campaigns::find(call, call.text("type"));
    const int64_t wanted = call.number("questID");
    const JsonValue first =
        listOf(campaign.get("questIDs")).empty() ? JsonValue() : campaign.get("questIDs")[size_t(0)];
    const int area = int(campaign.get("areaID").integer());
    const Tables::Row quest = call.tables().quest(area, int(wanted > 0 ? wanted : first.integer()));
    if (campaign.get("bossHPMax").integer() <= 0 || quest == nullptr) return sendMap(call, quest);
    // The boss keeps the wounds of earlier fights.
    campaigns::meet(call, campaign);
    const Object changed = quest.copy();
    const Array places = newList();
    for (const JsonValue& point : listOf(quest.get("pointObject"))) {
        const Object place = objectOf(point).copy();
        if (place.get("id").integer() == campaign.get("bossID").integer())
            place.set("hp", campaigns::shown(call, campaign).get("bossHP"));
        places.add(place);
    }
    changed.set("pointObject", places);
    sendMap(call, changed);
});

// --- Arenas

static const Endpoint getPVPInfo("GetPVPInfo", [](Call& call) {
    const Tables::Row arena = campaigns::find(call, call.text("type"));
    arena == nullptr ? call.refuse(-2, "The arena is closed.") : campaigns::sendRivals(call, arena, false);
});

static const Endpoint refreshPVPInfo("RefreshPVPInfo", [](Call& call) {
    const Tables::Row arena = campaigns::find(call, call.text("type"));
    arena == nullptr ? call.refuse(-2, "The arena is closed.") : campaigns::sendRivals(call, arena, true);
});

static const Endpoint enterPVP("EnterPVP", [](Call& call) {
    const Tables::Row arena = campaigns::find(call, call.text("type"));
    const Player* const rival = call.server.findPlayer(call.text("targetUID"));
    if (arena == nullptr || !rival) return call.refuse(-1, "They have gone home already.");
    const int area = int(arena.get("areaID").integer());
    const Tables::Row quest = call.tables().quest(area, int(arena.get("questIDs")[size_t(0)].integer()));
    call.player->data.set("rival", rival->id);
    call.reply.set("chatProfile", Object{{rival->id, shownRival(call, arena, *rival)}});  // he may have grown since
    sendMap(call, quest == nullptr ? quest : questAgainst(call, arena, quest, *rival));
});

// --- Rankings

static const Endpoint getRankingList("GetRankingList", [](Call& call) {
    const Text type = call.text("type");
    const Tables::Row campaign = campaigns::find(call, type, call.number("id"));
    if (campaign == nullptr) return call.refuse(-1, "Nobody keeps that list.");
    constexpr int kListed = 100;  // and whoever asks
    const Array players = newList(), orders = newList();
    for (const Player* const player : campaigns::rank(call, campaign))
        if (players.count() < kListed || player == call.player) players.add(people::shown(call, *player));
    call.reply.set("ranking", campaigns::rankings(call, *call.player));
    if (call.param.get("isPlayer").boolean()) return call.reply.set("socialList", Object{{type, players}});
    const Array rows = campaigns::rankOrders(call, campaign);
    for (const JsonValue& row : rows) orders.add(knights::shown(call, knights::find(call, row["knightUID"].text())));
    call.reply.set("knightFreeList", Object{{type, orders}});
    call.reply.set("rankingKnight", Object{{type, rows}});
});

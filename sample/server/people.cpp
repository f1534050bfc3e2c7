#include "sample/server/people.h"

#include <set>

#include "engine/text/number.h"
#include "sample/server/campaigns.h"
#include "sample/server/knights.h"
#include "sample/server/stamps.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

// Residents look in at hours of their own.
static std::string lastSeen(Call& call, const Player& resident) {
    const int64_t hours = numberOr(resident.id, 0) * 7 % 50;
    return GameServer::textOf(call.server.now() - hours * 3600 * 1000);
}

void people::countUp(Call& call, const Player& player) {
    constexpr int64_t kTitle = 101;
    const Object profile = player.profile();
    if (!profile.get("attribute").as<Object>()) profile.set("attribute", newObject());
    int64_t levels = 0, titles = 0, best = 0;
    for (const JsonValue& card : player.list("card")) {
        const int64_t curve = call.tables().find("Card", card["id"].integer()).get("expCurve").integer();
        levels += call.tables().level(card["experience"].integer(), int(curve));
    }
    for (const JsonValue& item : player.list("item"))
        titles += call.tables().find("Item", item["id"].integer()).get("usage").integer() == kTitle;
    for (const Tables::Row& campaign : call.tables().rows("server/Campaign"))
        if (campaigns::isArena(campaign)) {
            const int64_t rank = campaigns::standing(call, player, campaign).get("highestRank").integer();
            if (rank > 0 && (best == 0 || rank < best)) best = rank;
        }
    const std::pair<const char*, int64_t> numbers[] = {{"cardLevelSummary", levels},
                                                       {"cardsize", player.list("card").count()},
                                                       {"titlesize", titles},
                                                       {"friend", listOfHis(player, "mylist").count()},
                                                       {"pvpHighestRank", best}};
    for (const auto& [key, number] : numbers) objectOf(profile.get("attribute")).set(key, number);
}

// Others see whom he has chosen for it, and his teams.
static Array cardsToShow(Call& call, const Player& player, const Array& teams) {
    std::set<std::string, std::less<>> chosen;
    for (const auto& [place, card] : objectOf(player.profile().get("reference"))) chosen.insert(card.text());
    for (const JsonValue& team : teams)
        for (const char* part : {"member", "memoryCard"})
            for (const JsonValue& card : listOf(team[part])) chosen.insert(card.text());
    const int otherwise = call.tables().config("2_profile_personal_changeDisplay_default", 0);
    const Array shown = newList();
    for (const JsonValue& card : player.list("card"))
        if (chosen.contains(card["assetID"].text()) || card["id"].integer() == otherwise) shown.add(card);
    return shown;
}

Object people::shown(Call& call, const Player& player, const Object& team) {
    countUp(call, player);
    const Array teams = player.list("team").copy();
    if (team != nullptr) teams.add(team);
    const Array cards = cardsToShow(call, player, teams), assets = newList();
    for (const auto& [id, piece] : player.object("asset"))
        if (cards.any([&](const JsonValue& card) { return card["assetID"].text() == piece["bindingAssetID"].text(); }))
            assets.add(piece);
    const Object profile = player.profile().copy();
    for (const char* own : {"point", "point_lastupdate", "lobbyDisplayList"}) profile.remove(own);
    if (isResident(player)) profile.set("updatedAt", lastSeen(call, player));
    const Object shown{{"profile", profile},
                       {"cards", cards},
                       {"assets", assets},
                       {"teams", teams},
                       {"ranking", campaigns::rankings(call, player)}};
    const Object order = knights::find(call, player.profile().get("knightUID").text());
    if (order != nullptr) shown.set("knightInfo", knights::shown(call, order));
    const Object supporters = call.player->object("supporters");
    if (!supporters.contains(player.id)) return shown;
    passedSince(call, supporters, player.id);  // sets right what lies ahead
    shown.set("lastupdate", Object{{"represents_battle_normal", supporters.get(player.id)}});
    return shown;
}

Array people::shown(Call& call, const Array& ids) {
    const Array all = newList();
    for (const JsonValue& id : ids)
        if (const Player* const player = call.server.findPlayer(id.text())) all.add(shown(call, *player));
    return all;
}

Array people::listOfHis(const Player& player, const char* type) {
    const Object lists = player.object("social");
    if (!lists.contains(type)) lists.set(type, newList());
    return listOf(lists.get(type));
}

bool people::contains(const Array& ids, std::string_view id) {
    return ids.any([&](const JsonValue& other) { return other.text() == id; });
}
void people::add(const Array& ids, const std::string& id) {
    if (!contains(ids, id)) ids.add(id);
}
void people::remove(const Array& ids, std::string_view id) {
    ids.removeIf([&](const JsonValue& other) { return other.text() == id; });
}

#include "sample/server/people.h"

#include "engine/text/number.h"
#include "sample/server/campaigns.h"
#include "sample/server/knights.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

// Residents look in at hours of their own.
static std::string lastSeen(Call& call, const Player& resident) {
    const int64_t hours = numberOr(resident.id, 0) * 7 % 50;
    return GameServer::textOf(call.server.now() - hours * 3600 * 1000);
}

Object people::shown(Call& call, const Player& player) {
    const Array assets = newList();
    for (const auto& [id, piece] : player.object("asset")) assets.add(piece);
    const Object profile = player.profile().copy();
    if (isResident(player)) profile.set("updatedAt", lastSeen(call, player));
    const Object shown{{"profile", profile},
                       {"cards", player.list("card")},
                       {"assets", assets},
                       {"teams", player.list("team")},
                       {"ranking", campaigns::rankings(call, player)}};
    const Object order = knights::find(call, player.profile().get("knightUID").text());
    if (order != nullptr) shown.set("knightInfo", knights::shown(call, order));
    const Text helped = call.player->object("supporters").get(player.id).text();
    if (!helped.empty()) shown.set("lastupdate", Object{{"represents_battle_normal", helped}});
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

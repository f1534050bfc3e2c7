#include "sample/server/people.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

Object people::shown(Call& call, const Player& player) {
    Object knight = objectOf(call.server.world.get("knights")[player.profile().get("knightUID").text()]);
    return {{"profile", player.profile()},         {"cards", player.list("card")},
            {"assets", JsonValue(newList())},      {"teams", player.list("team")},
            {"ranking", player.object("ranking")}, {"knightInfo", knight == nullptr ? JsonValue() : knight}};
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

#include "sample/server/knights.h"

#include "sample/server/people.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

Object knights::all(Call& call) {
    if (!call.server.world.get("knights").as<Object>()) call.server.world.set("knights", newObject());
    return objectOf(call.server.world.get("knights"));
}

Object knights::find(Call& call, std::string_view id) { return objectOf(all(call).get(id)); }
Object knights::own(Call& call) { return find(call, call.player->profile().get("knightUID").text()); }

Array knights::part(const Object& order, const char* name) {
    if (!order.get(name).as<Array>()) order.set(name, newList());
    return listOf(order.get(name));
}

Object knights::shown(Call& call, const Object& order) {
    const Object shown = order.copy();
    for (const char* secret : {"members", "applies", "letters", "invites", "log"}) shown.remove(secret);
    const Array members = part(order, "members");
    shown.set("memberCount", members.count());
    for (const JsonValue& id : members) {
        const Player* const member = call.server.findPlayer(id.text());
        if (member && member->profile().get("knightPosition").integer() == President)
            shown.set("presidentName", member->profile().get("name"));
    }
    return shown;
}

void knights::join(Call& call, const Object& order, const Player& player, Position position) {
    for (const auto& [id, other] : all(call))
        for (const char* asked : {"applies", "invites"}) people::remove(part(objectOf(other), asked), player.id);
    people::add(part(order, "members"), player.id);
    const Object profile = player.profile();
    profile.set("knightUID", order.get("knightUID"));
    profile.set("knightName", order.get("name"));
    profile.set("knightPosition", int(position));
    profile.set("knightContribution", 0);
    if (!profile.get("lastupdate").as<Object>()) profile.set("lastupdate", newObject());
    objectOf(profile.get("lastupdate")).set("knight_join", call.server.nowText());
    note(call, order, "join", player);
}

// Without its president an order is led by whoever came next; without anybody it is gone.
void knights::leave(Call& call, const Object& order, const Player& player) {
    const Array members = part(order, "members");
    people::remove(members, player.id);
    const bool wasPresident = player.profile().get("knightPosition").integer() == President;
    for (const char* field : {"knightUID", "knightName", "knightPosition", "knightContribution"})
        player.profile().remove(field);
    if (members.empty()) {
        all(call).remove(order.get("knightUID").text());
        return;
    }
    if (const Player* const next = call.server.findPlayer(members.front().text()); wasPresident && next)
        next->profile().set("knightPosition", int(President));
    note(call, order, "leave", player);
}

void knights::note(Call& call, const Object& order, const char* action, const Player& who, const Object& more) {
    const Object entry{{"actionType", action}, {"UID", who.id}, {"createdAt", call.server.nowText()}};
    const Object names{{who.id, who.profile().get("name")}};
    for (const auto& [key, value] : more) {
        entry.set(key, value);
        if (const Player* const target = call.server.findPlayer(value.text()))
            names.set(target->id, target->profile().get("name"));
    }
    entry.set("nameLibrary", names);
    addToLog(part(order, "log"), entry);
}

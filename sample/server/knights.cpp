#include "sample/server/knights.h"

#include "sample/server/campaigns.h"
#include "sample/server/levels.h"
#include "sample/server/people.h"
#include "sample/server/stamps.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

int64_t knights::positionOf(const Player& player) { return player.profile().get("knightPosition").integer(); }

Object knights::all(Call& call) { return call.server.shared("knights"); }

Object knights::find(Call& call, std::string_view id) { return objectOf(all(call).get(id)); }

static void forget(const Player& player) {
    for (const char* field : {"knightUID", "knightName", "knightPosition", "knightContribution"})
        player.profile().remove(field);
}

// Nobody stays in one that is no more: he could join no other.
Object knights::own(Call& call) {
    const Object order = find(call, call.player->profile().get("knightUID").text());
    if (order == nullptr) forget(*call.player);
    return order;
}

Array knights::part(const Object& order, const char* name) {
    if (!order.get(name).as<Array>()) order.set(name, newList());
    return listOf(order.get(name));
}

Object knights::shown(Call& call, const Object& order) {
    const Object shown = order.copy();
    for (const char* secret : {"members", "applies", "letters", "invites", "log", "actedAt"}) shown.remove(secret);
    const Array members = part(order, "members");
    shown.set("memberCount", members.count());
    const Array places = campaigns::rankOrders(call, campaigns::find(call, "worldboss"));  // guilds strike together
    const auto isIt = [&](const JsonValue& row) { return row["knightUID"].text() == order.get("knightUID").text(); };
    shown.set("rank", objectOf(places.find(isIt)).get("rank").integer());
    for (const JsonValue& id : members) {
        const Player* const member = call.server.findPlayer(id.text());
        if (member && positionOf(*member) == President) shown.set("presidentName", member->profile().get("name"));
    }
    return shown;
}

int64_t knights::room(Call& call, const Object& order) {
    const int curve = call.tables().config("2_lobby_knight_memberCurve", -1);
    const int64_t most = call.tables().curve(curve, levels::ofOrder(call, order));
    return std::max<int64_t>(most - part(order, "members").count(), 0);
}

void knights::join(Call& call, const Object& order, Player& player, Position position) {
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

// Without its president an order is led by whoever stands highest, and of these by whoever came first; without anybody
// it is gone.
void knights::leave(Call& call, const Object& order, Player& player) {
    const Array members = part(order, "members");
    people::remove(members, player.id);
    const bool wasPresident = positionOf(player) == President;
    forget(player);
    if (members.empty()) {
        all(call).remove(order.get("knightUID").text());
        return;
    }
    const Player* next = nullptr;
    for (const JsonValue& id : members)
        if (const Player* const member = call.server.findPlayer(id.text());
            member && (!next || positionOf(*member) < positionOf(*next)))
            next = member;
    if (wasPresident && next) next->profile().set("knightPosition", int(President));
    if (&player == call.player) note(call, order, "leave", player);  // others were sent away
}

static void ask(Call& call, const Object& order, Player& resident) {
    constexpr const char* kLetters[] = {"I bring my own lamp.", "Is this the ferry?", "I can sing. A little."};
    if (order.get("recruitment")["mode"].integer() == 0 && knights::room(call, order) > 0)
        return knights::join(call, order, resident, knights::Member);
    const Array applies = knights::part(order, "applies");
    if (!order.get("letters").as<Object>()) order.set("letters", newObject());
    objectOf(order.get("letters")).set(resident.id, kLetters[applies.size() % std::size(kLetters)]);
    people::add(applies, resident.id);
}

void knights::give(Call& call, const Object& order, Player& member) {
    const int given = call.tables().config("2_lobby_knight_donate_addContribute", 10);
    levels::addContribution(call, order, given);
    member.profile().set("knightContribution", member.profile().get("knightContribution").integer() + given);
    note(call, order, "donate", member, {{"contribution", given}});
}

void knights::letResidentsAct(Call& call, const Object& order) {
    constexpr int64_t kBetween = 60'000;
    constexpr int kAtFirst = 3;
    const int64_t last = order.get("actedAt").integer();
    if (passedSince(call, order, "actedAt") < kBetween) return;
    order.set("actedAt", call.server.now());
    int acts = last == 0 ? kAtFirst : 1;
    for (const auto& [id, resident] : call.server.players()) {
        const Text guild = resident.profile().get("knightUID").text();
        if (acts == 0 || !people::isResident(resident) || people::contains(part(order, "applies"), id)) continue;
        if (guild.empty() && order.get("recruitment")["isOpening"].boolean())
            ask(call, order, *call.server.findPlayer(id)), acts--;
        else if (guild == order.get("knightUID").text() && last != 0)
            give(call, order, *call.server.findPlayer(id)), acts--;
    }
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

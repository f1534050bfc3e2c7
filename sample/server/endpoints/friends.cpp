#include "engine/text/text_tools.h"
#include "sample/server/levels.h"
#include "sample/server/people.h"
#include "sample/server/stamps.h"
#include "sample/server/typed.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

constexpr int64_t kTimeToAnswer = 5000;  // milliseconds

bool hasRoom(Call& call, const Player& player) {
    const int64_t most =
        call.tables().curve(call.tables().config("2_lobby_social_friendCurve", 0), levels::ofPlayer(call, player)) +
        levels::privilege(call, player, levels::Privilege::Friends);
    return people::listOfHis(player, "mylist").count() < most;
}

void becomeFriends(Player& one, Player& other) {
    for (const auto& [mine, theirs] : {std::pair(&one, &other), {&other, &one}}) {
        people::add(people::listOfHis(*mine, "mylist"), theirs->id);
        for (const char* asked : {"applylist", "confirmlist"})
            people::remove(people::listOfHis(*mine, asked), theirs->id);
    }
}

void ask(Call& call, Player& from, Player& to, const Text& message) {
    people::add(people::listOfHis(from, "applylist"), to.id);
    people::add(people::listOfHis(to, "confirmlist"), from.id);
    to.object("knocks").set(from.id, Object{{"message", message}, {"at", call.server.now()}});
}

// Whoever lives here by himself says yes after a moment.
void letResidentsAnswer(Call& call) {
    for (const JsonValue& id : people::listOfHis(*call.player, "applylist").copy()) {
        Player* const other = call.server.findPlayer(id.text());
        if (!other || !people::isResident(*other) || !hasRoom(call, *call.player)) continue;
        const Object knock = objectOf(other->object("knocks").get(call.player->id));
        if (passedSince(call, knock, "at") >= kTimeToAnswer) becomeFriends(*call.player, *other);
    }
}

// Some of them like new faces, and ask each of them once.
void letResidentsAsk(Call& call) {
    for (const auto& [id, player] : call.server.players()) {
        const Text greeting = player.data.get("greeting").text();
        if (greeting.empty() || player.object("greeted").contains(call.player->id)) continue;
        Player& resident = *call.server.findPlayer(id);
        resident.object("greeted").set(call.player->id, true);
        if (!people::contains(people::listOfHis(*call.player, "mylist"), id))
            ask(call, resident, *call.player, greeting);
    }
}

void hintAtRequests(Call& call) {
    const int waiting = people::listOfHis(*call.player, "confirmlist").count();
    call.hint("friend", waiting);
    call.hint("social_confirmlist", waiting);
}

Array recommended(Call& call) {
    const Array found = newList();
    for (const auto& [id, player] : call.server.players()) {
        bool isKnown = &player == call.player || player.profile().get("name").text().empty();
        for (const char* type : {"mylist", "applylist", "confirmlist"})
            isKnown |= people::contains(people::listOfHis(*call.player, type), id);
        if (!isKnown && found.count() < 10) found.add(id);
    }
    return found;
}

void sendLists(Call& call, const List<Text>& types) {
    const Object lists = newObject();
    for (const Text& type : types) {
        const Array players = people::shown(
            call, type == "recommandlist" ? recommended(call) : people::listOfHis(*call.player, type.c_str()));
        if (type == "confirmlist")
            for (const JsonValue& player : players)
                objectOf(player).set("applyMsg",
                                     call.player->object("knocks").get(player["profile"]["UID"].text())["message"]);
        lists.set(type, players);
    }
    call.reply.set("socialList", lists);
    call.reply.set("speedFriendList", people::listOfHis(*call.player, "mylist"));
    hintAtRequests(call);
}

}  // namespace

static const Collection friendRequests("Friends", [](Call& call) {
    letResidentsAsk(call);
    call.reply.set("speedFriendList", people::listOfHis(*call.player, "mylist"));
    hintAtRequests(call);
});

static const Endpoint getFriendList("GetFriendList", [](Call& call) {
    letResidentsAnswer(call);
    List<Text> types;
    for (const JsonValue& type : call.list("type")) types.add(type.text());
    sendLists(call, types);
});

static const Endpoint searchFriend("SearchFriend", [](Call& call) {
    constexpr int kFound = 50;
    const std::string wanted = lowerCase(call.text("searchContent"));
    const Array found = newList();
    for (const auto& [id, player] : call.server.players()) {
        const std::string name = lowerCase(player.profile().get("name").text());
        if (found.count() < kFound && &player != call.player && !name.empty() &&
            (name.find(wanted) != std::string::npos || "#" + lowerCase(player.publicID()) == wanted))
            found.add(id);
    }
    call.reply.set("socialList", Object{{"searchlist", people::shown(call, found)}});
});

static const Endpoint addFriend("AddFriend", [](Call& call) {
    Player* const other = call.server.findPlayer(call.text("targetUID"));
    if (!other || other == call.player) return call.refuse(-1, "Nobody of that name lives here.");
    const auto isIn = [&](const char* type) {
        return people::contains(people::listOfHis(*call.player, type), other->id);
    };
    // A yes is no request of one's own.
    if (call.text("type") == "confirmlist" && !isIn("confirmlist") && !isIn("mylist"))
        return call.refuse(-1, "They have taken their request back.");
    if (!hasRoom(call, *call.player)) return call.refuse(-1, "You have no room for more friends.");
    if (isIn("confirmlist")) {
        if (!hasRoom(call, *other)) return call.refuse(-1, "They have no room for more friends.");
        becomeFriends(*call.player, *other);
    } else if (!isIn("mylist")) {
        if (isTooLong(call, "2_lobby_social_apply_maxSize", call.text("applyMsg"))) return;
        ask(call, *call.player, *other, call.text("applyMsg"));
    }
    sendLists(call, {"mylist", "applylist", "confirmlist"});
});

static const Endpoint deleteFriend("DeleteFriend", [](Call& call) {
    const Player* const other = call.server.findPlayer(call.text("targetUID"));
    if (!other) return call.refuse(-1, "Nobody of that name lives here.");
    // Only what he has seen goes: a request may have made friends meanwhile, and a lost friend may have asked anew.
    for (const auto& [type, theirs] :
         {std::pair("mylist", "mylist"), {"applylist", "confirmlist"}, {"confirmlist", "applylist"}}) {
        if (call.text("type") != type) continue;
        if (type != std::string_view("mylist") &&
            people::contains(people::listOfHis(*call.player, "mylist"), other->id))
            return call.refuse(-1, "You are friends by now.");
        people::remove(people::listOfHis(*call.player, type), other->id);
        people::remove(people::listOfHis(*other, theirs), call.player->id);
    }
    sendLists(call, {"mylist", "applylist", "confirmlist"});
});

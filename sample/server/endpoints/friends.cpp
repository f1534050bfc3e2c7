#include "engine/text/text_tools.h"
#include "sample/server/people.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

void becomeFriends(const Player& one, const Player& other) {
    for (const auto& [mine, theirs] : {std::pair(&one, &other), {&other, &one}}) {
        people::add(people::listOfHis(*mine, "mylist"), theirs->id);
        for (const char* asked : {"applylist", "confirmlist"})
            people::remove(people::listOfHis(*mine, asked), theirs->id);
    }
}

// Whoever lives here by himself says yes by the time that somebody looks.
void letResidentsAnswer(Call& call) {
    for (const JsonValue& id : people::listOfHis(*call.player, "applylist").copy())
        if (Player* const other = call.server.findPlayer(id.text()); other && people::isResident(*other))
            becomeFriends(*call.player, *other);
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
    for (const Text& type : types)
        lists.set(type, people::shown(call, type == "recommandlist" ? recommended(call)
                                                                    : people::listOfHis(*call.player, type.c_str())));
    call.reply.set("socialList", lists);
    call.reply.set("speedFriendList", people::listOfHis(*call.player, "mylist"));
    call.hint("friend", people::listOfHis(*call.player, "confirmlist").count());
}

}  // namespace

static const Endpoint getFriendList("GetFriendList", [](Call& call) {
    letResidentsAnswer(call);
    List<Text> types;
    for (const JsonValue& type : call.list("type")) types.add(type.text());
    sendLists(call, types);
});

static const Endpoint searchFriend("SearchFriend", [](Call& call) {
    const std::string wanted = lowerCase(call.text("searchContent"));
    const Array found = newList();
    for (const auto& [id, player] : call.server.players()) {
        const std::string name = lowerCase(player.profile().get("name").text());
        if (&player != call.player && !name.empty() &&
            (name.find(wanted) != std::string::npos || "#" + lowerCase(player.publicID()) == wanted))
            found.add(id);
    }
    call.reply.set("socialList", Object{{"searchlist", people::shown(call, found)}});
});

static const Endpoint addFriend("AddFriend", [](Call& call) {
    Player* const other = call.server.findPlayer(call.text("targetUID"));
    if (!other || other == call.player) return call.refuse(-1, "Nobody of that name lives here.");
    if (people::contains(people::listOfHis(*call.player, "confirmlist"), other->id)) {
        becomeFriends(*call.player, *other);
    } else if (!people::contains(people::listOfHis(*call.player, "mylist"), other->id)) {
        people::add(people::listOfHis(*call.player, "applylist"), other->id);
        people::add(people::listOfHis(*other, "confirmlist"), call.player->id);
    }
    sendLists(call, {"mylist", "applylist", "confirmlist"});
});

static const Endpoint deleteFriend("DeleteFriend", [](Call& call) {
    const Player* const other = call.server.findPlayer(call.text("targetUID"));
    if (!other) return call.refuse(-1, "Nobody of that name lives here.");
    for (const char* type : {"mylist", "applylist", "confirmlist"}) {
        people::remove(people::listOfHis(*call.player, type), other->id);
        people::remove(people::listOfHis(*other, type), call.player->id);
    }
    sendLists(call, {"mylist", "applylist", "confirmlist"});
});

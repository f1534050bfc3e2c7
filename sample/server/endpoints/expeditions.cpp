#include "engine/text/format.h"
#include "engine/time/date_time.h"
#include "sample/server/cards.h"
#include "sample/server/missions.h"
#include "sample/server/people.h"
#include "sample/server/quests.h"
#include "sample/server/stamps.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

int secondsPerStep(Call& call, const Tables::Row& kind) {
    const int64_t own = kind.get("perMinutes").integer();
    return int(own > 0 ? own : call.tables().config("2_lobby_expedition_perMinutes", 30)) * 60;
}

int64_t mostSteps(Call& call) { return call.tables().config("2_lobby_expedition_accumulatedMax", 16); }

// Whoever was on a voyage that is no more has come home.
Array voyages(Call& call) {
    const Array all = call.player->list("myExpedition");
    all.removeIf(
        [&](const JsonValue& one) { return call.tables().find("Expedition", one["id"].integer()) == nullptr; });
    return all;
}

Object begin(Call& call, int id, const Array& team) {
    const Object expedition{{"id", id},
                            {"startTime", call.server.nowText()},
                            {"assetIDs", team},
                            {"isStarted", true},
                            {"accumulateCount", 0}};
    removeID(voyages(call), id);
    voyages(call).add(expedition);
    return expedition;
}

// The power that a page asks for is what a companion of this level has.
int levelOf(Call& call, const Text& member) {
    const Object card = call.player->card(member);
    const int64_t curve = call.tables().find("Card", card.get("id").integer()).get("expCurve").integer();
    return call.tables().level(card.get("experience").integer(), int(curve));
}

// The one that the player's main team walks by itself, from the first day on. Of several, it is the one chosen last.
int walkOfItsOwn(Call& call) { return call.tables().config("1_forceGoExpeditionID", -1); }

// Players go by the weekday of their own zone, and it is that day somewhere.
bool isSomewhere(Call& call, const Array& weekdays) {
    const DateTime now = DateTime::fromUnixMilliseconds(call.server.now());
    const auto isThere = [&](int zone) { return holds(weekdays, now.parts(Zone::hours(zone)).weekday); };
    return isThere(-12) || isThere(0) || isThere(14);
}

// What the teams have gathered since they left.
void countSteps(Call& call) {
    if (const int id = walkOfItsOwn(call); call.tables().find("Expedition", id) != nullptr) {
        const Array team = listOf(quests::mainTeam(*call.player).get("member"));
        const Object walk = withID(voyages(call), id);
        walk == nullptr ? begin(call, id, team), void() : walk.set("assetIDs", team);
    }
    for (const JsonValue& value : voyages(call)) {
        const Object expedition = objectOf(value);
        if (!expedition.get("isStarted").boolean()) continue;
        const Tables::Row kind = call.tables().find("Expedition", expedition.get("id").integer());
        const int64_t steps = passedSince(call, expedition, "startTime") / 1000 / secondsPerStep(call, kind);
        expedition.set("accumulateCount", std::min(steps, mostSteps(call)));
    }
}

}  // namespace

static const Collection expeditions("Expedition", [](Call& call) {
    countSteps(call);
    call.reply.set("myExpedition", voyages(call));
});

static const Endpoint getExpedition("GetExpedition", [](Call& call) {
    countSteps(call);
    call.reply.set("list", voyages(call));
});

static const Endpoint startExpedition("StartExpedition", [](Call& call) {
    const int id = call.number("id");
    const Tables::Row kind = call.tables().find("Expedition", id);
    if (kind == nullptr) return call.refuse(-1, "No ferry goes there.");
    const Array days = listOf(kind.get("weekdays"));
    if (!days.empty() && !isSomewhere(call, days)) return call.refuse(-1, "No ferry goes there today.");
    const Array team = newList();
    for (const JsonValue& card : call.list("assetIDs"))
        if (call.player->card(card.text()) != nullptr) people::add(team, std::string(card.text()));
    if (team.empty()) return call.refuse(-1, "Somebody has to go.");
    const int64_t level = kind.get("level").integer();
    for (const JsonValue& member : team)
        if (levelOf(call, member.text()) < level)
            return call.refuse(-1, format("Everybody who sails there needs level {0}.", level));
    for (const JsonValue& other : voyages(call)) {
        if (!other["isStarted"].boolean() || other["id"].integer() == walkOfItsOwn(call)) continue;
        if (other["id"].integer() == id) return call.refuse(-1, "They have left already.");
        for (const JsonValue& card : listOf(other["assetIDs"]))
            if (people::contains(team, card.text())) return call.refuse(-1, "One of them is still away.");
    }
    call.reply.set("expedition", begin(call, id, team));
});

static const Endpoint settleExpedition("SettleExpedition", [](Call& call) {
    countSteps(call);
    const Object expedition = withID(voyages(call), call.number("id"));
    const int steps = int(expedition.get("accumulateCount").integer());
    if (expedition == nullptr || !expedition.get("isStarted").boolean()) return call.refuse(-1, "Nobody is out there.");
    const Tables::Row kind = call.tables().find("Expedition", call.number("id"));
    const int experience = int(kind.get("experience").integer()) * steps;
    const Array cardsGot = newList();
    for (const JsonValue& member : listOf(expedition.get("assetIDs"))) {
        const Object card = call.player->card(member.text());
        cardsGot.add(card == nullptr ? 0 : cards::addExperience(call, card, experience));
    }
    const Array loots = newList();
    for (const JsonValue& value : rewardsOf(kind, "_gift{0}")) {
        const Object gift = objectOf(value);
        gift.set("amount", gift.get("amount").integer() * steps);
        if (steps > 0) loots.add(call.give(gift));
    }
    missions::count(call, {"expedition", call.number("id")}, steps);
    // The part of a step that was not paid yet goes on, unless they have waited for the player.
    const int64_t began = DateTime::fromText(expedition.get("startTime").text()).unixMilliseconds();
    const int64_t paid = began + int64_t(steps) * secondsPerStep(call, kind) * 1000;
    expedition.set("startTime", GameServer::textOf(steps < mostSteps(call) ? paid : call.server.now()));
    expedition.set("accumulateCount", 0);
    expedition.set("isStarted", call.param.get("isContinue").boolean());
    call.reply.set("finalRewards",
                   Object{{"cardExperience", experience}, {"experience_card", cardsGot}, {"loots", loots}});
    call.send({"Expedition", "Card", "UserData"});
});

// --- The castle

static const Endpoint getCastle("GetCastle", [](Call& call) { call.reply.set("castle", call.player->list("castle")); });

static const Endpoint editCastle("EditCastle", [](Call& call) {
    const Object castle = call.object("castle");
    const Array all = call.player->list("castle");
    removeID(all, castle.get("id").integer());
    all.add(castle);
    call.reply.set("castle", all);
});

#include "sample/server/quests.h"

#include <algorithm>
#include <cmath>

#include "engine/text/number.h"
#include "sample/server/campaigns.h"
#include "sample/server/cards.h"
#include "sample/server/levels.h"
#include "sample/server/refine.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

Array quests::stars(const Player& player, int area, int quest) {
    const Object progress = player.object("myQuestProgress");
    const std::string areaKey = toText(area), questKey = toText(quest);
    if (!progress.contains(areaKey)) progress.set(areaKey, newObject());
    const Object quests = objectOf(progress.get(areaKey));
    if (!quests.contains(questKey)) quests.set(questKey, newList());
    return listOf(quests.get(questKey));
}

bool quests::hasFoes(const Tables::Row& quest, int64_t id) {
    constexpr int64_t kEnemy = 1;
    return listOf(quest.get("pointObject")).any([&](const JsonValue& point) {
        return point["_type"].integer() == kEnemy && (id == 0 || point["id"].integer() == id);
    });
}

bool quests::isPassed(const Player& player, int area, int quest) {
    return !listOf(player.object("myQuestProgress").get(toText(area))[toText(quest)]).empty();
}

bool quests::hasEveryStar(const Player& player, const Tables::Row& quest) {
    const Array earned = stars(player, int(quest.get("areaID").integer()), int(quest.get("questID").integer()));
    return !listOf(quest.get("starType")).any([&](const JsonValue& star) { return !holds(earned, star.integer()); });
}

bool quests::arePassed(const Player& player, const JsonValue& preBattle) {
    for (const auto& [area, quests] : objectOf(preBattle))
        for (const JsonValue& quest : listOf(quests))
            if (!isPassed(player, numberOr(area, 0), int(quest.integer()))) return false;
    return true;
}

// Each need may be met by another copy of the companion.
bool quests::isCompanionReady(Call& call, const Tables::Row& quest) {
    const int64_t id = quest.get("ownCardID").integer();
    if (id <= 0) return true;
    const auto reaches = [&](const char* need, auto valueOf) {
        return call.player->list("card").any([&](const JsonValue& card) {
            return card["id"].integer() == id && valueOf(objectOf(card)) >= quest.get(need).integer();
        });
    };
    const int curve = int(call.tables().find("Card", id).get("expCurve").integer());
    const auto level = [&](const Object& card) { return call.tables().level(card.get("experience").integer(), curve); };
    return reaches("ownCardLevel", level) &&
           reaches("ownCardKizuna", [](const Object& card) { return refine::attribute(card, "kizuna"); }) &&
           reaches("ownCardRare", [](const Object& card) { return card.get("rare").integer(); });
}

Object quests::teamOf(const Player& player, std::string_view type, int id) {
    return objectOf(player.list("team").find(
        [&](const JsonValue& team) { return team["type"].text() == type && team["id"].integer() == id; }));
}

Object quests::mainTeam(const Player& player) {
    return teamOf(player, "normal", int(player.data.get("mainTeam").integer()));
}

void quests::noteMainTeam(const Player& player, const Text& type, int id) {
    if (type == "normal") player.data.set("mainTeam", id);
}

// A story is for all; of a fight, who had a place there learns something.
static size_t placesIn(const Tables::Row& quest) {
    const Array points = listOf(quest.get("pointObject"));
    if (points.empty()) return SIZE_MAX;
    return size_t(std::ranges::count_if(points.items(), [](const JsonValue& point) {
        return point["id"].integer() == -1 && point["_type"].integer() == 0;
    }));
}

Object quests::reward(Call& call, const Tables::Row& quest, const Object& team, int times) {
    const int cardExperience = int(quest.get("cardExperience").integer()) * times;
    constexpr int kBond = 10;
    const Array cardsGot = newList(), bondsGot = newList(), loots = newList();
    const Array members = listOf(team.get("member"));
    for (size_t i = 0; i < std::min(members.size(), placesIn(quest)); i++) {
        const Object card = call.player->card(members[i].text());
        cardsGot.add(card == nullptr ? 0 : cards::addExperience(call, card, cardExperience));
        bondsGot.add(card == nullptr ? 0 : cards::addBond(call, card, kBond * times));
    }
    const Tables::Row campaign = campaigns::ofArea(call, int(quest.get("areaID").integer()));
    for (const JsonValue& loot : rewardsOf(quest, "_loots{0}")) {
        const Object all = objectOf(loot);
        const double bonus = campaign == nullptr ? 0 : campaigns::bonus(call, campaign, team, loot["id"].integer());
        all.set("amount", int64_t(std::llround(loot["amount"].number() * (1 + bonus))) * times);
        loots.add(call.give(all));
    }
    const int64_t experience = levels::addExperience(call, quest.get("experience").integer() * times);
    call.send({"UserData", "Card"});
    return {{"experience", experience},
            {"experience_player", experience},
            {"cardExperience", cardExperience},
            {"experience_card", cardsGot},
            {"attribute_card", Object{{"kizuna", bondsGot}}},
            {"loots", loots}};
}

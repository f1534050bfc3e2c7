#include <random>

#include "sample/server/call.h"

using Object = JsonValue::Object;

namespace {

constexpr int kWon = 2;

// The stars earned in a quest; a passed quest has at least one.
JsonValue::Array starsOf(const Player& player, const Text& area, const Text& quest) {
    const Object progress = objectOf(player.data.get("myQuestProgress"));
    if (!progress.contains(area)) progress.set(area, newObject());
    const Object quests = objectOf(progress.get(area));
    if (!quests.contains(quest)) quests.set(quest, newList());
    return listOf(quests.get(quest));
}

void addExperience(const Player& player, int amount) {
    const Object userdata = objectOf(player.data.get("userdata"));
    userdata.set("experience", userdata.get("experience").integer() + amount);
}

Object rewards(int experience) {
    return {{"experience", experience}, {"experience_player", experience}, {"cardExperience", experience}};
}

}  // namespace

static const Endpoint enterBattle("EnterBattle", [](Call& call) {
    static std::random_device random;
    call.reply.set("randomSeed", int(random() & 0x7fffffff));
});

static const Endpoint exitBattle("ExitBattle", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    if (call.number("result") != kWon) return call.reply.set("finalRewards", rewards(0));
    const auto stars = starsOf(*call.player, call.text("areaID"), call.text("questID"));
    const auto earned = listOf(call.param.get("starCondition"));
    for (const JsonValue& star : earned.empty() ? JsonValue::Array{0} : earned)
        if (!stars.any([&](const JsonValue& s) { return s.integer() == star.integer(); })) stars.add(star);
    addExperience(*call.player, 20);
    call.reply.set("finalRewards", rewards(20));
    call.reply.set("updateList", JsonValue::Array{"UserData", "BattleProgress"});
});

static const Endpoint mopUpBattle("MopUpBattle", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    int experience = 0;
    for (const JsonValue& quest : listOf(call.param.get("mopupInfo")))
        experience += 20 * int(quest["counter"].integer());
    addExperience(*call.player, experience);
    call.reply.set("finalRewards", rewards(experience));
    call.reply.set("userdata", call.player->data.get("userdata"));
});

static const Endpoint areas("GetAreaListAndProgress", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    call.reply.set("openArea", JsonValue::Array{1, 2});
    call.reply.set("progress", call.player->data.get("myQuestProgress"));
});

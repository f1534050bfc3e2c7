#include "sample/server/call.h"

namespace {

// Collections that a client asks for by name, and the keys under which it gets them.
const std::pair<const char*, const char*> kCollections[] = {
    {"UserData", "userdata"},
    {"Item", "item"},
    {"Qualify", "qualify"},
    {"Card", "card"},
    {"Asset", "asset"},
    {"Team", "team"},
    {"LoginBonus", "loginbonus"},
    {"Gift", "giftList"},
    {"Task", "taskList"},
    {"Expedition", "myExpedition"},
    {"BattleProgress", "myQuestProgress"},
    {"Flag", "flags"},
    {"PlayLog", "playLogs"},
    {"Benefit", "benefit"},
    {"Preset", "preset"},
    {"Shop", "shopList"},
    {"Cashier", "productList"},
    {"campaign", "campaignInfo"},
    {"KnightData", "myKnightInfo"},
};

}  // namespace

static const Endpoint getUserData("GetUserData", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    for (const JsonValue& name : listOf(call.param.get("collectionList")))
        for (const auto& [collection, key] : kCollections)
            if (name.text() == collection && call.player->data.contains(key))
                call.reply.set(key, call.player->data.get(key));
});

static const Endpoint setFlag("SetFlag", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    const auto flags = listOf(call.player->data.get("flags"));
    if (!flags.any([&](const JsonValue& flag) { return flag.text() == call.text("flag"); }))
        flags.add(call.text("flag"));
    call.reply.set("flags", flags);
});

static const Endpoint updateTeam("UpdateTeam", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    const JsonValue team = call.param.get("team");
    const auto teams = listOf(call.player->data.get("team"));
    teams.removeIf([&](const JsonValue& other) {
        return other["type"].text() == team["type"].text() && other["id"].integer() == team["id"].integer();
    });
    teams.add(team);
    call.reply.set("team", team);
});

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
    const auto* names = call.param.get("collectionList").as<JsonValue::Array>();
    for (const JsonValue& name : names ? *names : JsonValue::Array())
        for (const auto& [collection, key] : kCollections)
            if (name.text() == collection && call.player->data.contains(key))
                call.reply.set(key, call.player->data.get(key));
});

static const Endpoint setFlag("SetFlag", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    const auto flags = *call.player->data.get("flags").as<JsonValue::Array>();
    if (!flags.any([&](const JsonValue& flag) { return flag.text() == call.text("flag"); }))
        flags.add(call.text("flag"));
    call.reply.set("flags", flags);
});

static const Endpoint updateTeam("UpdateTeam", [](Call& call) {
    if (!call.player) return call.refuse(-3, "unknown account");
    const JsonValue team = call.param.get("team");
    const auto teams = *call.player->data.get("team").as<JsonValue::Array>();
    teams.removeIf([&](const JsonValue& other) {
        return other["type"].text() == team["type"].text() && other["id"].integer() == team["id"].integer();
    });
    teams.add(team);
    call.reply.set("team", team);
});

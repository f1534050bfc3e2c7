#include "sample/server/replays.h"

#include "engine/records/json.h"
#include "sample/server/quests.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

static Array valuesOf(const Object& things) {
    const Array values = newList();
    for (const auto& [key, thing] : things) values.add(thing);
    return values;
}

static Array kept(Call& call) {
    const Object replays = call.server.shared("replays");
    if (!replays.contains("battles")) replays.set("battles", newList());
    return listOf(replays.get("battles"));
}

// With everything that the player had when he fought, before the battle's rewards.
void replays::keep(Call& call) {
    constexpr int kKept = 10;
    const Player::Data& data = call.player->data;
    const JsonValue entered = data.get("battle");
    const Object team = quests::teamOf(*call.player, entered["type"].text(), int(entered["teamID"].integer()));
    const Object battle{{"UID", call.player->id},
                        {"type", call.text("type")},
                        {"areaID", call.number("areaID")},
                        {"questID", call.number("questID")},
                        {"teamID", entered["teamID"]},
                        {"member", team.get("member")},
                        {"memoryCard", team.get("memoryCard")},
                        {"card", data.get("card")},
                        {"item", data.get("item")},
                        {"asset", valuesOf(objectOf(data.get("asset")))},
                        {"battleReplayLog", call.text("battleReplayLog")},
                        {"battleLog", call.text("battleLog")},
                        {"result", call.number("result")}};
    const Array battles = kept(call);
    battles.add(json::write(JsonValue(battle)));  // as it is now
    if (battles.count() > kKept) battles.removeAt(0);
}

static const Endpoint queryBattleReplay("QueryBattleReplay", Endpoint::For::Anyone, [](Call& call) {
    constexpr size_t kPage = 10;
    const Array battles = kept(call);
    const size_t from = size_t(std::max(0, call.number("hasCompletedCount"))),
                 end = std::min(from + kPage, battles.size());
    const Array page = newList();
    for (size_t i = from; i < end; i++) page.add(json::read<JsonValue>(battles[i].text()));
    call.reply.set("BattleLogs", page);
    call.reply.set("hasCompletedCount", page.empty() ? -1 : int(end));
    call.reply.set("conditionKey", page.empty() ? -1 : 0);
});

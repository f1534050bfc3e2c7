#include "sample/server/player.h"

#include "engine/records/json.h"

// What everybody starts with; the ids are those of sample/tables.
static const char kBelongings[] = R"json({
    "userdata": {"name": "", "experience": 0, "point": {"ap": 50}},
    "item": [{"id": 10001, "amount": 300}, {"id": 10004, "amount": 5000}, {"id": 10011, "amount": 3},
             {"id": 10012, "amount": 10}, {"id": 10014, "amount": 5}],
    "qualify": [],
    "card": [{"assetID": "c1", "id": 1000, "rare": 3}, {"assetID": "c2", "id": 1001, "rare": 3},
             {"assetID": "c3", "id": 1002, "rare": 3}, {"assetID": "c4", "id": 2001, "rare": 3, "cardType": 1}],
    "asset": {"e1": {"assetID": "e1", "id": 30001, "rare": 3}, "e2": {"assetID": "e2", "id": 30002, "rare": 3}},
    "team": [{"type": "normal", "id": 0, "member": ["c1", "c2", "c3", "", ""], "memoryCard": ["c4", "", "", ""]}],
    "giftList": [], "taskList": [], "myExpedition": [], "flags": [], "playLogs": [], "benefit": [],
    "preset": {}, "myQuestProgress": {}
})json";

Player Player::fresh(std::string id, const Text& deviceID, const std::string& now) {
    Player player{.id = id, .data = json::read<Data>(kBelongings), .answered = {}};
    player.data.set("deviceID", deviceID);
    const Data userdata = objectOf(player.data.get("userdata"));
    userdata.set("UID", id);
    userdata.set("publicID", "P" + id);
    userdata.set("point_lastupdate", Data{{"ap", now}});
    userdata.set("createdAt", now);
    return player;
}

Player::Data Player::identity() const {
    return {{"seqID", id}, {"deviceID", data.get("deviceID")}, {"publicID", publicID()}};
}

#include "sample/server/player.h"

#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"

Player Player::fresh(std::string id, const std::string& belongings, const Text& deviceID, const std::string& now) {
    Player player{.id = id, .data = json::read<Data>(replaceAll(belongings, "{id}", id)), .answered = {}};
    player.data.set("deviceID", deviceID);
    const Data userdata = player.object("userdata");
    userdata.set("UID", id);
    userdata.set("UID_origin", id);
    userdata.set("publicID", "P" + id);
    userdata.set("point_lastupdate", Data{{"ap", now}});
    userdata.set("createdAt", now);
    return player;
}

Player::Data Player::identity() const {
    return {{"seqID", id}, {"deviceID", data.get("deviceID")}, {"publicID", publicID()}};
}

JsonValue::Array Player::list(std::string_view key) const {
    if (!data.get(key).as<JsonValue::Array>()) data.set(key, newList());
    return listOf(data.get(key));
}

Player::Data Player::object(std::string_view key) const {
    if (!data.get(key).as<Data>()) data.set(key, newObject());
    return objectOf(data.get(key));
}

Player::Data Player::card(std::string_view assetID) const {
    return objectOf(list("card").find([&](const JsonValue& card) { return card["assetID"].text() == assetID; }));
}

Player::Data Player::equipment(std::string_view assetID) const { return objectOf(object("asset").get(assetID)); }

std::string Player::newAssetID() const {
    const int64_t number = data.get("lastAsset").integer() + 1;
    data.set("lastAsset", number);
    return id + "_" + toText(number);
}

#include "sample/server/player.h"

Player Player::fresh(std::string id, const Text& deviceID, const std::string& now) {
    const Data userdata{{"UID", id},       {"publicID", "P" + id},      {"name", ""},
                        {"experience", 0}, {"point", Data{{"ap", 50}}}, {"point_lastupdate", Data{{"ap", now}}},
                        {"createdAt", now}};
    Player player{.id = id, .data = {{"deviceID", deviceID}, {"userdata", userdata}}, .answered = {}};
    for (const char* list :
         {"item", "qualify", "card", "team", "giftList", "taskList", "myExpedition", "flags", "playLogs", "benefit"})
        player.data.set(list, newList());
    for (const char* map : {"asset", "preset", "myQuestProgress"}) player.data.set(map, newObject());
    return player;
}

Player::Data Player::identity() const {
    return {{"seqID", id}, {"deviceID", data.get("deviceID")}, {"publicID", publicID()}};
}

#pragma once
#include <functional>

#include "sample/server/game_server.h"

// One request while it is answered.
struct Call {
    GameServer& server;
    std::string host;  // as the client sees the server
    JsonValue::Object param;
    Player* player;  // that the request names; none when there is no such account
    JsonValue::Object reply{{"errorCode", 0}};
    Text plainReply;  // in place of JSON, for the few functions that answer with a bare text

    Text text(std::string_view key) const { return param.get(key).text(); }
    int number(std::string_view key) const { return int(param.get(key).integer()); }
    void refuse(int errorCode, std::string message) {
        reply = {{"errorCode", errorCode}, {"result", std::move(message)}};
    }
};

// Answers one function. All others of the game are answered with {"errorCode":0}.
//
//   static const Endpoint setFlag("SetFlag", [](Call& call) { ... call.reply.set("flags", ...); });
struct Endpoint {
    using Answer = std::function<void(Call&)>;
    Endpoint(const char* function, Answer answer);
    static const Answer* find(std::string_view function);
};

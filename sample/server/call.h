#pragma once
#include <functional>
#include <initializer_list>

#include "sample/server/game_server.h"

// One request while it is answered.
struct Call {
    using Object = JsonValue::Object;
    using Array = JsonValue::Array;

    GameServer& server;
    std::string function;
    std::string host;  // as the client sees the server
    Object param;
    Player* player;  // who asks; none only where an endpoint is open to anyone
    Object reply{{"errorCode", 0}};
    Text plainReply;  // in place of JSON, for the few functions that answer with a bare text

    Text text(std::string_view key) const { return param.get(key).text(); }
    int number(std::string_view key) const { return int(param.get(key).integer()); }
    Array list(std::string_view key) const { return listOf(param.get(key)); }
    Object object(std::string_view key) const { return objectOf(param.get(key)); }
    Tables& tables() const { return server.tables; }

    void refuse(int errorCode, std::string message) {
        reply = {{"errorCode", errorCode}, {"result", std::move(message)}};
    }
    bool isRefused() const { return reply.get("errorCode").integer() < 0; }

    // Puts parts of the player's data into the reply, always whole, since they take the place of what the client has:
    // call.send({"Asset", "Item"}). Later changes still get into it.
    void send(std::initializer_list<const char*> collections);

    // A red dot with a number, by the key that buttons and tabs have.
    void hint(const char* key, int count);

    // --- The one way by which things come to players and go (belongings.cpp). The reply tells of it by itself.
    // Gives what a row or request calls a reward, and returns it as it arrived: whoever has a card already gets
    // something else for it.
    Object give(const Object& stuff);
    Object give(int id, int amount) { return give({{"id", id}, {"amount", amount}}); }
    // Gives them all, and shows them as the rewards of this call.
    void reward(const Array& stuffs);
    // False when it is too little: then the call is refused, and nothing was taken.
    bool pay(const Array& costs);
    bool pay(int id, int64_t amount) { return pay({Object{{"id", id}, {"amount", amount}}}); }
    int64_t owned(int id) const;
    // How many of it he can take now; stamina ends at its limit.
    int64_t room(int64_t id);
    Array passes() const;  // those that still hold
};

// Answers one function for players who are known; others are refused. Functions without an endpoint are answered with
// {"errorCode":0}.
//
//   static const Endpoint setFlag("SetFlag", [](Call& call) { ... call.send({"Flag"}); });
struct Endpoint {
    using Answer = std::function<void(Call&)>;
    enum class For { Players, Anyone };

    Endpoint(const char* function, For whom, Answer answer);
    Endpoint(const char* function, Answer answer) : Endpoint(function, For::Players, std::move(answer)) {}
    static const Endpoint* find(std::string_view function);

    const For whom;
    const Answer answer;
};

// A part of the player's data that is more than a value of his: it is put together for each reply.
struct Collection {
    Collection(const char* name, std::function<void(Call&)> fill);
};

#pragma once
#include "sample/server/call.h"

// The orders of knights: each an object as the client gets it ("knightUID", "name", "flag" ...), and with it, for the
// server alone, "members", "applies" (with their letters), "invites" and "log".
namespace knights {

enum Position { President = 1, VicePresident = 2, Member = 5 };

JsonValue::Object all(Call& call);
JsonValue::Object find(Call& call, std::string_view id);
JsonValue::Object own(Call& call);
JsonValue::Array part(const JsonValue::Object& order, const char* name);
// For the client: with the numbers that follow from its members.
JsonValue::Object shown(Call& call, const JsonValue::Object& order);

int64_t positionOf(const Player& player);
// How many more it takes.
int64_t room(Call& call, const JsonValue::Object& order);
void join(Call& call, const JsonValue::Object& order, Player& player, Position position);
void leave(Call& call, const JsonValue::Object& order, Player& player);
void give(Call& call, const JsonValue::Object& order, Player& member);
// Residents without an order ask to join a player's one by themselves; those who are in it give something now and then.
void letResidentsAct(Call& call, const JsonValue::Object& order);
void note(Call& call, const JsonValue::Object& order, const char* action, const Player& who,
          const JsonValue::Object& more = nullptr);

}  // namespace knights

#pragma once
#include "sample/server/call.h"

// The other players, as lists, rankings and talks show them.
namespace people {

JsonValue::Object shown(Call& call, const Player& player);
JsonValue::Array shown(Call& call, const JsonValue::Array& ids);

// Those of the sample world, whom nobody plays: they answer by themselves.
inline bool isResident(const Player& player) { return player.data.get("isResident").boolean(); }

// His lists of others: "mylist", "applylist", "confirmlist".
JsonValue::Array listOfHis(const Player& player, const char* type);
bool contains(const JsonValue::Array& ids, std::string_view id);
void add(const JsonValue::Array& ids, const std::string& id);
void remove(const JsonValue::Array& ids, std::string_view id);

}  // namespace people

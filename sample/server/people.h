#pragma once
#include "sample/server/call.h"

// The other players, as lists, rankings and talks show them.
namespace people {

// With the companions that he shows or leads, and what they wear. One more team may stand in for him somewhere.
JsonValue::Object shown(Call& call, const Player& player, const JsonValue::Object& team = nullptr);
JsonValue::Array shown(Call& call, const JsonValue::Array& ids);

// Brings the numbers of his profile up to date that follow from what he has.
void countUp(Call& call, const Player& player);

// Those of the sample world, whom nobody plays: they answer by themselves.
inline bool isResident(const Player& player) { return player.data.get("isResident").boolean(); }

// His lists of others: "mylist", "applylist", "confirmlist".
JsonValue::Array listOfHis(const Player& player, const char* type);
bool contains(const JsonValue::Array& ids, std::string_view id);
void add(const JsonValue::Array& ids, const std::string& id);
void remove(const JsonValue::Array& ids, std::string_view id);

}  // namespace people

#pragma once
#include "sample/server/call.h"

// How cards grow.
namespace cards {
int highestLevel(Call& call, const JsonValue::Object& card);
// Up to the highest level; returns what it took.
int addExperience(Call& call, const JsonValue::Object& card, int amount);
int addBond(Call& call, const JsonValue::Object& card, int amount);
}  // namespace cards

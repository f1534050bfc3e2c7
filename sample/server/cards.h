#pragma once
#include "sample/server/call.h"

// How cards grow.
namespace cards {
int highestLevel(Call& call, const JsonValue::Object& card);
// What is missing to the highest level.
int64_t experienceLeft(Call& call, const JsonValue::Object& card);
int64_t bondLeft(Call& call, const JsonValue::Object& card);
// Up to that; returns what it took.
int addExperience(Call& call, const JsonValue::Object& card, int amount);
int addBond(Call& call, const JsonValue::Object& card, int amount);
}  // namespace cards

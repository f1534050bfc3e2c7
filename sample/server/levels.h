#pragma once
#include "sample/server/call.h"

// Experience ends within the highest level.
namespace levels {

int64_t grown(Call& call, int64_t before, int64_t amount, int highest, int curve);

int ofPlayer(Call& call, const Player& player);
// For whoever asks; returns what he took.
int64_t addExperience(Call& call, int64_t amount);

// Of the guilds.
int ofOrder(Call& call, const JsonValue::Object& order);
void addContribution(Call& call, const JsonValue::Object& order, int64_t amount);

}  // namespace levels

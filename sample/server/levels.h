#pragma once
#include "sample/server/call.h"

// Experience ends within the highest level.
namespace levels {

int64_t grown(Call& call, int64_t before, int64_t amount, int highest, int curve);

int ofPlayer(Call& call, const Player& player);
// For whoever asks; returns what he took.
int64_t addExperience(Call& call, int64_t amount);

// Of patrons; 0 for whoever never paid.
int ofPatron(Call& call, const Player& player);
// What his patron level adds, by the type of the table VIPCurve.
enum class Privilege { Storage = 1, Friends = 2, GuildPoints = 8 };
int64_t privilege(Call& call, const Player& player, Privilege kind);

// Of the guilds.
int ofOrder(Call& call, const JsonValue::Object& order);
void addContribution(Call& call, const JsonValue::Object& order, int64_t amount);

}  // namespace levels

#pragma once
#include "sample/server/call.h"

// Which quests a player has passed, and what a won battle gives.
namespace quests {

// The kinds of stars that were earned; a passed quest has at least one. Made when there are none yet.
JsonValue::Array stars(const Player& player, int area, int quest);
// Somebody to fight, or this one among them.
bool hasFoes(const Tables::Row& quest, int64_t id = 0);
bool isPassed(const Player& player, int area, int quest);
bool hasEveryStar(const Player& player, const Tables::Row& quest);
// Whether all of `preBattle`, quests by area, were passed.
bool arePassed(const Player& player, const JsonValue& preBattle);

// Whether the player has the companion that the quest asks for, as far as it has to be.
bool isCompanionReady(Call& call, const Tables::Row& quest);

// Experience and drops of the quest for the player and his team; `times` for sweeps.
JsonValue::Object reward(Call& call, const Tables::Row& quest, const JsonValue::Object& team, int times = 1);
JsonValue::Object teamOf(const Player& player, std::string_view type, int id);
// Of the teams for quests, the one that the player has saved or sent last.
JsonValue::Object mainTeam(const Player& player);
void noteMainTeam(const Player& player, const Text& type, int id);

}  // namespace quests

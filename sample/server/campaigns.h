#pragma once
#include "sample/server/call.h"

// Events, arenas and bosses, by the key of their page; their rankings; what a battle in one of them counts for.
namespace campaigns {

Tables::Row find(Call& call, std::string_view key);
// The one that a ranking is asked for; several events may be of one type.
Tables::Row find(Call& call, std::string_view type, int id);
Tables::Row ofArea(Call& call, int area);
bool isArena(const Tables::Row& campaign);

// With what changes about it, such as a boss's health.
JsonValue::Object shown(Call& call, const Tables::Row& campaign);

// The row of a player in the campaign's ranking; made when there is none.
JsonValue::Object standing(const Player& player, const Tables::Row& campaign);
// All rows of a player, by the keys and by the types of their campaigns.
JsonValue::Object rankings(Call& call, const Player& player);
// A ranking begins anew each week: then the places are paid.
int64_t seasonEnd(Call& call);
void turnSeason(Call& call, const Tables::Row& campaign);
// The gifts of the steps that the player's points have reached.
void payTiers(Call& call, const Tables::Row& campaign);

// Puts everybody in order, and returns them so.
List<Player*> rank(Call& call, const Tables::Row& campaign);

// The arena with those who can be met there; others than before when `areOthers`.
void sendRivals(Call& call, const Tables::Row& arena, bool areOthers);

// A battle in the campaign's area has ended: adds points and damage, and tells the result page.
void settle(Call& call, const Tables::Row& campaign, bool isWon, const JsonValue::Object& rewards);

}  // namespace campaigns

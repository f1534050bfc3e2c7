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
// What a boss has lost so far; 0 where there is none.
int64_t woundsOf(Call& call, const Tables::Row& boss);
// Others may strike him meanwhile: a fight counts from the wounds that he came with.
void meet(Call& call, const Tables::Row& boss);
int64_t woundsWhenMet(Call& call, const Tables::Row& boss);

// The row of a player in the campaign's ranking; made when there is none, and begun anew with each season.
JsonValue::Object standing(Call& call, const Player& player, const Tables::Row& campaign);
// All rows of a player, by the keys and by the types of their campaigns.
JsonValue::Object rankings(Call& call, const Player& player);
// Puts everybody in order, and returns them so. Places follow from points: nobody has to keep them.
List<const Player*> rank(Call& call, const Tables::Row& campaign);
// The same for a season that is over.
List<const Player*> places(Call& call, const Tables::Row& campaign);
// The rows of all knight orders, by what their members have together.
JsonValue::Array rankOrders(Call& call, const Tables::Row& campaign);

// The arena with those who can be met there; others than before when `areOthers`.
void sendRivals(Call& call, const Tables::Row& arena, bool areOthers);

// A battle in the campaign's area has ended: adds points and damage, and tells the result page.
void settle(Call& call, const Tables::Row& campaign, bool isWon, const JsonValue::Object& rewards);

// What the favoured companions of a team add to an item that is found in the campaign's area, or to its points (item
// 0): 0.5 is half as much again.
double bonus(Call& call, const Tables::Row& campaign, const JsonValue::Object& team, int64_t item);

// --- What it pays (campaign_rewards.cpp)

// Rankings begin anew each week: then the places are paid.
int64_t seasonEnd(Call& call);
void turnSeasons(Call& call);
// For the steps that the player's points have reached.
void payTiers(Call& call, const Tables::Row& campaign);
// The boss has fallen so many times this season: something for all who were there, and for whoever struck the last
// blow, once a season.
void payFall(Call& call, const Tables::Row& boss, int64_t times);
bool hasLastBlow(Call& call, const Tables::Row& boss);  // the player was paid for it this season

}  // namespace campaigns

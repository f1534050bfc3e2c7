#pragma once
#include "engine/base/shared.h"
#include "engine/task/routine.h"

struct Team;

// For what this device changes by itself in the player's teams: another one may have changed them since. It does so
// without a word; isDone tells whether the server has answered.
namespace savedTeams {
Routine fetch(Shared<bool> isDone);  // as the server has them now
Routine save(Shared<Team> team, Shared<bool> isDone);
}  // namespace savedTeams

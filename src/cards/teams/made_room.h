#pragma once
#include "engine/base/callback.h"

struct Team;

// Whoever leaves his place in a team to a helper has it again, with his memory, as soon as no helper is chosen any
// more. Until then the device remembers him, as the program may end before.
namespace madeRoom {
void remember(const Team& team);  // before its place is given free
void forget(const Team& team);    // the player has decided about the place
// Nobody helps any more. Another device may have changed the team meanwhile: only his place in it is filled.
void giveBack(Callback<> then = nullptr);
}  // namespace madeRoom

#pragma once
#include "sample/server/call.h"

// Battles as they were reported, for clients that run them again.
namespace replays {
void keep(Call& exitBattle);
}

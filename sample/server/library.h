#pragma once
#include "sample/server/call.h"

namespace library {
// What the player's cards give to everyone, each kind of card once.
JsonValue::Object bonuses(Call& call);
}  // namespace library

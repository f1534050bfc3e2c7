#pragma once
#include "engine/base/callback.h"
#include "net/battle_result.h"

// Shows what a sweep or an expedition has brought, to the bag and to those who were there. `closed` always comes, at
// once when it was nothing.
void showFinds(const Text& titleKey, const Shared<BattleResult>& result, const List<Text>& members, Callback<> closed);

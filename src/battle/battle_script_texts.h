#pragma once
#include <string>

#include "engine/base/list.h"
#include "engine/base/ref.h"
#include "engine/base/shared.h"

class BattleUnitData;
struct Buff;

// Units and buffs as the Lua tables that scripts read.
std::string luaTable(const BattleUnitData& unit);
std::string luaTable(const Buff& buff);  // empty for a buff without a record
std::string luaTables(const List<Ref<BattleUnitData>>& units);
std::string luaTables(const List<Shared<Buff>>& buffs);  // without those

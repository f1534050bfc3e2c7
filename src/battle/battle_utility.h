#pragma once
class LuaState;

// What battle scripts see of the battle: the module "csharpLib", which they reach as `morva`. Units are named by their
// numbers, sides by 0 (the player's) and 1. What a script asks for as a table, it finds in a global.
class BattleUtility {
public:
    static constexpr const char* LIB_NAME = "csharpLib";
    static void OpenLib(LuaState& lua);
    // Sets the global `members`: every living unit on the field.
    static void GetAllMember(LuaState& lua);
};

#pragma once
#include <memory>

#include "engine/lua/lua_state.h"

// The scripts of a battle: the map's own, which commands its enemies, and the functions that skills name. They see the
// battle through BattleUtility. A script that fails is logged, and the battle goes on without its answer.
class LuaBattleController {
public:
    // The text of a map's script; empty when there is none of that name.
    static std::string mapScript(std::string_view name);
    // Raises a LuaError when the scripts cannot be read.
    void Setup(const std::string& code);
    void InitRandomSeed(int32_t seed);

    // What a unit is to do: a skill and the number of its target; -1 and -1 after a failure.
    void Call(int32_t turn, int32_t hash, int32_t& skill, int32_t& targetID);
    // The damage that a skill's function makes of another one; false when it fails.
    bool CallSkillFunc(const std::string& functionName, int32_t turn, int32_t hash_caster, int32_t hash_target,
                       int32_t current_damage, int32_t& damage);

private:
    bool call(const char* function, std::initializer_list<int32_t> arguments, int results);

    std::unique_ptr<LuaState> Lua;
};

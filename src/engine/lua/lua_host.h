/*
 * Declares what the interpreter calls and what LuaState needs to set it up. As a friend of
 * LuaState it works directly on that object's memory count, steps and random generator.
 */
#pragma once
#include <lua.hpp>

#include "engine/lua/lua_state.h"

// The interpreter's calls back into the program.
struct LuaHost {
    // Registry key of the table that addModule() fills and require() reads.
    static constexpr const char* kModules = "modules";

    static void* allocate(void* state, void* block, size_t oldSize, size_t newSize);
    static void startCounting(LuaState& state);
    static void pushFunction(lua_State* lua, LuaState::Function function);
    [[noreturn]] static void raiseTop(lua_State* lua);
    static void openLibraries(lua_State* lua);

private:
    static LuaState& of(lua_State* lua);
    static void count(lua_State* lua, lua_Debug*);
    static int callFunction(lua_State* lua);
    static int catchErrors(lua_State* lua);
    static int require(lua_State* lua);
    static int print(lua_State* lua);
    static int random(lua_State* lua);
    static int randomSeed(lua_State* lua);
};

#pragma once
#include <string>

#include "engine/lua/lua_state.h"

// A whole number that the script works out.
inline int evaluate(LuaState& lua, const std::string& expression) {
    lua.run("function f() return " + expression + " end");
    lua.pushGlobal("f");
    lua.call(0, 1);
    const int result = lua.integer(1);
    lua.pop(1);
    return result;
}

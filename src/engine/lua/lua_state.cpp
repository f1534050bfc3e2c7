/*
 * Owns one interpreter, gives it host modules and runs scripts in it. run() and call() both go
 * through protectedCall(), which starts the step count for the outermost call and turns a failure
 * into a LuaError. Arguments and results pass over the interpreter's stack.
 */
#include "engine/lua/lua_state.h"

#include <lua.hpp>

#include "engine/base/rounding.h"
#include "engine/lua/lua_host.h"

LuaState::LuaState() : lua_(lua_newstate(LuaHost::allocate, this)) {
    if (!lua_) throw LuaError("no memory for a script");
    try {
        LuaHost::openLibraries(lua_);
    } catch (...) {
        // The destructor does not run when the constructor throws, so the interpreter is closed
        // here.
        lua_close(lua_);
        throw;
    }
}

LuaState::~LuaState() { lua_close(lua_); }

void LuaState::addModule(const char* name, std::initializer_list<Entry> functions) {
    lua_getfield(lua_, LUA_REGISTRYINDEX, LuaHost::kModules);
    lua_createtable(lua_, 0, int(functions.size()));
    for (const Entry& entry : functions) {
        LuaHost::pushFunction(lua_, entry.function);
        lua_setfield(lua_, -2, entry.name);
    }
    lua_setfield(lua_, -2, name);
    lua_pop(lua_, 1);
}

void LuaState::run(std::string_view chunk) {
    const std::string name = "=script";
    // Mode "t" accepts source text and refuses precompiled chunks.
    if (luaL_loadbufferx(lua_, chunk.data(), chunk.size(), name.c_str(), "t") != LUA_OK) LuaHost::raiseTop(lua_);
    protectedCall(0, 0);
}

void LuaState::pushGlobal(const char* name) { lua_getglobal(lua_, name); }
void LuaState::push(int32_t number) { lua_pushinteger(lua_, number); }
void LuaState::push(bool value) { lua_pushboolean(lua_, value); }
void LuaState::call(int arguments, int results) { protectedCall(arguments, results); }
void LuaState::pop(int count) { lua_pop(lua_, count); }
int LuaState::top() const { return lua_gettop(lua_); }

int32_t LuaState::integer(int position) const { return truncateToInt(lua_tonumberx(lua_, position, nullptr)); }

int32_t LuaState::checkInteger(int position) { return truncateToInt(luaL_checknumber(lua_, position)); }

std::string LuaState::checkText(int position) {
    size_t size = 0;
    const char* const text = luaL_checklstring(lua_, position, &size);
    return {text, size};
}

void LuaState::protectedCall(int arguments, int results) {
    // A host function may call back into the script. That inner call goes on with the outer count;
    // starting anew would let a script escape the limit.
    if (depth_ == 0) LuaHost::startCounting(*this);
    depth_++;
    const int status = lua_pcall(lua_, arguments, results, 0);
    depth_--;
    // The failed call has left its error value on top, which raiseTop() takes off.
    if (status != LUA_OK) LuaHost::raiseTop(lua_);
}

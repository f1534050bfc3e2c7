/*
 * Gives the interpreter its memory, its step limit and the functions that scripts call.
 * openLibraries() loads the stock libraries, puts its own functions over some of them, and last
 * runs a Lua prelude that wraps others. The LuaState is the allocator's user data, which is how
 * of() finds it from a bare interpreter pointer. Failures cross in both directions: callFunction()
 * makes Lua errors of exceptions, and raiseTop() makes a LuaError of a Lua error.
 */
#include "engine/lua/lua_host.h"

#include <cmath>
#include <cstdlib>

#include "engine/base/log.h"
#include "engine/base/rounding.h"

namespace {

constexpr size_t kMemory = 64 << 20;
constexpr int64_t kSteps = 10'000'000;  // about a tenth of a second
// The hook runs once in so many steps, so a script without caught errors is stopped at its
// 10,000th run.
constexpr int kStepsPerCount = 1000;
// At this price 2,000 caught errors use up the whole limit.
constexpr int kStepsPerError = 5000;  // a caught error takes as long

// Replaces what would differ between runs or reach outside.
constexpr const char* kPrelude = R"(
local stockNext, stockLoad, sort = next, load, table.sort
local type, rawget, ipairs, getmetatable = type, rawget, ipairs, getmetatable
local pcall, pack, unpack = pcall, table.pack, table.unpack
local ranks = {number = 1, string = 2, boolean = 3}

local function before(a, b)
    local rankA, rankB = ranks[type(a)] or 4, ranks[type(b)] or 4
    if rankA ~= rankB then return rankA < rankB end
    if rankA <= 2 then return a < b end
    return rankA == 3 and not a and b
end

local function sortedKeys(t)
    local keys, n = {}, 0
    for key in stockNext, t do
        n = n + 1
        keys[n] = key
    end
    sort(keys, before)
    return keys
end

function pairs(t)
    local meta = getmetatable(t)
    if type(meta) == 'table' and meta.__pairs then
        local step, state, first = meta.__pairs(t)
        return step, state, first
    end
    local keys, i = sortedKeys(t), 0
    return function(t)
        while true do
            i = i + 1
            local key = keys[i]
            if key == nil then return nil end
            local value = rawget(t, key)
            if value ~= nil then return key, value end
        end
    end, t, nil
end

-- The last key may have been removed from the table since.
function next(t, last)
    local found = last == nil
    for _, key in ipairs(sortedKeys(t)) do
        if found or before(last, key) then return key, rawget(t, key) end
        found = key == last
    end
    return nil
end

function xpcall(f, handler, ...)
    local results = pack(pcall(f, ...))
    if results[1] then return unpack(results, 1, results.n) end
    return false, handler(results[2])
end

function load(chunk, name, mode, ...) return stockLoad(chunk, name, 't', ...) end
loadstring, dofile, loadfile, string.dump = load, nil, nil, nil
)";

}  // namespace

void* LuaHost::allocate(void* state, void* block, size_t oldSize, size_t newSize) {
    size_t& used = static_cast<LuaState*>(state)->memory_;
    if (!block) oldSize = 0;  // it then tells the kind of thing that is made
    // With 100 bytes in use, growing a block from 40 to 60 is checked as 120. Shrinking is let
    // through even at the limit, since the interpreter counts on it to succeed.
    if (newSize > oldSize && used - oldSize + newSize > kMemory) return nullptr;
    void* const moved = newSize ? std::realloc(block, newSize) : (std::free(block), nullptr);
    // When realloc fails the old block lives on, so the count must stay as it is.
    if (moved || !newSize) used = used - oldSize + newSize;
    return moved;
}

LuaState& LuaHost::of(lua_State* lua) {
    void* state = nullptr;
    lua_getallocf(lua, &state);
    return *static_cast<LuaState*>(state);
}

void LuaHost::startCounting(LuaState& state) {
    state.steps_ = 0;
    // Also takes back the interval of 1 that count() leaves behind after it has stopped a script.
    lua_sethook(state.lua_, count, LUA_MASKCOUNT, kStepsPerCount);
}

void LuaHost::count(lua_State* lua, lua_Debug*) {
    // 9,999,000 steps may go on; 10,000,000 may not.
    if ((of(lua).steps_ += kStepsPerCount) < kSteps) return;
    // From here on every step fails, so that a script cannot catch the error and go on.
    lua_sethook(lua, count, LUA_MASKCOUNT, 1);
    luaL_error(lua, "the script runs without end");
}

// The interpreter unwinds with exceptions of its own types, which must pass.
int LuaHost::callFunction(lua_State* lua) {
    // The host function travels as the closure's first upvalue, put there by pushFunction().
    const auto function = reinterpret_cast<LuaState::Function>(lua_touserdata(lua, lua_upvalueindex(1)));
    std::string problem;
    try {
        return function(of(lua));
    } catch (const std::exception& error) {
        problem = error.what();
    }
    // The error is raised only here, after the catch block, when the caught exception is done
    // with; its text was copied before.
    lua_pushlstring(lua, problem.data(), problem.size());
    return lua_error(lua);
}

void LuaHost::pushFunction(lua_State* lua, LuaState::Function function) {
    lua_pushlightuserdata(lua, reinterpret_cast<void*>(function));
    lua_pushcclosure(lua, callFunction, 1);
}

void LuaHost::raiseTop(lua_State* lua) {
    const char* const text = lua_tostring(lua, -1);
    // Copied before the pop, after which the interpreter may free the text. An error value that is
    // neither text nor number, such as a table, gives no text.
    const std::string problem = text ? text : "a script failed without a message";
    lua_pop(lua, 1);
    throw LuaError(problem);
}

int LuaHost::require(lua_State* lua) {
    const char* const name = luaL_checkstring(lua, 1);
    lua_getfield(lua, LUA_REGISTRYINDEX, kModules);
    lua_getfield(lua, -1, name);
    // Knows just the modules from addModule() and looks for no files.
    return lua_isnil(lua, -1) ? luaL_error(lua, "there is no module '%s'", name) : 1;
}

int LuaHost::catchErrors(lua_State* lua) {
    luaL_checkany(lua, 1);
    // The function lies below its arguments: for pcall(f, 1, 2) the top is 3, and 2 arguments are
    // passed.
    const bool isFine = lua_pcall(lua, lua_gettop(lua) - 1, LUA_MULTRET, 0) == LUA_OK;
    if (!isFine) of(lua).steps_ += kStepsPerError;
    lua_pushboolean(lua, isFine);
    // Puts the outcome below the results: if f returns 7, the script gets true, 7; after an error,
    // false and the error value.
    lua_insert(lua, 1);
    return lua_gettop(lua);
}

int LuaHost::print(lua_State* lua) {
    std::string line;
    for (int i = 1, n = lua_gettop(lua); i <= n; i++) {
        line += (i > 1 ? "\t" : "") + std::string(luaL_tolstring(lua, i, nullptr));
        // luaL_tolstring leaves the text on the stack as well.
        lua_pop(lua, 1);
    }
    logInfo(line);
    return 0;
}

int LuaHost::random(lua_State* lua) {
    // Drawn before the arguments are looked at, so even a call that fails moves the generator on.
    const double unit = of(lua).random_.unit();
    const int arguments = lua_gettop(lua);
    if (arguments == 0) return lua_pushnumber(lua, unit), 1;
    const double low = arguments == 1 ? 1 : luaL_checknumber(lua, 1);
    const double high = luaL_checknumber(lua, arguments == 1 ? 1 : 2);
    // Written this way round, the test also refuses arguments that are not a number (NaN).
    if (!(low <= high)) return luaL_argerror(lua, arguments == 1 ? 1 : 2, "interval is empty");
    // For random(6) a unit of 0.5 gives floor(0.5 * 6) + 1 = 4.
    lua_pushnumber(lua, std::floor(unit * (high - low + 1)) + low);
    return 1;
}

int LuaHost::randomSeed(lua_State* lua) {
    of(lua).random_ = SubtractiveRandom(truncateToInt(luaL_checknumber(lua, 1)));
    return 0;
}

void LuaHost::openLibraries(lua_State* lua) {
    // Reached by errors outside a protected call, such as running out of memory while the
    // libraries open. raiseTop() throws, so the handler never returns to the interpreter, which
    // would abort.
    lua_atpanic(lua, [](lua_State* failed) -> int { raiseTop(failed); });  // instead of ending the program
    constexpr luaL_Reg kLibraries[] = {{"_G", luaopen_base},
                                       {LUA_STRLIBNAME, luaopen_string},
                                       {LUA_TABLIBNAME, luaopen_table},
                                       {LUA_MATHLIBNAME, luaopen_math},
                                       {LUA_BITLIBNAME, luaopen_bit32}};
    for (const luaL_Reg& library : kLibraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    lua_register(lua, "require", require);
    lua_register(lua, "pcall", catchErrors);
    lua_register(lua, "print", print);
    lua_getglobal(lua, LUA_MATHLIBNAME);
    lua_pushcfunction(lua, random);
    lua_setfield(lua, -2, "random");
    lua_pushcfunction(lua, randomSeed);
    lua_setfield(lua, -2, "randomseed");
    lua_pop(lua, 1);
    // Must exist before the first addModule() or require, as both index it.
    lua_newtable(lua);
    lua_setfield(lua, LUA_REGISTRYINDEX, kModules);
    // Comes last, because the prelude keeps the present pcall for its xpcall: errors caught there
    // then cost steps too.
    of(lua).run(kPrelude);
}

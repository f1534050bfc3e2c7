#include "engine/lua/lua_state.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "tests/support/lua.h"

namespace {

int twice(LuaState& lua) { return lua.push(lua.checkInteger(1) * 2), 1; }
int keepLast(LuaState& lua) { return lua.run("seen = " + std::to_string(lua.checkInteger(1))), 1; }
int fail(LuaState&) { throw GameError("the host cannot"); }

std::string errorOf(LuaState& lua, std::string_view chunk) {
    try {
        lua.run(chunk);
    } catch (const LuaError& error) {
        return error.what();
    }
    return "";
}

}  // namespace

TEST(LuaState, CallsScriptsAndIsCalledByThem) {
    LuaState lua;
    lua.addModule("host", {{"twice", twice}, {"keepLast", keepLast}, {"fail", fail}});
    lua.run("h = require 'host'  function add(a, b) return a + b, 'no number', 2.9 end");
    lua.pushGlobal("add");
    lua.push(40);
    lua.push(2);
    EXPECT_EQ(lua.top(), 3);
    lua.call(2, 3);
    EXPECT_EQ(lua.integer(1), 42);
    EXPECT_EQ(lua.integer(2), 0);
    EXPECT_EQ(lua.integer(3), 2);
    lua.pop(3);
    EXPECT_EQ(lua.top(), 0);

    EXPECT_EQ(evaluate(lua, "h.twice(21)"), 42);
    EXPECT_EQ(evaluate(lua, "h.keepLast(5, 7)"), 7);  // its own last argument comes back
    EXPECT_EQ(evaluate(lua, "seen"), 5);
    EXPECT_EQ(evaluate(lua, "host and 1 or 2"), 2);  // a module is no global
    EXPECT_EQ(errorOf(lua, "h.fail()"), "the host cannot");
    EXPECT_EQ(errorOf(lua, "h.twice('x')"), "script:1: bad argument #1 to 'twice' (number expected, got string)");
    EXPECT_EQ(errorOf(lua, "require 'io'"), "script:1: there is no module 'io'");
    EXPECT_NE(errorOf(lua, "if then"), "");
    EXPECT_EQ(lua.top(), 0);
}

TEST(LuaState, WalksTablesInOneOrder) {
    LuaState lua;
    lua.run(R"(
        function walk(step, t)
            local s = ''
            for k, v in step(t) do s = s .. tostring(k) .. '=' .. tostring(v) .. ' ' end
            return s
        end
        t = {hp = 1, atk = 2, zeta = false, [10] = 3, 'first', 'second', [true] = 4, [2.5] = 5}
        want = '1=first 2=second 2.5=5 10=3 atk=2 hp=1 zeta=false true=4 '
        if walk(pairs, t) ~= want then error(walk(pairs, t)) end
        if walk(function(t) return next, t end, t) ~= want then error('next') end
        for k in pairs(t) do t[k] = nil  t.zeta = nil end
        if next(t) ~= nil then error('not empty') end
        u = {a = 1, b = 2, c = 3}
        local k = next(u)
        u[k] = nil
        if next(u, k) ~= 'b' then error('lost its place') end
    )");
}

TEST(LuaState, HasAGeneratorOfItsOwn) {
    LuaState a, b;
    a.run("math.randomseed(1)");
    b.run("math.randomseed(1)");
    for (const int expected : {24, 11, 46, 77, 65}) EXPECT_EQ(evaluate(a, "math.random(0, 99)"), expected);
    EXPECT_EQ(evaluate(b, "math.random(100)"), 25);
    EXPECT_EQ(evaluate(b, "math.random() * 1000"), 110);
    EXPECT_NE(errorOf(a, "math.random(0)"), "");
}

TEST(LuaState, StopsScriptsThatNeverEnd) {
    LuaState lua;
    for (const char* chunk : {"while true do end", "while true do pcall(error) end",
                              "local function f() while true do pcall(f) end end f()"})
        EXPECT_NE(errorOf(lua, chunk).find("without end"), std::string::npos) << chunk;
    EXPECT_NE(errorOf(lua, "local s = 'x' while true do s = s .. s end"), "");
    EXPECT_NE(errorOf(lua, "local function f() return f() + 1 end f()"), "");
    EXPECT_EQ(evaluate(lua, "1"), 1);  // and goes on afterwards
}

TEST(LuaState, ReachesNothingOutside) {
    LuaState lua;
    for (const char* name : {"io", "os", "package", "debug", "dofile", "loadfile"})
        EXPECT_EQ(evaluate(lua, std::string(name) + " == nil and 1"), 1) << name;
    EXPECT_EQ(evaluate(lua, "load('\\27Lua') == nil and 1"), 1);  // no bytecode
    EXPECT_EQ(evaluate(lua, "load('return 7')()"), 7);
    LogCapture log;
    lua.run("print('hp', 3)");
    EXPECT_TRUE(log.contains("hp\t3"));
}

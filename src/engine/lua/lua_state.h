#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/base/error.h"
#include "engine/random/subtractive_random.h"

struct lua_State;

// What a script raises: the Lua error value as text.
struct LuaError : GameError {
    using GameError::GameError;
};

// A Lua 5.2 interpreter for scripts whose results must be the same in every run and on every machine. They get the
// base, string, table, math and bit32 libraries, and a random generator of their own. `pairs` and `next` walk numbers
// first, then texts, each in ascending order; keys of other types come last, in no fixed order.
// Scripts reach no files or processes, and one that runs without end or eats up the memory fails like any other.
class LuaState {
public:
    // Leaves its results on the stack and tells how many there are. One result without a push hands the script its
    // own last argument back.
    using Function = int (*)(LuaState&);
    struct Entry {
        const char* name;
        Function function;
    };

    LuaState();
    LuaState(const LuaState&) = delete;
    LuaState& operator=(const LuaState&) = delete;
    ~LuaState();

    // What `require "name"` gives; no global is set.
    void addModule(const char* name, std::initializer_list<Entry> functions);
    void run(std::string_view chunk);

    // A call: push the function and its arguments, call, read the results by position, pop them.
    void pushGlobal(const char* name);
    void push(int32_t number);
    void push(bool value);
    void call(int arguments, int results);
    int32_t integer(int position) const;  // truncated; 0 for what is not a number
    void pop(int count);
    int top() const;

    // Arguments of a host function; one of another type raises the interpreter's error in the script.
    int32_t checkInteger(int position);
    std::string checkText(int position);

private:
    friend struct LuaHost;

    void protectedCall(int arguments, int results);

    SubtractiveRandom random_{0};
    size_t memory_ = 0;
    int64_t steps_ = 0;  // of the running outermost call
    int depth_ = 0;
    lua_State* lua_;  // made last: it counts the memory above
};

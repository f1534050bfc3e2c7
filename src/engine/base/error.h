#pragma once
#include <stdexcept>
#include <string>

// What game code raises and the engine catches: it ends the running callback or task, never the program.
struct GameError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Text that is not in the expected form (Base64, JSON, a date ...).
struct FormatError : GameError {
    using GameError::GameError;
};

[[noreturn]] void raiseNone(const char* what);
[[noreturn]] void raiseIndex(size_t index, size_t size);

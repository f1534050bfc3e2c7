#pragma once
#include "engine/base/error.h"
#include "engine/text/number.h"

// The value of an option on a command line. The error names both.
template <class T>
T numberOption(const std::string& option, const std::string& value) {
    T number{};
    if (!parseNumber(value, number)) throw GameError(option + " needs a number, not \"" + value + "\"");
    return number;
}

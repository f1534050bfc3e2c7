#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// Numbers as texts, the same on every device: "." is the decimal point, "-" the sign.

// A float shows up to 7, a double up to 15 significant digits.
std::string toText(int64_t n);
std::string toText(float n);
std::string toText(double n);
template <std::integral T>
std::string toText(T n) {
    if constexpr (std::same_as<T, bool>)
        return n ? "true" : "false";
    else
        return toText(int64_t(n));
}

// By a pattern of "0" (always a digit), "#" (a digit unless it is an outer zero), "." and literals, such as "000",
// "0.##" or "0:00"; a "," between digits groups them by thousands, as in "#,0"; "X2" gives hexadecimal digits. Halves
// round away from zero.
std::string toText(int64_t n, std::string_view pattern);
std::string toText(float n, std::string_view pattern);
std::string toText(double n, std::string_view pattern);

// These read a whole text, with an optional sign and surrounding blanks. What is no number, or too large for the
// type, gives false and leaves the result alone.
bool parseNumber(std::string_view text, int32_t& result);
bool parseNumber(std::string_view text, int64_t& result);
bool parseNumber(std::string_view text, float& result);
bool parseNumber(std::string_view text, double& result);
bool parseBool(std::string_view text, bool& result);  // "true" or "false", in any case

// numberOr("12", 0) is 12, numberOr("", 0) is 0.
template <class T>
T numberOr(std::string_view text, T otherwise) {
    parseNumber(text, otherwise);
    return otherwise;
}

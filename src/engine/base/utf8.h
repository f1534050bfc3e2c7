#pragma once
#include <string>
#include <string_view>

inline constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

// Bytes from outside as text: a leading byte-order mark is dropped, broken sequences become U+FFFD.
std::string textFromUtf8(std::string bytes);

// The character at a position, which moves behind it; a broken sequence reads as U+FFFD.
char32_t nextCharacter(std::string_view text, size_t& at);
// Half of a surrogate pair is no character and becomes U+FFFD.
void appendUtf8(std::string& text, char32_t character);

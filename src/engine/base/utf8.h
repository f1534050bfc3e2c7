#pragma once
#include <string>
#include <string_view>

inline constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

// Bytes from outside as text: a leading byte-order mark is dropped, broken sequences become U+FFFD.
std::string textFromUtf8(std::string bytes);

#pragma once
#include <cstdint>
#include <string_view>

// Whole characters (code points): what typing effects, reading times, carets and symbol positions count.
int characterCount(std::string_view text);
std::string_view firstCharacters(std::string_view text, int count);

// Whether there is nothing to see, in whatever language it was typed.
bool isBlank(std::string_view text);

// UTF-16 units: what length limits count, on the server too. A character beyond U+FFFF is two of them.
int utf16Length(std::string_view text);
// As much of the text as fits; no character is split.
std::string_view firstUtf16Units(std::string_view text, int count);

// The same number for the same text on every device and in every version: item rolls and file names rest on it.
int32_t textHash(std::string_view text);

/*
 * Counts, cuts and hashes UTF-8 text by decoding it one code point at a time; nextCharacter moves
 * the position on. Counting and cutting are each one loop, and the size function passed in decides
 * whether code points or UTF-16 units are meant.
 */
#include "engine/text/characters.h"

#include "engine/base/utf8.h"

namespace {
int units(char32_t c) { return c > 0xFFFF ? 2 : 1; }
int one(char32_t) { return 1; }

template <class Size>
int length(std::string_view text, Size size) {
    int count = 0;
    for (size_t at = 0; at < text.size();) count += size(nextCharacter(text, at));
    return count;
}

template <class Size>
std::string_view first(std::string_view text, int count, Size size) {
    for (size_t at = 0; at < text.size();) {
        const size_t before = at;
        // A character is charged before it is accepted: two units with one left give -1, and the
        // cut falls before it. The result may thus be one unit short.
        count -= size(nextCharacter(text, at));
        if (count < 0) return text.substr(0, before);
    }
    return text;
}
}  // namespace

int characterCount(std::string_view text) { return length(text, one); }
std::string_view firstCharacters(std::string_view text, int count) { return first(text, count, one); }
bool isBlank(std::string_view text) {
    const auto isUnseen = [](char32_t c) {
        return c <= U' ' || (c >= 0x7F && c <= 0xA0) || c == 0xAD || (c >= 0x2000 && c <= 0x200F) ||
               (c >= 0x2028 && c <= 0x202F) || (c >= 0x205F && c <= 0x206F) || c == 0x3000 || c == 0x3164 ||
               c == 0xFEFF;
    };
    for (size_t at = 0; at < text.size();)
        if (!isUnseen(nextCharacter(text, at))) return false;
    // An empty text is blank too.
    return true;
}
int utf16Length(std::string_view text) { return length(text, units); }
std::string_view firstUtf16Units(std::string_view text, int count) { return first(text, count, units); }

// The units take turns between two sums; a unit of value 0 ends the text.
int32_t textHash(std::string_view text) {
    // Unsigned, so that overflow wraps in a defined way.
    uint32_t sums[2] = {5381, 5381};
    int turn = 0;
    const auto add = [&](char32_t unit) {
        sums[turn] = (sums[turn] * 33) ^ unit;
        turn = 1 - turn;
    };
    for (size_t at = 0; at < text.size();) {
        const char32_t c = nextCharacter(text, at);
        if (c == 0) break;
        // Split into a surrogate pair, as UTF-16 has it: U+1F600 adds 0xD83D, then 0xDE00.
        if (c > 0xFFFF)
            add(0xD7C0 + (c >> 10)), add(0xDC00 + (c & 0x3FF));
        else
            add(c);
    }
    return int32_t(sums[0] + sums[1] * 1566083941u);
}

/*
 * Reads colours from texts and writes them as bytes or text. parse hands what follows a '#' to
 * parseHex and looks up everything else as a name. toText spells out the bytes of packed, so parse
 * can read its result again, rounded to steps of 1/255.
 */
#include "engine/draw/color.h"

#include <algorithm>
#include <cctype>

namespace {
struct Named {
    std::string_view name;
    uint32_t rgb;
};
// Names must be in lower case, because only the text asked for is lowered before comparing. Their
// order does not matter.
constexpr Named kNames[] = {
    {"aqua", 0x00ffff},      {"black", 0x000000},   {"blue", 0x0000ff},    {"brown", 0xa52a2a},  {"cyan", 0x00ffff},
    {"darkblue", 0x0000a0},  {"fuchsia", 0xff00ff}, {"gray", 0x808080},    {"green", 0x008000},  {"grey", 0x808080},
    {"lightblue", 0xadd8e6}, {"lime", 0x00ff00},    {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},
    {"olive", 0x808000},     {"orange", 0xffa500},  {"purple", 0x800080},  {"red", 0xff0000},    {"silver", 0xc0c0c0},
    {"teal", 0x008080},      {"white", 0xffffff},   {"yellow", 0xffff00},
};

int hexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}
// Rounds to the nearest: 0.5 becomes 127.5 and then 128.
uint32_t toByte(float part) { return uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }
}  // namespace

std::optional<Color> Color::parseHex(std::string_view digits) {
    if (digits.size() != 6 && digits.size() != 8) return {};
    // Six digits leave the last part at 255, so "FF8000" becomes 255, 128, 0 and opaque.
    int parts[4] = {0, 0, 0, 255};
    for (size_t i = 0; i < digits.size(); i += 2) {
        const int high = hexDigit(digits[i]), low = hexDigit(digits[i + 1]);
        if (high < 0 || low < 0) return {};
        parts[i / 2] = high * 16 + low;
    }
    return bytes(parts[0], parts[1], parts[2], parts[3]);
}

std::optional<Color> Color::parse(std::string_view text) {
    if (text.starts_with('#')) return parseHex(text.substr(1));
    const auto sameLetters = [&](const Named& n) {
        // Lengths must agree too, so "re" does not find "red". The unsigned char matters because
        // tolower is undefined for negative values.
        return std::ranges::equal(n.name, text, {}, {}, [](unsigned char c) { return char(std::tolower(c)); });
    };
    const auto* found = std::ranges::find_if(kNames, sameLetters);
    if (found == std::end(kNames)) return {};
    return bytes(int(found->rgb >> 16), int(found->rgb >> 8 & 255), int(found->rgb & 255));
}

uint32_t Color::packed() const { return toByte(r) | toByte(g) << 8 | toByte(b) << 16 | toByte(a) << 24; }

std::string Color::toText() const {
    static const char* const digits = "0123456789ABCDEF";
    std::string text = "#";
    // Takes the lowest byte first, which is red, and of each byte the high digit first.
    for (uint32_t bytes = packed(), i = 0; i < 4; i++, bytes >>= 8)
        text += {digits[bytes >> 4 & 15], digits[bytes & 15]};
    return text;
}

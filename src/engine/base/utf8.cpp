/*
 * Checks, repairs, reads and writes UTF-8. The function sequence judges the bytes at one position
 * and serves both the repair of whole texts and the reading of single characters, so they agree on
 * what is broken and how many bytes one fault takes. textFromUtf8 skips over ASCII and valid
 * sequences and fills a second string only once it meets a fault.
 */
#include "engine/base/utf8.h"

#include <cstdint>
#include <cstring>

namespace {

// The length of the valid sequence at p; 0 when broken. `broken` then tells how many bytes count as one fault.
size_t sequence(const unsigned char* p, const unsigned char* end, size_t& broken) {
    broken = 1;
    const unsigned char lead = *p;
    if (lead < 0x80) return 1;
    const size_t length = lead >= 0xC2 && lead < 0xE0   ? 2
                          : lead >= 0xE0 && lead < 0xF0 ? 3
                          : lead >= 0xF0 && lead < 0xF5 ? 4
                                                        : 0;
    if (!length) return 0;
    // The second byte rules out overlong forms, surrogates and what lies beyond U+10FFFF.
    const unsigned char least = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    const unsigned char most = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    for (size_t i = 1; i < length; i++) {
        const bool fits = p + i < end && p[i] >= (i == 1 ? least : 0x80) && p[i] <= (i == 1 ? most : 0xBF);
        if (!fits) return 0;
        // Bytes that fitted so far belong to the fault: E2 82 41 gives one U+FFFD for E2 82, and
        // 41 is then read afresh as A.
        broken = i + 1;
    }
    return length;
}

// Skips what is plain ASCII, eight bytes at a time.
const unsigned char* skipAscii(const unsigned char* p, const unsigned char* end) {
    // Filled by memcpy because p may be unaligned; the mask tests the top bit of all eight bytes,
    // whatever their order.
    uint64_t eight;
    while (end - p >= 8 && (std::memcpy(&eight, p, 8), (eight & 0x8080808080808080ull) == 0)) p += 8;
    while (p < end && *p < 0x80) p++;
    return p;
}

}  // namespace

std::string textFromUtf8(std::string bytes) {
    if (bytes.starts_with(kByteOrderMark)) bytes.erase(0, kByteOrderMark.size());
    const auto* const begin = reinterpret_cast<const unsigned char*>(bytes.data());
    const auto* const end = begin + bytes.size();
    const unsigned char* p = begin;
    const unsigned char* kept = begin;  // everything before is in `mended`
    std::string mended;
    while ((p = skipAscii(p, end)) < end) {
        size_t broken;
        if (const size_t length = sequence(p, end, broken)) {
            p += length;
            continue;
        }
        mended.append(kept, p).append("\xEF\xBF\xBD");
        kept = p += broken;
    }
    // Nothing was broken, so the string is moved back out without a copy.
    if (kept == begin) return bytes;
    return mended.append(kept, end);
}

char32_t nextCharacter(std::string_view text, size_t& at) {
    const auto* const p = reinterpret_cast<const unsigned char*>(text.data()) + at;
    size_t broken;
    // Reads a byte at once, so `at` must be less than text.size().
    const size_t length = sequence(p, p + (text.size() - at), broken);
    at += length ? length : broken;
    if (length == 0) return 0xFFFD;
    if (length == 1) return *p;
    // Keeps the payload bits of the lead byte. In hex, C3 A9 has the mask 1F, which leaves 3; then
    // 3 << 6 | 29 is E9.
    char32_t c = *p & (0x7Fu >> length);
    for (size_t i = 1; i < length; i++) c = c << 6 | (p[i] & 63);
    return c;
}

void appendUtf8(std::string& text, char32_t c) {
    if ((c >= 0xD800 && c < 0xE000) || c > 0x10FFFF) c = 0xFFFD;
    if (c < 0x80) {
        text += char(c);
    } else if (c < 0x800) {
        text += {char(0xC0 | c >> 6), char(0x80 | (c & 63))};
    } else if (c < 0x10000) {
        // U+20AC becomes E2 82 AC: 4, 6 and 6 bits from the top down.
        text += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
    } else {
        text += {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 63)), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
    }
}

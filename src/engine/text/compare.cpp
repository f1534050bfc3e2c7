/*
 * Orders texts byte by byte through a table of places made at compile time, and row names with
 * numbers ahead of texts. No locale is asked.
 */
#include "engine/text/compare.h"

#include <algorithm>
#include <array>
#include <cstdint>

#include "engine/text/number.h"

namespace {
constexpr std::string_view kFirst = " \t\n\v\f\r_-,;:!?.'\"()[]{}@*/\\&#%`^+<=>|~$0123456789abcdefghijklmnopqrstuvwxyz";

// The place of every byte. Those above 127 keep their order, which is that of the code points.
constexpr std::array<uint16_t, 256> kPlaces = [] {
    std::array<uint16_t, 256> places{};
    // Bytes not in kFirst start at 256, behind all listed ones, whose places count from 0.
    for (size_t c = 0; c < 256; c++) places[c] = uint16_t(256 + c);
    for (size_t i = 0; i < kFirst.size(); i++) places[uint8_t(kFirst[i])] = uint16_t(i);
    for (size_t c = 'A'; c <= 'Z'; c++) places[c] = places[c + 'a' - 'A'];
    return places;
}();
}  // namespace

int compareText(std::string_view a, std::string_view b) {
    const size_t shorter = std::min(a.size(), b.size());
    int caseOrder = 0;
    for (size_t i = 0; i < shorter; i++) {
        if (a[i] == b[i]) continue;
        const int order = kPlaces[uint8_t(a[i])] - kPlaces[uint8_t(b[i])];
        if (order) return order;
        // Only the first difference in case is kept, and it counts only if nothing else differs:
        // "aB" comes before "Ab".
        if (!caseOrder) caseOrder = a[i] > b[i] ? -1 : 1;
    }
    return a.size() == b.size() ? caseOrder : a.size() < b.size() ? -1 : 1;
}

int compareNames(std::string_view a, std::string_view b) {
    int32_t x = 0, y = 0;
    const bool aIsNumber = parseNumber(a, x), bIsNumber = parseNumber(b, y);
    if (aIsNumber != bIsNumber) return aIsNumber ? -1 : 1;
    // Names of equal value give 0 even if written differently, as "007" and "7".
    return aIsNumber ? compareValues(x, y) : compareText(a, b);
}

/*
 * Cuts both logs into entries and walks them side by side to the first that differ.
 */
#include "battle/battle_log_difference.h"

#include <vector>

#include "engine/text/format.h"

namespace {

std::vector<std::string_view> entriesOf(std::string_view log) {
    std::vector<std::string_view> entries;
    while (!log.empty()) {
        // A last entry without a semicolon is kept whole: for "ab" the end is 1 + 1 = 2.
        const size_t end = std::min(log.find(';'), log.size() - 1) + 1;
        entries.push_back(log.substr(0, end));
        log.remove_prefix(end);
    }
    return entries;
}

}  // namespace

std::string battleLogDifference(std::string_view expected, std::string_view actual) {
    if (expected == actual) return "";
    const auto before = entriesOf(expected), after = entriesOf(actual);
    const auto entry = [](const auto& entries, size_t i) { return i < entries.size() ? entries[i] : "the end"; };
    std::string_view turn = "0";
    size_t i = 0;
    // Ends before both lists run out, since unequal logs must differ in some entry or in length.
    while (entry(before, i) == entry(after, i)) {
        // "t0p12;" has 6 characters, so 2 are taken from place 3: "12".
        if (before[i].starts_with("t0p")) turn = before[i].substr(3, before[i].size() - 4);
        i++;
    }
    return format("turn {0}, entry {1}: expected {2}, got {3}", turn, i + 1, entry(before, i), entry(after, i));
}

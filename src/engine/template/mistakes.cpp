/*
 * Finds the known name closest to a mistyped one, by edit distance without regard to case, and
 * words it as the tail of an error message.
 */
#include "engine/template/mistakes.h"

#include <algorithm>
#include <numeric>

#include "engine/text/text_tools.h"

namespace {
size_t editDistance(std::string_view a, std::string_view b) {
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), size_t(0));
    for (size_t i = 1; i <= a.size(); i++) {
        // One row serves as the whole table; corner keeps the value diagonally before row[j],
        // which is overwritten below.
        size_t corner = row[0];
        row[0] = i;
        for (size_t j = 1; j <= b.size(); j++) {
            const size_t replaced = corner + (a[i - 1] != b[j - 1]);
            corner = row[j];
            row[j] = std::min({row[j] + 1, row[j - 1] + 1, replaced});
        }
    }
    return row.back();
}
}  // namespace

std::string nearestMatch(std::string_view wrong, const std::vector<std::string>& known) {
    // Up to seven characters allow 2 differing letters, longer ones half their length less one:
    // ten allow 4.
    return nearestMatch(wrong, known, std::max<size_t>(3, wrong.size() / 2) - 1);
}

std::string nearestMatch(std::string_view wrong, const std::vector<std::string>& known, size_t letters) {
    const std::string lower = lowerCase(wrong);
    size_t best = letters + 1;
    std::string match;
    for (const std::string& name : known) {
        const size_t distance = editDistance(lower, lowerCase(name));
        // Of equally close names the first in the list wins.
        if (distance < best) best = distance, match = name;
    }
    return match.empty() ? "" : "; did you mean \"" + match + "\"?";
}

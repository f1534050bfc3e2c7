#include "engine/text/text_tools.h"

#include <algorithm>
#include <regex>

#include "engine/base/error.h"

namespace {
char lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; }
char upper(char c) { return c >= 'a' && c <= 'z' ? char(c + 'A' - 'a') : c; }
}  // namespace

std::string_view trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(blanks);
    return first == text.npos ? text.substr(0, 0) : text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

List<Text> split(std::string_view text, std::string_view separator) {
    List<Text> pieces;
    for (size_t at; !separator.empty() && (at = text.find(separator)) != text.npos;) {
        pieces.add(text.substr(0, at));
        text.remove_prefix(at + separator.size());
    }
    pieces.add(text);
    return pieces;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view by) {
    std::string out;
    for (size_t at; !what.empty() && (at = text.find(what)) != text.npos;) {
        out.append(text.substr(0, at)).append(by);
        text.remove_prefix(at + what.size());
    }
    return out.append(text);
}

std::string replaceMatches(const std::string& text, const std::string& expression, const std::string& by) {
    try {
        return std::regex_replace(text, std::regex(expression), by);
    } catch (const std::regex_error& error) {
        throw FormatError("regular expression \"" + expression + "\": " + error.what());
    }
}

std::string lowerCase(std::string_view text) {
    std::string out(text);
    std::transform(out.begin(), out.end(), out.begin(), lower);
    return out;
}

std::string upperCase(std::string_view text) {
    std::string out(text);
    std::transform(out.begin(), out.end(), out.begin(), upper);
    return out;
}

bool equalsIgnoreCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return lower(x) == lower(y); });
}

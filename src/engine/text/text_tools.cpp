/*
 * Trims, splits, replaces and recases strings byte by byte. Case changes touch ASCII letters
 * alone, so UTF-8 sequences pass unchanged. Regular expressions go to PCRE2 and are the one part
 * that reports a FormatError. trim returns a view into its argument, which must outlive it.
 */
#include "engine/text/text_tools.h"

#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include <algorithm>
#include <memory>

#include "engine/base/error.h"

namespace {
char lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; }
char upper(char c) { return c >= 'a' && c <= 'z' ? char(c + 'A' - 'a') : c; }
}  // namespace

std::string_view trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(blanks);
    // Blanks alone give an empty view, since substr from npos would throw. "  ab " has its ends at
    // 2 and 3, so 3 + 1 - 2 = 2 characters stay.
    return first == text.npos ? text.substr(0, 0) : text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

List<Text> split(std::string_view text, std::string_view separator) {
    List<Text> pieces;
    // An empty separator would be found at 0 forever without shortening the text, so it leaves one
    // piece. "a,,b" gives "a", "" and "b".
    for (size_t at; !separator.empty() && (at = text.find(separator)) != text.npos;) {
        pieces.add(text.substr(0, at));
        text.remove_prefix(at + separator.size());
    }
    pieces.add(text);
    return pieces;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view by) {
    std::string out;
    // What was put in is not searched again: "aaa" with "aa" replaced by "b" is "ba".
    for (size_t at; !what.empty() && (at = text.find(what)) != text.npos;) {
        out.append(text.substr(0, at)).append(by);
        text.remove_prefix(at + what.size());
    }
    return out.append(text);
}

std::string replaceMatches(const std::string& text, const std::string& expression, const std::string& by) {
    const auto bytes = [](const std::string& s) { return reinterpret_cast<PCRE2_SPTR>(s.data()); };
    const auto raise = [&](int problem) {
        char reason[200];
        pcre2_get_error_message(problem, reinterpret_cast<PCRE2_UCHAR*>(reason), sizeof reason);
        throw FormatError("regular expression \"" + expression + "\": " + reason);
    };
    int error = 0;
    size_t place = 0;
    const std::unique_ptr<pcre2_code, decltype(&pcre2_code_free)> code(
        pcre2_compile(bytes(expression), expression.size(), 0, &error, &place, nullptr), pcre2_code_free);
    if (!code) raise(error);
    std::string out(text.size() + 64, ' ');
    const auto replace = [&](size_t& length) {
        return pcre2_substitute(code.get(), bytes(text), text.size(), 0,
                                PCRE2_SUBSTITUTE_GLOBAL | PCRE2_SUBSTITUTE_OVERFLOW_LENGTH, nullptr, nullptr, bytes(by),
                                by.size(), reinterpret_cast<PCRE2_UCHAR*>(out.data()), &length);
    };
    size_t length = out.size();
    int result = replace(length);
    // With OVERFLOW_LENGTH, a buffer that is too small makes the call go on counting and put the
    // needed size, closing zero included, into length.
    if (result == PCRE2_ERROR_NOMEMORY) {
        out.resize(length);  // which now says how much it takes
        result = replace(length);
    }
    if (result < 0) raise(result);
    // After success length leaves out the closing zero; without a match the result is a copy of
    // the text.
    out.resize(length);
    return out;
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
    // Both ends are given, so texts of different lengths are unequal instead of being read past
    // their end.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return lower(x) == lower(y); });
}

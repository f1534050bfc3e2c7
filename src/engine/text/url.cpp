/*
 * Takes web addresses apart and encodes values for their queries. Url::parse cuts off the scheme,
 * then the fragment and the query from the back, which leaves authority and path. Query pairs are
 * split before they are decoded, so an encoded "&" stays inside its value. Each failed check
 * throws a FormatError.
 */
#include "engine/text/url.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/utf8.h"
#include "engine/text/text_tools.h"

namespace {
int hexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    // Bit 32 turns capitals into small letters: 'B' becomes 'b', which is 11.
    c = char(c | 32);
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

std::string decode(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); i++) {
        // Both digits must be there, or the "%" stays as text. "%41" is 4 * 16 + 1 = 65, an "A".
        const int high = text[i] == '%' && i + 2 < text.size() ? hexDigit(text[i + 1]) : -1;
        const int low = high < 0 ? -1 : hexDigit(text[i + 2]);
        if (low >= 0)
            out += char(high * 16 + low), i += 2;
        else
            out += text[i] == '+' ? ' ' : text[i];
    }
    // Converted as a whole, since one character may be spread over several escapes.
    return textFromUtf8(std::move(out));
}

Map<Text, Text> readQuery(std::string_view text) {
    Map<Text, Text> query;
    for (const Text& pair : split(text, "&")) {
        if (pair.empty()) continue;
        // Without "=" the pair is a key with an empty value; with several, the first one divides,
        // so "a=b=c" is "b=c" under "a".
        const size_t equals = std::min(pair.find('='), pair.size());
        const std::string key = decode(std::string_view(pair).substr(0, equals));
        const std::string value = decode(std::string_view(pair).substr(std::min(equals + 1, pair.size())));
        if (Text* const earlier = query.find(key))
            earlier->append("," + value);
        else
            query.set(key, value);
    }
    return query;
}

void check(bool fits, std::string_view text, const char* expected) {
    // Addresses may carry account data after the "?".
    if (!fits)
        throw FormatError("address \"" + std::string(text.substr(0, text.find('?'))) + "\": expected " + expected);
}

bool isSchemeLetter(char c) { return (c | 32) >= 'a' && (c | 32) <= 'z'; }
bool isPort(std::string_view s) {
    return s.size() <= 5 && std::all_of(s.begin(), s.end(), [](char c) { return c >= '0' && c <= '9'; });
}
}  // namespace

Url Url::parse(std::string_view text) {
    const std::string_view whole = text;
    Url url;
    const size_t mark = text.find("://");
    check(mark != text.npos && mark > 0 && std::all_of(text.begin(), text.begin() + ptrdiff_t(mark), isSchemeLetter),
          whole, "a scheme such as https://");
    url.scheme = lowerCase(text.substr(0, mark));
    text = text.substr(mark + 3);
    // The fragment goes first, for it may hold a "?", and the query before the path, for it may
    // hold a "/".
    text = text.substr(0, text.find('#'));

    const size_t question = std::min(text.find('?'), text.size());
    url.query = readQuery(text.substr(std::min(question + 1, text.size())));
    text = text.substr(0, question);

    const size_t slash = std::min(text.find('/'), text.size());
    const std::string_view authority = text.substr(0, slash);
    // The colons inside an IPv6 address such as "[::1]:80" are not the port's, so the search
    // starts at the bracket.
    const size_t colon = authority.find(':', authority.rfind(']') == authority.npos ? 0 : authority.rfind(']'));
    check(!authority.empty() && colon != 0 && authority.find_first_of(" \t\r\n\\<>\"") == authority.npos, whole,
          "a host");
    check(colon == authority.npos || isPort(authority.substr(colon + 1)), whole, "a port number");
    url.authority = authority;
    url.path = slash < text.size() ? std::string(text.substr(slash)) : "/";
    return url;
}

std::string encodeQueryValue(std::string_view value) {
    std::string out;
    for (const char c : value) {
        switch (c) {
            case '&': out += "%26"; break;
            case '#': out += "%23"; break;
            // An escape already in the value is encoded again, so that "%20" comes back as these
            // three characters.
            case '%': out += "%25"; break;
            case '+': out += "%2B"; break;
            case ' ': out += "%20"; break;
            default: out += c;
        }
    }
    return out;
}

/*
 * Checks the helpers that split, trim, replace and compare texts, count and cut characters in
 * UTF-8, hash texts and take addresses apart. Many cases sit at the edges: empty input, broken
 * byte sequences, and cuts that would fall inside a character.
 */
#include "engine/text/text_tools.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/utf8.h"
#include "engine/text/characters.h"
#include "engine/text/url.h"

namespace {
// Encloses each part in angle brackets so that empty parts stay visible and countable.
std::string join(const List<Text>& texts) {
    std::string out;
    for (const Text& text : texts) out += "<" + text + ">";
    return out;
}

TEST(TextToolsTest, cutsAndReplaces) {
    EXPECT_EQ(join(split("a,b,,c", ",")), "<a><b><><c>");
    // An empty text has one empty part, not none.
    EXPECT_EQ(join(split("", ",")), "<>");
    EXPECT_EQ(join(split("a::b:", "::")), "<a><b:>");
    EXPECT_EQ(trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(trim("  "), "");
    // The search goes on behind each replacement: the first two letters become one, the third is
    // left over, and the new pair is not replaced again.
    EXPECT_EQ(replaceAll("aaa", "aa", "a"), "aa");
    EXPECT_EQ(replaceAll("a\\nb", "\\n", "\n"), "a\nb");
    EXPECT_EQ(replaceAll("abc", "", "x"), "abc");
    EXPECT_EQ(replaceMatches("deals 150% of 2%", "([0-9]+)%", "[$1]"), "deals [150] of [2]");
    // The long input guards against matching that recurses once per character and runs out of
    // stack. The word appears twice because an empty match follows at the end.
    EXPECT_EQ(replaceMatches(std::string(1'000'000, 'a'), "(a|b)*", "long"), "longlong");
    // An empty pattern matches before each character and at the end, hence three insertions.
    EXPECT_EQ(replaceMatches("ab", "", "--------------------------------------------"),
              std::string(44, '-') + "a" + std::string(44, '-') + "b" + std::string(44, '-'));
    EXPECT_THROW(replaceMatches("a", "(", ""), FormatError);
    EXPECT_TRUE(equalsIgnoreCase("Äbc勇", "ÄBC勇"));
    EXPECT_FALSE(equalsIgnoreCase("ab", "abc"));
}

TEST(CharactersTest, countsAndCutsWithoutSplitting) {
    const std::string_view text = "a勇😀é";
    EXPECT_EQ(characterCount(text), 4);
    // The emoji takes two UTF-16 units, the other three characters one each.
    EXPECT_EQ(utf16Length(text), 5);
    EXPECT_EQ(firstCharacters(text, 3), "a勇😀");
    // Two units are used after the second character and the emoji needs two more, so a limit of 3
    // leaves it out whole.
    EXPECT_EQ(firstUtf16Units(text, 3), "a勇");
    EXPECT_EQ(firstUtf16Units(text, 4), "a勇😀");
    EXPECT_EQ(firstCharacters(text, 9), text);
    EXPECT_EQ(firstCharacters(text, 0), "");
    // A broken sequence counts like the U+FFFD that takes its place (python: errors="replace").
    const std::string broken =
        "a\xE5\x8B\x87\xF0\x9F\x98\x80\xFF"
        "b\xE5\x8B"
        "c\xED\xA0\x80";
    // The stray FF and the cut-off E5 8B count once each, while the encoded surrogate ED A0 80
    // counts three times: 5 + 5 gives 10. The literal is split because b and c would otherwise be
    // read as further hex digits.
    EXPECT_EQ(characterCount(broken), 10);
    EXPECT_EQ(utf16Length(broken), 11);

    std::string again;
    // nextCharacter moves at forward itself, so the loop needs no step.
    for (size_t at = 0; at < text.size();) appendUtf8(again, nextCharacter(text, at));
    EXPECT_EQ(again, text);
}

TEST(CharactersTest, hashesAlikeForEver) {
    // From a model in python.
    const struct {
        // The length is kept explicitly so that a text can contain a zero byte. Hashing stops
        // there: "ab", zero, "c" hashes like "ab".
        std::string_view text;
        int32_t hash;
    } cases[] = {
        {"", 371857150},
        {"a", 372029373},
        {"ab", 1093630535},
        {std::string_view("ab\0c", 4), 1093630535},
        {"equip_000123", -892974585},
        {"勇者😀x", -1645063897},
    };
    for (const auto& c : cases) EXPECT_EQ(textHash(c.text), c.hash) << c.text;
}

TEST(UrlTest, readsAddresses) {
    const Url url = Url::parse(
        "HTTPS://example.org:8080/a/b%20c?lang=en&tag=1&name=Ann+%E5%8B%87%26&tag=2&flag&x=%zz&openbrowser=true#part");
    // The scheme becomes lower case, the path keeps its escapes, and query and fragment are
    // dropped.
    EXPECT_EQ(url.page(), "https://example.org:8080/a/b%20c");
    std::string pairs;
    for (const auto [key, value] : url.query) pairs += key + "=" + value + ";";
    // Values are decoded after the query is split, so %26 gives an ampersand without ending the
    // name. Repeated keys join with a comma, and the invalid %zz stays as written.
    EXPECT_EQ(pairs, "lang=en;tag=1,2;name=Ann 勇&;flag=;x=%zz;openbrowser=true;");
    // A missing path becomes a slash; the one inside the query does not count as a path.
    EXPECT_EQ(Url::parse("http://example.org?a=b/c").page(), "http://example.org/");
    EXPECT_EQ(encodeQueryValue("a b&c#d%e+f=勇"), "a%20b%26c%23d%25e%2Bf=勇");
}

TEST(UrlTest, refusesOtherTextsWithoutShowingTheirQuery) {
    for (const char* text :
         {"", "example.org", "/page", "http://", "http:///page", "http://a b/", "http://host:port/", "://x"})
        EXPECT_THROW(Url::parse(text), FormatError) << text;
    try {
        Url::parse("http://a b/?token=secret");
        FAIL();
    } catch (const FormatError& error) {
        // The message quotes the address only up to the question mark, which keeps the token out
        // of logs.
        EXPECT_STREQ(error.what(), "address \"http://a b/\": expected a host");
    }
}
}  // namespace

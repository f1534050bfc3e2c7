/*
 * Checks how placeholders in a text are filled, in code through format and in captions through
 * formatCaption, and how enum values turn into names and back. The two fill functions differ in
 * what they do with placeholders they cannot serve.
 */
#include "engine/text/format.h"

#include <gtest/gtest.h>

#include "engine/time/date_time.h"

namespace {
enum class Position { Undefined, President, VicePresident, Member = 3, Retired = -1 };
struct Battle {
    // Counts on from -1, so RETREAT is 0, LOSE 1 and WIN 2, which is why "2" parses as WIN.
    enum Result : int { NONE = -1, RETREAT, LOSE, WIN };
};

TEST(FormatTest, fillsPlaceholders) {
    const Text none = nullptr, name = "Ann";
    const DateTime date = DateTime::of(2024, 3, 7, 18, 5);
    // A null text or a missing argument fills in nothing. Number patterns leave texts alone, so
    // "7" stays "7" under 000. The first colon ends the index and later ones belong to the
    // pattern: {2:0:0000000} shows 12345678 as 1:2345678. Braces without an index stay as they
    // are, doubled ones too.
    const struct {
        std::string text;
        const char* expected;
    } cases[] = {
        {format("{0:000}/{1}", 7, name), "007/Ann"},
        {format("{1}{0}{1}", 1, 2u), "212"},
        {format("[{0}] [{1}]", none), "[] []"},
        {format("{0:000}", "7"), "7"},
        {format("{0}_{1:0000000}_{2:0:0000000}_{3}", 1, int64_t(42), 12345678, true), "1_0000042_1:2345678_true"},
        {format("{0} {1}", 0.8f, 0.8), "0.8 0.8"},
        {format("{0:M/y HH:mm:ss}, {0}", date), "3/24 18:05:00, 2024/3/7 18:05:00"},
        {format("{0:X2}{1:X2}{2:X2}", 255, 127, 0), "FF7F00"},
        {format("{10}", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, "ten"), "ten"},
        {format("hp={0},x={{a} { {", 3), "hp=3,x={{a} { {"},
        {format("{0} {1}", Position::President, Position(9)), "President 9"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.text, c.expected);
}

TEST(FormatTest, fillsCaptions) {
    EXPECT_EQ(formatCaption("{0}-{1}", "a"), "a-");
    EXPECT_EQ(formatCaption("{0}-{1}", List<Text>{"a"}), "a-");
    // A two-digit index is left standing, as is a number pattern that meets a text.
    EXPECT_EQ(formatCaption("{10} {0:000} {1} {", "1", 2.5), "{10} {0:000} 2.5 {");
    EXPECT_EQ(formatCaption("{0:M/d} {1:#,0}{2:0}", DateTime::of(2024, 3, 7), 1234), "3/7 1,234{2:0}");
    // A plain placeholder without an argument vanishes, whereas {2:0} above, which has a pattern,
    // stays.
    EXPECT_EQ(formatCaption("{9}{0}", List<Text>()), "");
    // Inserted text is not searched for placeholders again.
    EXPECT_EQ(formatCaption("{0}", List<Text>{"{0}"}), "{0}");
}

TEST(EnumNamesTest, knowsMembersByName) {
    EXPECT_EQ(toText(Position::Retired), "Retired");
    EXPECT_EQ(toText(Battle::WIN), "WIN");
    EXPECT_EQ(toText(Position(1000)), "1000");
    Battle::Result result = Battle::LOSE;
    EXPECT_TRUE(parseEnum(" RETREAT ", result));
    EXPECT_EQ(result, Battle::RETREAT);
    EXPECT_TRUE(parseEnum("2", result));
    EXPECT_EQ(result, Battle::WIN);
    // Names must match in full and in case. A failed parse leaves result untouched, so it is still
    // WIN afterwards.
    for (const char* text : {"", "Win", "WINNER", "Battle::WIN"}) EXPECT_FALSE(parseEnum(text, result)) << text;
    EXPECT_EQ(result, Battle::WIN);
}
}  // namespace

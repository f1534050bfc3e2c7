/*
 * Checks numbers on their way to text and back. Without a pattern, toText shows as many digits as
 * the type holds reliably; with one, it follows the places, separators and literals of the
 * pattern. Reading with numberOr accepts a text as a whole or returns the fallback.
 */
#include "engine/text/number.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {
constexpr double kInfinity = std::numeric_limits<double>::infinity();

TEST(NumberTest, showsOnlyReliableDigits) {
    // Written as a subtraction because the literal 2147483648 does not fit an int.
    EXPECT_EQ(toText(-2147483647 - 1), "-2147483648");
    EXPECT_EQ(toText(INT64_MIN), "-9223372036854775808");
    // A float shows up to 7 digits and a double up to 15, which hides the error of 0.1 + 0.2 but
    // shows that of 0.8f once it is widened. Larger numbers switch to an exponent: 123456789012345
    // is plain, 1e15 is not. On the small side, 0.0001 is the last plain one listed.
    const struct {
        std::string text;
        const char* expected;
    } cases[] = {
        {toText(0.8f), "0.8"},
        {toText(0.8f * 10), "8"},
        {toText(double(0.8f)), "0.800000011920929"},
        {toText(0.1 + 0.2), "0.3"},
        {toText(33.33), "33.33"},
        {toText(-12.5), "-12.5"},
        {toText(30.0), "30"},
        {toText(-0.0), "0"},
        {toText(0.0001), "0.0001"},
        {toText(0.00001), "1E-05"},
        {toText(123456789012345.0), "123456789012345"},
        {toText(100000.0), "100000"},
        {toText(1e15), "1E+15"},
        {toText(1234567.0f), "1234567"},
        {toText(12345678.0f), "1.234568E+07"},
        {toText(std::nan("")), "NaN"},
        {toText(-kInfinity), "-Infinity"},
        {toText(true), "true"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.text, c.expected);
}

TEST(NumberTest, followsPatterns) {
    // Halves round away from zero, judged by the decimal digits: 1.005 gives 1.01 although its
    // binary value lies slightly below. A result of zero loses its minus sign. Surplus digits go
    // before the first place, so 123456 under 0:00 is 1234:56. A comma between places groups by
    // thousands wherever it stands, but a trailing one is literal. A percent sign does not
    // multiply: 1.25 becomes 1.3%.
    const struct {
        double n;
        const char* pattern;
        const char* text;
    } cases[] = {
        {7, "000", "007"},
        {-1, "000", "-001"},
        {12345, "000", "12345"},
        {0, "0", "0"},
        {0, "#", ""},
        {5, "###0", "5"},
        {12345678, "0:0000000", "1:2345678"},
        {905, "0:00", "9:05"},
        {123456, "0:00", "1234:56"},
        {-905, "0:00", "-9:05"},
        {5000, "#,0", "5,000"},
        {-1234567.5, "#,##0.0", "-1,234,567.5"},
        {999, "#,0", "999"},
        {0, "#,0", "0"},
        {1234, "0,0000", "01,234"},
        {1234, "0,", "1234,"},
        {0.5, "0", "1"},
        {1.5, "0", "2"},
        {2.5, "0", "3"},
        {-2.5, "0", "-3"},
        {1.005, "0.00", "1.01"},
        {99.995, "0.00", "100.00"},
        {0.994, "0.00", "0.99"},
        {0.0004, "0.000", "0.000"},
        {-0.0004, "0.000", "0.000"},
        {12.5, "0.##", "12.5"},
        {12, "0.##", "12"},
        {12.3456, "0.###", "12.346"},
        {0.5, "#.##", ".5"},
        {1, "0.#0", "1.00"},
        {1.25, "0.0%", "1.3%"},
        {12.5, "00000000.00", "00000012.50"},
        {kInfinity, "000", "Infinity"},
    };
    for (const auto& c : cases) EXPECT_EQ(toText(c.n, c.pattern), c.text) << c.n << " as " << c.pattern;
    EXPECT_EQ(toText(1.7e308, "0").size(), 309u);
    // The magnitude of INT64_MIN does not fit an int64_t, so plain negation would overflow.
    EXPECT_EQ(toText(INT64_MIN, "0"), "-9223372036854775808");
    // The float is cut to its reliable digits before the pattern applies; its exact value would
    // end in 1.
    EXPECT_EQ(toText(0.8f, "0.00000000"), "0.80000000");
    EXPECT_EQ(toText(int64_t(10), "X2"), "0A");
    EXPECT_EQ(toText(int64_t(255), "X"), "FF");
    EXPECT_EQ(toText(int64_t(255), "X-2"), "FF");
    // A negative value shows its low 32 bits, not all 64.
    EXPECT_EQ(toText(int64_t(-1), "X2"), "FFFFFFFF");
}

TEST(NumberTest, readsWholeTextsOnly) {
    EXPECT_EQ(numberOr(" +12 ", 0), 12);
    EXPECT_EQ(numberOr("-2147483648", 0), -2147483647 - 1);
    // Each text breaks one rule, such as a second sign, a blank inside or a value one above the
    // int range, and yields the fallback.
    for (const char* text : {"", " ", "-", "+-1", "2147483648", "1.5", "12a", "1 2", "0x1"})
        EXPECT_EQ(numberOr(text, 7), 7) << text;
    // The type of the fallback decides the type that is read.
    EXPECT_EQ(numberOr("638528040000000000", int64_t(0)), 638528040000000000);
    EXPECT_EQ(numberOr("-1.5e3", 0.0), -1500);
    EXPECT_EQ(numberOr(".5", 0.0f), 0.5f);
    // "nan", "inf" and the overflowing "1e999" are refused too, so parsed text cannot bring in a
    // value that is not finite.
    for (const char* text : {"", "1,5", "nan", "inf", "1e999", "1.5x"}) EXPECT_EQ(numberOr(text, 7.0), 7) << text;

    bool yes = false;
    EXPECT_TRUE(parseBool(" True", yes) && yes);
    EXPECT_TRUE(parseBool("false", yes) && !yes);
    EXPECT_FALSE(parseBool("1", yes));
}
}  // namespace

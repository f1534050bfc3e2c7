/*
 * Pins down the order that the text, name and number comparisons produce. The text tests list
 * strings in their expected order and hand them to expectOrder together with the function to
 * check; numbers are compared directly, NaN included.
 */
#include "engine/text/compare.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {
// Reduces a result to -1, 0 or 1, so that only its direction counts.
int sign(int n) { return (n > 0) - (n < 0); }

// Every text comes before all that follow it.
template <size_t N>
void expectOrder(const char* const (&texts)[N], int (*compare)(std::string_view, std::string_view)) {
    // Compares each text with each other in both directions and with itself, which also catches an
    // order that contradicts itself. The indices become int first because a size_t difference
    // would wrap when i is below j.
    for (size_t i = 0; i < N; i++)
        for (size_t j = 0; j < N; j++)
            EXPECT_EQ(sign(compare(texts[i], texts[j])), sign(int(i) - int(j))) << texts[i] << " / " << texts[j];
}

TEST(CompareTest, ordersTextsAlikeEverywhere) {
    // Digits compare one by one, so "10" precedes "2". Case matters only between otherwise equal
    // texts: "AB" still comes before "abc".
    expectOrder({"",  " a",  "_",   "-",    ",",  ";",  ":",  "!",  "?",   ".",  "'",       "\"",       "(",
                 ")", "[",   "]",   "{",    "}",  "@",  "*",  "/",  "\\",  "&",  "#",       "%",        "`",
                 "^", "+",   "<",   "=",    ">",  "|",  "~",  "$",  "0",   "10", "2",       "9",        "a",
                 "A", "a b", "a_b", "a1",   "ab", "aB", "Ab", "AB", "abc", "B",  "criRate", "criRate_", "criRateReduce",
                 "z", "é",   "勇",  "勇者", "😀"},
                compareText);
}

TEST(CompareTest, putsNumberedNamesFirst) {
    // Texts that read as a 32-bit int come first, by value: "0010" counts as 10. 2147483648 is one
    // too large and sorts as text.
    expectOrder({"-5", " 3", "9", "0010", "2147483647", "", "000001_a", "1a", "2147483648", "a"}, compareNames);
    EXPECT_EQ(compareNames("7", "007"), 0);
}

TEST(CompareTest, ordersEveryNumber) {
    const double nan = std::nan("");
    EXPECT_EQ(compareValues(1.5, 2.5), -1);
    EXPECT_EQ(compareValues(2, 2), 0);
    // NaN ranks below the numbers and equals itself, which gives sorting a consistent order.
    EXPECT_EQ(compareValues(nan, -1e300), -1);
    EXPECT_EQ(compareValues(-1e300, nan), 1);
    EXPECT_EQ(compareValues(nan, nan), 0);
}
}  // namespace

/*
 * Checks a table of random numbers that is filled from a seed and read in order. The same seed
 * gives the same sequence, and reading past the end starts over with a logged warning.
 */
#include "core/random_table.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"

TEST(RandomTable, OneSeedGivesOneSequence) {
    RandomTable a(7, 50), b(7, 50), c(8, 50);
    int equalToOther = 0;
    // 49 and not 50, because the last value is not handed out before the table starts over.
    for (int i = 0; i < 49; i++) {
        const float value = a.GetNextRandomNum();
        EXPECT_EQ(value, b.GetNextRandomNum());
        equalToOther += value == c.GetNextRandomNum();
    }
    EXPECT_LT(equalToOther, 5);
    a.Regenerate(8);
    c.OverrideIdx(0);
    EXPECT_EQ(a.GetNextRandomNum(), c.GetNextRandomNum());
}

TEST(RandomTable, StartsOverBeforeItsLastValue) {
    const LogCapture log;
    RandomTable table(1, 2);
    const float first = table.GetNextRandomNum();
    EXPECT_EQ(log.lines.size(), 0u);
    EXPECT_EQ(table.GetNextRandomNum(), first);
    // Index 2 lies outside a table of two, so the position stays at 1, where the draw after the
    // restart left it.
    table.OverrideIdx(2);
    EXPECT_EQ(table.Index(), 1);
    ASSERT_EQ(log.lines.size(), 2u);
    EXPECT_TRUE(log.lines[0].text.starts_with("Exhausted random numbers."));
    EXPECT_EQ(log.lines[1].text, "Invalid rand idx");
    EXPECT_EQ(RandomTable(1, 1).Size(), 2000);
}

TEST(RandomTable, RangesTakeTheirBoundsInAnyOrder) {
    RandomTable table(3, 500);
    int lowest = 100, highest = -100;
    // Two draws per round make 800 from a table of 500, so it also starts over on the way. Whole
    // numbers leave out both bounds: -3 and 5 give -2 to 4.
    for (int i = 0; i < 400; i++) {
        const int n = table.Range(5, -3);
        lowest = std::min(lowest, n), highest = std::max(highest, n);
        const float f = table.Range(2.0f, 1.0f);
        EXPECT_TRUE(f >= 1 && f <= 2);
    }
    EXPECT_EQ(lowest, -2);
    EXPECT_EQ(highest, 4);
}

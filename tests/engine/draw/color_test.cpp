/*
 * Checks that colours are read from hash texts with or without alpha and from names in any case,
 * and that comparing them forgives rounding but not a difference of 0.0001.
 */
#include "engine/draw/color.h"

#include <gtest/gtest.h>

TEST(Color, ReadsHashTextsAndNames) {
    EXPECT_EQ(Color::parse("#ff8000"), Color::bytes(255, 128, 0));
    EXPECT_EQ(Color::parse("#FF800040"), Color::bytes(255, 128, 0, 64));
    EXPECT_EQ(Color::parse("Red"), Color::bytes(255, 0, 0));
    for (const char* wrong : {"", "#", "ff8000", "#ff800", "#ff80zz", "reddish"})
        EXPECT_FALSE(Color::parse(wrong)) << wrong;
}

TEST(Color, EqualsWhatDiffersByRoundingOnly) {
    EXPECT_EQ(Color(0.1f + 0.2f, 0, 0), Color(0.3f, 0, 0));
    EXPECT_NE(Color(0.3001f, 0, 0), Color(0.3f, 0, 0));
}

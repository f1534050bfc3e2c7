/*
 * Pins down how doubles become whole or shortened numbers, above all at halves and beyond the
 * range of int32.
 */
#include "engine/base/rounding.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {
constexpr double kInfinity = std::numeric_limits<double>::infinity();

TEST(RoundingTest, roundsHalvesToEven) {
    EXPECT_EQ(roundToInt(2.5), 2);
    EXPECT_EQ(roundToInt(-3.5), -4);
    // The largest double below one half: adding 0.5 and cutting off would give 1.
    EXPECT_EQ(roundToInt(0.49999999999999994), 0);
    EXPECT_EQ(roundToInt(kInfinity), INT32_MAX);
    EXPECT_EQ(roundToInt(std::nan("")), 0);
    EXPECT_EQ(roundTo(0.125, 2), 0.12);
    EXPECT_EQ(roundTo(33.333, 2), 33.33);
    EXPECT_EQ(roundTo(-0.0625, 3), -0.062);
    EXPECT_EQ(roundTo(1e300, 3), 1e300);
}

TEST(RoundingTest, truncatesAsBattlesCount) {
    const struct {
        double value;
        int32_t whole;
    } cases[] = {
        {2.9, 2},
        {-2.9, -2},
        {2147483648.0, INT32_MAX},
        {-1e20, INT32_MIN},
        {kInfinity, INT32_MIN},
        {-kInfinity, INT32_MIN},
        {std::nan(""), 0},
    };
    for (const auto& c : cases) EXPECT_EQ(truncateToInt(c.value), c.whole) << c.value;
}
}  // namespace

/*
 * Compares a seeded generator with known numbers, then checks its ranges and the shared streams
 * built around it. The numbers depend on seed and position alone, so a change in how many samples
 * a call takes shows up in the draws after it.
 */
#include "engine/random/random.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/reset.h"

namespace {
// Expected numbers come from a model of the generator in python.
TEST(SubtractiveRandomTest, repeatsItsNumbersForEver) {
    // A seed and its negative give the same row. INT32_MIN has no positive counterpart in 32 bits
    // and shares the row of INT32_MAX. That row begins like the one of seed 0 and differs by the
    // thousandth number.
    const struct {
        int32_t seed, first, second, thousandth;
    } cases[] = {
        {0, 1559595546, 1755192844, 1297201354},
        {1, 534011718, 237820880, 88617824},
        {-1, 534011718, 237820880, 88617824},
        {12345, 143337951, 150666398, 2049902860},
        {INT32_MAX, 1559595546, 1755192844, 1295831522},
        {INT32_MIN, 1559595546, 1755192844, 1295831522},
        {1999999999, 1250015411, 1511885116, 1813777927},
    };
    for (const auto& c : cases) {
        SubtractiveRandom random(c.seed);
        EXPECT_EQ(random.sample(), c.first) << c.seed;
        EXPECT_EQ(random.sample(), c.second) << c.seed;
        // Two were drawn above and 997 are drawn here, so the next is the thousandth.
        for (int i = 3; i < 1000; i++) random.sample();
        EXPECT_EQ(random.sample(), c.thousandth) << c.seed;
    }
    // The first sample as a share of INT32_MAX: 1559595546 / 2147483647.
    EXPECT_EQ(SubtractiveRandom(0).unit(), 0.7262432699679598);
}

TEST(SubtractiveRandomTest, drawsFromRangesOfAnyWidth) {
    SubtractiveRandom random(7);
    // The width of this range does not fit into an int32_t.
    for (const int32_t expected : {822959690, -1419354886, -786909591, -91104739})
        EXPECT_EQ(random.next(INT32_MIN, INT32_MAX), expected);
    EXPECT_EQ(random.next(-3, 3), 2);
    // An empty range gives its bound; only a reversed one raises.
    EXPECT_EQ(random.next(5, 5), 5);
    EXPECT_EQ(random.next(1000), 449);
    EXPECT_THROW(random.next(1, 0), GameError);
    EXPECT_THROW(random.next(-1), GameError);
}

TEST(RandomTest, streamsAreSeparateAndRepeatable) {
    Random::seed(5);
    setFreshSeed(5);
    const float first = Random::value();
    const int32_t fresh = freshRandom().sample();
    EXPECT_NE(freshRandom().sample(), fresh);
    Random::seed(5);
    // Taking a fresh generator must not use up a number of the shared stream, or the next value
    // would differ from the first.
    freshRandom();
    EXPECT_EQ(Random::value(), first);
    for (int i = 0; i < 1000; i++) {
        // Unlike next(), this accepts its bounds in reverse; the larger one, 3, is still left out.
        const int32_t n = Random::range(3, 1);
        EXPECT_TRUE(n == 1 || n == 2);
    }
    resetAll();
}
}  // namespace

/*
 * Pins down the numbers that battles are calculated with: how a double becomes a 32-bit integer,
 * and which values the seeded random stream gives. The expected draws are exact, so a change in
 * the generator, in the mapping onto a range or in the number of draws per call shows up here.
 * Seed and cursor are static state of BattleFormula, so the tests that draw set or reset them
 * first.
 */
#include "battle/battle_formula.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"

namespace {
TEST(BattleFormulaTest, roundsHalvesToEven) {
    const struct {
        double val;
        int32_t rounded;
    } cases[] = {
        {2.5, 2},
        {3.5, 4},
        {-2.5, -2},
        {-3.5, -4},
        {2.4999, 2},
        {-2.6, -3},
        {0.49999999999999994, 1},
        {-0.5, 0},
        {0.5, 0},
        {1.5, 2},
        {-0.4, 0},
        {1e9 + 0.5, 1000000000},
        {2147483647.4, INT32_MAX},
        {-2147483648.5, INT32_MIN},
    };
    for (const auto& c : cases) EXPECT_EQ(BattleFormula::ToInt(c.val), c.rounded) << c.val;
}

TEST(BattleFormulaTest, logsAndLimitsWhatIsNo32BitNumber) {
    const double infinity = std::numeric_limits<double>::infinity();
    LogCapture log;
    // A half goes to the even neighbour, here 2147483648, which is one above the limit. The
    // 2147483647.4 of the test above rounds down and still fits.
    EXPECT_EQ(BattleFormula::ToInt(2147483647.5), INT32_MAX);
    EXPECT_EQ(BattleFormula::ToInt(-3e9), INT32_MIN);
    EXPECT_EQ(BattleFormula::ToInt(infinity), INT32_MAX);
    EXPECT_EQ(BattleFormula::ToInt(-infinity), INT32_MIN);
    EXPECT_EQ(BattleFormula::ToInt(std::nan("")), 0);
    EXPECT_EQ(log.count(LogLevel::Error), 5);
}

TEST(BattleFormulaTest, drawsOneCountedStream) {
    BattleFormula::InitRandomSeed(1);
    for (const int32_t expected : {24, 11, 46, 77, 65, 43, 35, 94, 10, 64})
        EXPECT_EQ(BattleFormula::RandomRange_int(100, 0), expected);
    // Equal bounds leave no choice, yet the call uses up a draw: ten before it and this one make
    // 11.
    EXPECT_EQ(BattleFormula::RandomRange_int(5, 5), 5);
    EXPECT_EQ(BattleFormula::randomTableCursor, 11);

    // From the same python model as the generator's own numbers.
    BattleFormula::InitRandomSeed(42);
    EXPECT_EQ(BattleFormula::RandomRange_double(2.5, 7.25), 5.673505713079826);
    EXPECT_EQ(BattleFormula::RandomRange_double(7.25, 2.5), 3.1693096672740344);
    EXPECT_EQ(BattleFormula::RandomRange_float(2.5f, 7.25f), 3.096211874902347f);
    EXPECT_EQ(BattleFormula::RandomRange_double(3, 3), 3);
    EXPECT_EQ(BattleFormula::randomTableCursor, 4);

    BattleFormula::InitRandomSeed(42);
    const List<char> letters{'a', 'b', 'c', 'd', 'e', 'f'};
    // Six letters take five draws, so the number drawn afterwards is the sixth of the stream.
    BattleFormula::Shuffle(letters);
    EXPECT_EQ(std::string(letters.items().begin(), letters.items().end()), "cdbfae");
    EXPECT_EQ(BattleFormula::randomTableCursor, 5);
    EXPECT_EQ(BattleFormula::RandomRange_int(0, 1000), 262);
}

TEST(BattleFormulaTest, needsASeedBeforeTheFirstDraw) {
    resetAll();
    EXPECT_THROW(BattleFormula::RandomRange_int(0, 1), GameError);
    BattleFormula::InitRandomSeed(9);
    // Resetting leaves seed 0, and drawing with it is allowed. What throws is a draw before any
    // seeding.
    BattleFormula::ResetRandomSystem();
    EXPECT_EQ(BattleFormula::randomSeed, 0);
    EXPECT_NO_THROW(BattleFormula::RandomRange_int(0, 1));
}
}  // namespace

/*
 * Checks the arithmetic and the texts of a unit's stats, which come as exact doubles or as whole
 * numbers. Stats are merged, rounded and listed by name, and rates are held as fractions but
 * mostly shown as percents. Halves go to the even neighbour.
 */
#include "masterdata/ability_status.h"

#include <gtest/gtest.h>

#include "masterdata/config_data.h"
#include "tests/support/captions.h"

using ForInt = AbilityStatus::ForInt;
using ForDouble = AbilityStatus::ForDouble;

TEST(AbilityStatus, BattlePowerCountsNothingBelowZeroAndRoundsToEven) {
    EXPECT_EQ(AbilityStatus::GetBP(100, 50, 10, 10, 10, 0, 0), 390);
    // The result is lower by exactly 50 than above: -50 and -1 both count as 0.
    EXPECT_EQ(AbilityStatus::GetBP(100, -50, 10, 10, 10, -1, 0), 340);
    EXPECT_EQ(AbilityStatus::GetBP(10.5, 0, 0, 0, 0, 0, 0), 10);
    EXPECT_EQ(AbilityStatus::GetBP(11.5, 0, 0, 0, 0, 0, 0), 12);
}

TEST(AbilityStatus, SumsHaveALowerBoundThatDiffersForMagicPoints) {
    ForDouble a, b;
    a.criRate = 0.25;
    // With the flag set, stats that would be 0 are raised to 1, except mp, which may stay 0 when a
    // ForDouble is added but not when a ForInt is.
    AbilityStatus::MergeAbility(a, ForDouble(), true);
    EXPECT_EQ((std::vector{a.hp, a.mp, a.atk, a.def, a.agi, a.mag, a.mdef}),
              (std::vector<double>{1, 0, 1, 1, 1, 1, 1}));
    EXPECT_EQ(a.criRate, 0.25);
    AbilityStatus::MergeAbility(b, ForInt(), true);
    EXPECT_EQ(b.mp, 1);

    ForDouble plain;
    plain.hp = 3;
    plain.hitRate = 0.5;
    // Without the flag there is no lower bound, so atk stays 0. hp doubles to 6, while hitRate
    // keeps its 0.5.
    AbilityStatus::MergeAbility(plain, plain);
    EXPECT_EQ(plain.hp, 6);
    EXPECT_EQ(plain.atk, 0);
    EXPECT_EQ(plain.hitRate, 0.5);
}

TEST(AbilityStatus, WholeStatsRoundToEvenAndRatesShowAsPercents) {
    ForDouble exact;
    exact.atk = 2.5;
    exact.def = 3.5;
    exact.criRate = 0.125;
    const ForInt whole = AbilityStatus::ParseToInt(exact);
    EXPECT_EQ(whole.atk, 2);
    EXPECT_EQ(whole.def, 4);
    EXPECT_EQ(whole.criRate, 0.125);
    // The rate is still 0.125 inside the whole stats; reading it by name gives 12.5 percent,
    // rounded to the even 12. The exact stats return the fraction itself.
    EXPECT_EQ(whole.GetAbility("criRate"), 12);
    EXPECT_EQ(exact.GetAbility("CRIRATE"), 0.125);
    EXPECT_EQ(exact.GetAbility("hitRate"), 0);
    EXPECT_EQ(exact.GetAbilityList().get("criRate"), 12.5);
    EXPECT_EQ(AbilityStatus::ParseToDictionary(exact).size(), 16u);
    ForDouble shown = exact;
    EXPECT_EQ(AbilityStatus::ParseForView(shown).criRate, 12.5);
}

TEST(AbilityStatus, TextsListWhatIsAboveZero) {
    const CaptionWorld world{{"ability_link_symbol", ", "},
                             {"ability_atk", "ATK"},
                             {"ability_mdef", "MDEF"},
                             {"ability_agi", "AGI"},
                             {"ability_criRate", "Critical "},
                             {"ability_enhance", "+{0}"},
                             {"ability_enhanceDouble", "+{0:0.##}%"}};
    ForDouble stats;
    stats.agi = 3;
    stats.mdef = 2.5;
    stats.atk = -1;
    stats.criRate = 0.0725;
    // The order is that of the stats, not of the assignments above. ATK is below zero and left
    // out, and 2.5 shows as 2.
    EXPECT_EQ(stats.GetAbilityString(), "MDEF+2, AGI+3, Critical +7.25%");
    EXPECT_EQ(AbilityStatus::ParseToInt(stats).GetAbilityString(), "MDEF+2, AGI+3, Critical +7");
}

TEST(AbilityStatus, ValuesShowTheirAdditionsInColour) {
    EXPECT_EQ(AbilityStatus::ValueChangeProcess(true, {100, 0, 0}), "");
    EXPECT_EQ(AbilityStatus::ValueChangeProcess(false, {100, 20, -5}), "100[92A8F3]+20[-][FFD95F]-5[-]");
    // One addition is enough to give a text, and the one that is 0 leaves an empty pair of colour
    // tags.
    EXPECT_EQ(AbilityStatus::ValueChangeProcess(true, {1.5, 0, 0.25}), "1.5[92A8F3][-][FFD95F]+0.25[-]");
}

TEST(AbilityStatus, ReadsABlockFromTheConfiguration) {
    resetAll();
    ConfigDoubleData::GetInstance()->SetDataInfo(
        R"([{"key":"bond_hp","content":7},{"key":"bond_criRate","content":0.5}])");
    // Decides which of the two functions below handles a value: 7 passes and is doubled to 14,
    // while atk has no key and ends at 0.
    const auto given = [](std::string_view, double v) { return v != -1; };
    const auto twice = [](std::string_view, double v) { return v * 2; };
    const auto none = [](std::string_view, double) { return 0.0; };
    const ForDouble stats = AbilityStatus::GetConfig("bond", given, twice, none);
    EXPECT_EQ(stats.hp, 14);
    EXPECT_EQ(stats.criRate, 1);
    EXPECT_EQ(stats.atk, 0);
    EXPECT_EQ(AbilityStatus::GetConfig("bond", given, nullptr, none).hp, 0);
}

/*
 * Tells which sort types stand for a stat, and gives the number that such a list shows. Battle
 * power has its own formula; of the others, rates become percentages and the rest whole numbers.
 */
#include "masterdata/sort_key.h"

#include <algorithm>

#include "battle/battle_formula.h"
#include "engine/base/rounding.h"

namespace {
// Compared exactly, so "atk" in small letters is not found.
constexpr std::string_view wholeStats[] = {"HP", "MP", "ATK", "DEF", "AGI", "MAG", "MDEF"};
constexpr std::string_view rates[] = {
    "CRIRATE",          "CRIRATEREDUCE",        "CRIDAMAGERATE",    "CRIDAMAGERATEREDUCE",
    "SKILLPOWERRATE",   "SKILLPOWERRATEREDUCE", "DAMAGEREDUCERATE", "DAMAGEREDUCERATEREDUCE",
    "PENETRATIONREDUCE"};

bool isRate(std::string_view sortType) { return std::ranges::find(rates, sortType) != std::end(rates); }
}  // namespace

bool isSortedByStat(std::string_view sortType) {
    return sortType == "BP" || isRate(sortType) || std::ranges::find(wholeStats, sortType) != std::end(wholeStats);
}

double statSortValue(std::string_view sortType, const AbilityStatus::ForDouble& stats) {
    if (sortType == "BP") return AbilityStatus::GetBP_Double(stats);
    const double value = stats.GetAbility(sortType);
    // A rate of 0.12344 becomes 12.344 and is shown as 12.34.
    return isRate(sortType) ? roundTo(value * 100, 2) : BattleFormula::ToInt(value);
}

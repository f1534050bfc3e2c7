/*
 * Keeps the seed, the generator and the count of draws as static state, and rounds numbers for the
 * battle. InitRandomSeed must come before the first draw; the random ranges then all go through
 * draw, which moves the count along with the generator.
 */
#include "battle/battle_formula.h"

#include <cmath>
#include <limits>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"

int32_t BattleFormula::randomSeed = 0;
int32_t BattleFormula::randomTableCursor = 0;
std::optional<SubtractiveRandom> BattleFormula::_random;

namespace {
// Drops the generator as well, which ResetRandomSystem leaves in place, so that draw raises an
// error until a new seed is set.
const ResetStep reset([] {
    BattleFormula::ResetRandomSystem();
    BattleFormula::_random.reset();
});

// The sum in here rounds too: 0.49999999999999994 becomes 1. Every device does it alike, so it stays.
double nearest(double val) {
    // 2.5 has the even whole 2 and stays there, 3.5 goes to 4, and -3.5 to -4.
    double whole = 0;
    const double fraction = std::modf(val, &whole);
    const bool odd = std::fmod(whole, 2) != 0;
    if (val >= 0) return fraction == 0.5 ? whole + odd : std::floor(val + 0.5);
    return fraction == -0.5 ? whole - odd : std::ceil(val - 0.5);
}
}  // namespace

int32_t BattleFormula::ToInt(double val) {
    const double x = nearest(val);
    // NaN fails both comparisons, so it too ends up below and becomes 0; numbers beyond the range
    // are cut to its nearer end.
    if (x >= INT32_MIN && x <= INT32_MAX) return int32_t(x);
    logError(format("{0} is no 32-bit number", val));
    if (std::isnan(x)) return 0;
    return x < 0 ? INT32_MIN : INT32_MAX;
}

void BattleFormula::InitRandomSeed(int32_t serverSeed) {
    randomSeed = serverSeed;
    _random = SubtractiveRandom(serverSeed);
    randomTableCursor = 0;
}

void BattleFormula::ResetRandomSystem() {
    randomSeed = 0;
    randomTableCursor = 0;
}

SubtractiveRandom& BattleFormula::draw() {
    if (!_random) raiseNone("battle generator: the seed was never set");
    randomTableCursor++;
    return *_random;
}

double BattleFormula::RandomRange_double(double min, double max) {
    // Swapped bounds give the same range and still cost one draw.
    if (max < min) std::swap(min, max);
    const double v = min + (max - min) * draw().unit();
    if (std::abs(v - max) <= std::numeric_limits<double>::denorm_min()) return max;
    return v > max ? max : v < min ? min : v;
}

float BattleFormula::RandomRange_float(float min, float max) { return float(RandomRange_double(min, max)); }

int32_t BattleFormula::RandomRange_int(int32_t min, int32_t max) {
    return draw().next(std::min(min, max), std::max(min, max));
}

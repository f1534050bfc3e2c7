/*
 * Rounds doubles to 32-bit integers or to a number of decimals, with limits in place of integer
 * overflow.
 */
#include "engine/base/rounding.h"

#include <cmath>
#include <limits>

namespace {
int32_t clampToInt(double value) {
    // Has to come first: not-a-number fails both comparisons below and would reach the cast, which
    // is undefined for it.
    if (std::isnan(value)) return 0;
    if (value >= double(INT32_MAX)) return INT32_MAX;
    if (value <= double(INT32_MIN)) return INT32_MIN;
    return int32_t(value);
}
}  // namespace

int32_t roundToInt(double value) { return clampToInt(std::nearbyint(value)); }

double roundTo(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    const double scaled = value * scale;
    // From here on doubles have no such decimals left.
    return std::abs(scaled) < 1e16 ? std::nearbyint(scaled) / scale : value;
}

int32_t truncateToInt(double value) {
    return value == std::numeric_limits<double>::infinity() ? INT32_MIN : clampToInt(value);
}

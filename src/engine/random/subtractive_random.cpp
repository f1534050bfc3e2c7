/*
 * Fills a table of 55 numbers from a seed and draws each sample as the difference of two entries,
 * which then replaces one of them. The other draws are built on sample(), so how many samples are
 * taken, and in what order, is part of the result.
 */
#include "engine/random/subtractive_random.h"

#include <cstdlib>

#include "engine/base/error.h"
#include "engine/text/format.h"

namespace {
constexpr int32_t kModulus = INT32_MAX;
constexpr double kPerModulus = 4.656612875245797e-10;  // the double nearest to 1 / kModulus

int32_t folded(int32_t n) { return n < 0 ? n + kModulus : n; }
}  // namespace

// All of it is 32-bit arithmetic that wraps.
SubtractiveRandom::SubtractiveRandom(int32_t seed) {
    // INT32_MIN has no positive counterpart in 32 bits, so the modulus stands in for it.
    int32_t value = 161803398 - (seed == INT32_MIN ? kModulus : std::abs(seed)), next = 1;
    table_[55] = value;
    for (int i = 1; i < 55; i++) {
        // 21 and 55 share no factor, so i from 1 to 54 reaches each of the entries 1 to 54 once:
        // 21, 42, 8 and so on.
        int32_t& entry = table_[size_t(21 * i % 55)];
        entry = next;
        next = folded(value - next);
        value = entry;
    }
    for (int pass = 0; pass < 4; pass++)
        for (size_t i = 1; i < 56; i++) table_[i] = folded(table_[i] - table_[1 + (i + 30) % 55]);
}

int32_t SubtractiveRandom::sample() {
    if (++first_ == 56) first_ = 1;
    if (++second_ == 56) second_ = 1;
    int32_t value = table_[size_t(first_)] - table_[size_t(second_)];
    // Keeps samples at 2147483646 or less, so that unit() stays below 1.
    if (value == kModulus) value--;
    return table_[size_t(first_)] = folded(value);
}

double SubtractiveRandom::unit() { return sample() * kPerModulus; }

int32_t SubtractiveRandom::next(int32_t min, int32_t max) {
    if (min > max) throw GameError(format("random number from {0} to {1}: the range is upside down", min, max));
    // From INT32_MIN to INT32_MAX the range is 4294967295, which needs 64 bits.
    const int64_t range = int64_t(max) - min;
    if (range <= kModulus) return min + int32_t(unit() * double(range));
    // One sample is too coarse for the whole range: a second one decides the sign.
    int32_t wide = sample();
    if (sample() % 2 == 0) wide = -wide;
    // The sum runs from 0 to 4294967292 and the divisor is one more, so the share stays below 1
    // and max is excluded.
    const double share = (wide + 2147483646.0) / 4294967293.0;
    return int32_t(min + int64_t(share * double(range)));
}

int32_t SubtractiveRandom::next(int32_t count) { return next(0, count); }

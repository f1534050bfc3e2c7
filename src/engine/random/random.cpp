/*
 * Keeps two generators, made when first needed or seeded: one behind the Random functions and one
 * that only hands out seeds. Unless seed() came first, the shared one is seeded through
 * freshRandom(), so a fixed fresh seed also settles its numbers.
 */
#include "engine/random/random.h"

#include <algorithm>
#include <optional>
#include <random>

#include "engine/base/reset.h"

namespace {
std::optional<SubtractiveRandom> shared, freshSeeds;
const ResetStep reset([] { shared.reset(), freshSeeds.reset(); });

SubtractiveRandom& sharedRandom() {
    if (!shared) shared = freshRandom();
    return *shared;
}
}  // namespace

void Random::seed(int32_t seed) { shared = SubtractiveRandom(seed); }

// The largest sample is 2147483646, so the division can reach 1.
float Random::value() { return float(sharedRandom().sample() / 2147483646.0); }

float Random::range(float min, float max) { return min + value() * (max - min); }

int32_t Random::range(int32_t min, int32_t max) { return sharedRandom().next(std::min(min, max), std::max(min, max)); }

SubtractiveRandom freshRandom() {
    // The device is asked only for this first seed; the generators made later take theirs from the
    // sequence it starts.
    if (!freshSeeds) freshSeeds = SubtractiveRandom(int32_t(std::random_device()()));
    return SubtractiveRandom(freshSeeds->sample());
}

void setFreshSeed(int32_t seed) { freshSeeds = SubtractiveRandom(seed); }

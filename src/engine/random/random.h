#pragma once
#include "engine/random/subtractive_random.h"

// The generator that everything cosmetic shares. What must be repeatable has a SubtractiveRandom of its own.
class Random {
public:
    static void seed(int32_t seed);
    static float value();                            // from 0 to 1, both included
    static float range(float min, float max);        // both included
    static int32_t range(int32_t min, int32_t max);  // max excluded
};

// A new generator whose numbers differ at every call and, unless the run fixes the first seed, in every run.
SubtractiveRandom freshRandom();
void setFreshSeed(int32_t seed);

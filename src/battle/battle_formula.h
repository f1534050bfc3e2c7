#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "engine/base/list.h"
#include "engine/random/subtractive_random.h"

// The numbers of a battle: its one stream of random draws and its rounding. A battle is run again from its seed, so
// only battle logic may draw, always in the same order.
class BattleFormula {
public:
    // To the nearest whole number, halves to the even one. Every stat of the game becomes whole this way.
    static int32_t ToInt(double val);
    static float ToFloat(double val) { return float(val); }

    static void InitRandomSeed(int32_t serverSeed);
    // Forgets the seed and the count of draws; the generator stays.
    static void ResetRandomSystem();

    // One draw each, whatever the bounds.
    static double RandomRange_double(double min, double max);  // both included
    static float RandomRange_float(float min, float max);
    static int32_t RandomRange_int(int32_t min, int32_t max);  // the larger one excluded

    // One draw for every item but the last.
    template <class T>
    static void Shuffle(const List<T>& list) {
        for (size_t n = list.size(); n > 1; n--)
            std::swap(list.items()[size_t(draw().next(int32_t(n)))], list.items()[n - 1]);
    }

    static int32_t randomSeed;
    static int32_t randomTableCursor;  // draws since the seed was set
    static std::optional<SubtractiveRandom> _random;

private:
    static SubtractiveRandom& draw();  // counts; an error before the first seed
};

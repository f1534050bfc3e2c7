/*
 * Fills a table from a seed and then hands its numbers out in order, so that a seed and an index
 * are enough to repeat a sequence. Filling borrows the shared generator, which is seeded from the
 * clock again afterwards.
 */
#include "core/random_table.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/random/random.h"
#include "engine/time/date_time.h"

RandomTable::RandomTable(int seed, int size, Distribution dist) {
    constexpr int kUsualSize = 2000;
    if (size <= 1) {
        logError("Invalid random table size. Override with 2000");
        size = kUsualSize;
    }
    if (dist != Distribution::Uniform) logError("Not implemented yet!!");
    table.resize(size_t(size));
    Regenerate(seed);
}

void RandomTable::Regenerate(int newSeed) {
    randomSeed = newSeed;
    Random::seed(newSeed);
    std::ranges::generate(table, Random::value);
    randomIdx = 0;
    // What others draw from now on must not follow from the seed.
    const DateParts now = DateTime::now().parts();
    Random::seed(now.second + now.minute * 60 + now.hour * 3600 + now.ticks / 10'000);
}

// The new seed follows from the last entry, 0.4567 giving 456, so a chain of regenerations repeats
// as well.
void RandomTable::Regenerate() { Regenerate(int(table.back() * 1000)); }

float RandomTable::GetNextRandomNum() {
    if (randomIdx + 1 >= Size()) {
        randomIdx = 0;
        logWarning("Exhausted random numbers. Build bigger table or re-initialize it.");
    }
    return table[size_t(randomIdx++)];
}

int RandomTable::Range(int min, int max) {
    if (max < min) std::swap(min, max);
    // The cast drops the fraction: Range(0, 10) with 0.57 gives 5, and max itself comes up only
    // when the draw is exactly 1.
    return int(GetNextRandomNum() * float(max - min) + float(min));
}

float RandomTable::Range(float min, float max) {
    if (min > max) std::swap(min, max);
    return min + GetNextRandomNum() * (max - min);
}

void RandomTable::OverrideIdx(int idx) {
    if (idx < 0 || idx >= Size()) return logWarning("Invalid rand idx");
    logWarning("Overriding rand idx!");
    randomIdx = idx;
}

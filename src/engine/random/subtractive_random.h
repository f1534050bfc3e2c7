#pragma once
#include <array>
#include <cstdint>

// Knuth's subtractive generator. Battles, item rolls and scripts are repeated from a seed, on every machine, so its
// numbers may never change.
class SubtractiveRandom {
public:
    // A seed and its negative give the same numbers.
    explicit SubtractiveRandom(int32_t seed);

    int32_t sample();  // 0 to 2147483646
    double unit();     // from 0 up to but excluding 1

    // From min up to but excluding max; an empty range gives min and still takes its sample.
    int32_t next(int32_t min, int32_t max);
    // From 0 up to but excluding count.
    int32_t next(int32_t count);

private:
    std::array<int32_t, 56> table_{};  // entry 0 is never used
    int first_ = 0;
    int second_ = 21;
};

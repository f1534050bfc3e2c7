#pragma once
#include <cstdint>

// Chance on the server's side.
namespace dice {
void seed(uint64_t seed);  // for a world in which the same things happen again
int64_t below(int64_t n);  // 0 to n - 1; 0 for n below 1
double share();            // 0 to 1, without 1
}  // namespace dice

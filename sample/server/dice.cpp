#include "sample/server/dice.h"

#include <algorithm>
#include <random>

static std::mt19937_64& generator() {
    static std::mt19937_64 all{std::random_device()()};
    return all;
}

void dice::seed(uint64_t seed) { generator().seed(seed); }
int64_t dice::below(int64_t n) { return int64_t(generator()() % uint64_t(std::max<int64_t>(n, 1))); }
double dice::share() { return std::uniform_real_distribution<double>(0, 1)(generator()); }

#pragma once
#include <cstdint>

// To the nearest whole number, halves to the even one. Values beyond 32 bits give the nearest limit,
// not-a-number gives 0.
int32_t roundToInt(double value);
// The same to a number of decimals: roundTo(0.125, 2) is 0.12.
double roundTo(double value, int decimals);

// Without the fraction, as battles count: values beyond 32 bits give the nearest limit, but positive infinity the
// lowest one; not-a-number gives 0.
int32_t truncateToInt(double value);

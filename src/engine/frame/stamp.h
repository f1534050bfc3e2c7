#pragma once
#include <cstdint>

// Tells by its age what is newer: 100 ns since the start of the program, which nobody sets back. No two are equal.
int64_t newStamp();

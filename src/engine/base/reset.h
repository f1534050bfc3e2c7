#pragma once
#include <functional>

// Process-wide state registers how it returns to its start value, so that tests begin afresh:
//   static const ResetStep reset([] { instance = nullptr; });
struct ResetStep {
    explicit ResetStep(std::function<void()> step);
};
void resetAll();

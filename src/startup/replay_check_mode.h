#pragma once
#include "engine/base/text.h"

// The check that runs stored battles again.
class ReplayCheckMode {
public:
    static inline Text checkProblem;  // of the last battle; empty when it took the same course
};

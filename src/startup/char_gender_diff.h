#pragma once
#include "engine/base/list.h"

// Ids of avatar parts that differ by gender.
struct CharGenderDiff {
    List<int> FEMALE;
    List<int> MALE;
};

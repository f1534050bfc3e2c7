#pragma once
#include "engine/records/record.h"

// The order in which a computer player tries its skills while a condition holds. -1: no such condition.
struct AIByCondition {
    RECORD(AIByCondition)
    FIELD(double, hpRatioThreshold) = -1;
    FIELD(int, hpThreshold) = -1;
    FIELD(int, startTime) = -1;
    FIELD(int, endTime) = -1;
    FIELD(List<int>, aiOrder);
};

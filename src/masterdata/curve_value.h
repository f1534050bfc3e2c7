#pragma once

// The number of a curve at that step, or at the nearest one below it: a curve may have some steps only.
int curveValue(int type, int step, int otherwise = 0);

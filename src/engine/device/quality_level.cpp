/*
 * Keeps one number, 1 after a reset, and derives the frame time from it: 0 gives 1/30 second, any
 * other level 1/60.
 */
#include "engine/device/quality_level.h"

#include "engine/base/reset.h"

static int current = 1;
static const ResetStep reset([] { current = 1; });

int qualityLevel() { return current; }
void qualityLevel(int level) { current = level; }
double secondsPerFrame() { return current == 0 ? 1 / 30.0 : 1 / 60.0; }

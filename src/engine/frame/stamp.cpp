/*
 * Gives out real time in ticks, or the last stamp plus one when the clock has not moved on.
 */
#include "engine/frame/stamp.h"

#include <algorithm>

#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"
#include "engine/time/time_span.h"

static int64_t last = 0;
static const ResetStep reset([] { last = 0; });

int64_t newStamp() { return last = std::max(last + 1, TimeSpan::ofSeconds(GameClock::realTime()).ticks()); }

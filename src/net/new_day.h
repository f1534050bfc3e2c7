#pragma once

struct PlayLogLimit;

// Between midnight and the next call the player's counts are yesterday's.
bool isNewDay();
int usedTimes(const PlayLogLimit& limit);  // in its present period

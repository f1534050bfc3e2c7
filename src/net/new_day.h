#pragma once
#include <string>

class DateTime;
struct PlayLogLimit;

// Between midnight and the next call the player's counts are yesterday's.
bool isNewDay();
std::string serverDay();  // "2026/12/27", wherever the device is
std::string serverDay(DateTime time);
int usedTimes(const PlayLogLimit& limit);  // in its present period

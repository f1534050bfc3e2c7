#pragma once
#include <string>
#include <string_view>

class DateTime;
struct PlayLogLimit;

// The player came into the hall with the data of an earlier day: his next page or battle leads through a new log-in.
bool isNewDay();
std::string serverDay();  // "2026/12/27", wherever the device is
std::string serverDay(DateTime time);
int usedTimes(const PlayLogLimit& limit);  // in its present period
int usedToday(std::string_view counter);

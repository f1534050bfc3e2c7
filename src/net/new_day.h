#pragma once
#include <string>
#include <string_view>

class DateTime;
struct PlayLogLimit;

// The player has been in the lobby since yesterday: the next page that he opens leads through a new log-in.
bool isNewDay();
std::string serverDay();  // "2026/12/27", wherever the device is
std::string serverDay(DateTime time);
int usedTimes(const PlayLogLimit& limit);  // in its present period
int usedToday(std::string_view counter);

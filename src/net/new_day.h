#pragma once
#include <string>
#include <string_view>

class DateTime;
struct PlayLogLimit;

// The player came into the hall with the data of an earlier day: his next page or battle leads through a new log-in.
bool isNewDay();
std::string serverDay();  // "2026/12/27", wherever the device is
std::string serverDay(DateTime time);

// When a count of uses starts again.
enum class EndTimeType : int { None = -1, NextDay = 0, NextWeek = 1, NextMonth = 2 };
DateTime nextReset(EndTimeType type, DateTime now);  // the first one after a moment: midnight at the server
int usedTimes(const PlayLogLimit& limit);            // in its present period
int usedToday(std::string_view counter);

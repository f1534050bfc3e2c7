#pragma once
#include "sample/server/call.h"

// How often a player did what is limited by day, week or month. Rows of quests, shops and draws name their counter
// ("playLogKey"), its period and its limit.
namespace playLogs {
// When the present day, week or month ends, in milliseconds.
int64_t endOf(int period, int64_t now);
int count(Call& call, std::string_view key);
void add(Call& call, std::string_view key, int times, int period = 0);  // 0 a day, 1 a week, 2 a month
void forget(Call& call, std::string_view key);
// False when the row's limit is reached: the call is then refused.
bool use(Call& call, const Tables::Row& limited, int times = 1);
bool allows(Call& call, const Tables::Row& limited, int times = 1);
}  // namespace playLogs

#include "net/api_data.h"

#include "net/server_clock.h"

DEFINE_RECORD(APIData::Response)

void APIData::Response::timeTicks(int64_t milliseconds) {
    if (milliseconds > 0) ServerClock::SetServerTime(milliseconds);
}

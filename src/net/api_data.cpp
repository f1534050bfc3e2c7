#include "net/api_data.h"

#include "engine/base/reset.h"
#include "net/reply_time.h"
#include "net/server_clock.h"

DEFINE_RECORD(APIData::Response)

void APIData::Response::timeTicks(int64_t milliseconds) { takeReplyTime(milliseconds); }

static int64_t newest = 0;
static const ResetStep reset([] { newest = 0; });

void takeReplyTime(int64_t written) {
    if (written > 0 && !isOlderReply(written, newest)) ServerClock::SetServerTime(newest = written);
}

bool isOlderReply(int64_t written, int64_t other) {
    constexpr int64_t kLongestWay = 120'000;
    return written < other && other - written < kLongestWay;
}

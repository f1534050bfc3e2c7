/*
 * Sets the server clock from the time that replies carry. beginReply must come before the reply is
 * read, as takeReplyTime judges the time by when its request was asked.
 */
#include "net/api_data.h"

#include "engine/base/reset.h"
#include "engine/frame/stamp.h"
#include "net/reply_time.h"
#include "net/server_clock.h"

DEFINE_RECORD(APIData::Response)

void APIData::Response::timeTicks(int64_t milliseconds) { takeReplyTime(milliseconds); }

bool ReplyTime::renew(int64_t written, int64_t askedAt) {
    // A reply is refused only if it was asked before the last time was taken and also carries an
    // older time.
    if (askedAt < takenAt && written < writtenAt) return false;
    *this = {written, newStamp()};
    return true;
}

static ReplyTime clockTime;
static int64_t readAskedAt = 0;
static const ResetStep reset([] { clockTime = {}, readAskedAt = 0; });

void beginReply(int64_t askedAt) { readAskedAt = askedAt; }
void takeReplyTime(int64_t written) {
    constexpr TimeSpan kLongestWay = TimeSpan::ofSeconds(60);
    // The device may have slept meanwhile: then the clock itself knows better how late it is.
    if (clockTime.takenAt > 0 && newStamp() - readAskedAt > kLongestWay.ticks()) return;
    if (written > 0 && clockTime.renew(written, readAskedAt)) ServerClock::SetServerTime(written);
}

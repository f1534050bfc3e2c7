/*
 * Logs the milliseconds between points in the code. SetStart must come first, as a point without
 * it only logs an error; there is one shared start, so measurements cannot be nested.
 */
#include "core/test_time_span.h"

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"
#include "engine/time/date_time.h"

namespace {
DateTime last;  // unset before the start
const ResetStep reset([] { last = DateTime::unset(); });

std::string_view labelOf(std::string_view msg) { return msg.empty() ? "TestTimeSpan" : msg; }
}  // namespace

void TestTimeSpan::SetStart(std::string_view msg) {
    last = DateTime::now();
    logWarning(format("Start at {0:M/y HH:mm:ss} [{1}]", last, labelOf(msg)));
}

void TestTimeSpan::SetPoint(std::string_view msg) {
    if (last.isUnset()) return logError("Plz set start first.");
    const DateTime now = DateTime::now();
    const auto passed = int64_t((now - last).totalMilliseconds());
    // Each point becomes the start of the next: points 300 and 500 ms after the start log 300 and
    // 200.
    last = now;
    logWarning(format("Point at {1:M/y HH:mm:ss}, last to this passed: {2}(ms) [{0}]", labelOf(msg), now, passed));
}

/*
 * Writes log lines, colored on request, and keeps one stopwatch whose marks go to the log as
 * warnings. Its times are shared by all callers, so TimePassStart comes first, then events, then
 * TimePassEnd, which clears them.
 */
#include "core/misc_utilities.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"

namespace {
DateTime _timepass_start = DateTime::noEnd(), _timepass_last = DateTime::noEnd();  // not set
const ResetStep reset([] { _timepass_start = _timepass_last = DateTime::noEnd(); });
}  // namespace

void MiscUtilities::Log(std::string_view msg, std::string_view color) {
    logInfo(color.empty() ? std::string(msg) : format("<color={0}>{1}</color>", color, msg));
}

void MiscUtilities::TimePassStart() {
    _timepass_start = DateTime::now();
    logWarning("[TimePass] Start at: " + _timepass_start.toText());
}

void MiscUtilities::TimePassEvent(std::string_view eventLog, TimePassEventType type) {
    // After a reset or TimePassEnd there is nothing to measure from, so the event logs only this
    // warning.
    if (_timepass_start.isNoEnd()) return logWarning("[TimePass] Must Start First.");
    const DateTime now = DateTime::now();
    DateTime since = _timepass_start;
    if (type == TimePassEventType::SinceBeginning) {
        if (!_timepass_last.isNoEnd()) since = _timepass_last;
        _timepass_last = now;
    }
    logWarning(format("[TimePass] {0}: {1}(ms)", eventLog, (now - since).totalMilliseconds()));
}

void MiscUtilities::TimePassEnd() {
    logWarning("[TimePass] End at: " + DateTime::now().toText());
    // Must come before the times are cleared, or the event would find no start and refuse.
    TimePassEvent("End", TimePassEventType::SinceBeginning);
    _timepass_start = _timepass_last = DateTime::noEnd();
}

/*
 * Answers "now" with the machine's clock plus a lead, or with a fixed moment while the clock is
 * held. The machine's clock has a shift of its own, atomic because other threads read it too.
 */
#include "engine/time/device_clock.h"

#include <atomic>
#include <chrono>

#include "engine/base/reset.h"

namespace {
TimeSpan ahead;  // of the machine's clock
DateTime heldAt;
bool held = false;

const ResetStep reset([] { ahead = TimeSpan(), held = false; });

std::atomic<int64_t> moved;  // of the machine's clock itself, in ticks
}  // namespace

DateTime DeviceClock::now() { return held ? heldAt : machine() + ahead; }

DateTime DeviceClock::machine() {
    using namespace std::chrono;
    const auto sinceUnix =
        duration_cast<duration<int64_t, std::ratio<1, TimeSpan::kSecond>>>(system_clock::now().time_since_epoch());
    return DateTime::fromUnixMilliseconds(0) + TimeSpan::ofTicks(sinceUnix.count() + moved);
}

void DeviceClock::beginMachineAt(DateTime now) { moved += (now - machine()).ticks(); }

void DeviceClock::set(DateTime now) {
    // Both are written, so that the new time counts whether the clock is held or running.
    heldAt = now;
    ahead = now - machine();
}

void DeviceClock::hold() {
    // Read before held is set, since now() answers with heldAt from then on.
    heldAt = now();
    held = true;
}

void DeviceClock::advance(TimeSpan span) {
    if (held) heldAt += span;
}

#include "engine/time/device_clock.h"

#include <chrono>

#include "engine/base/reset.h"

namespace {
TimeSpan ahead;  // of the machine's clock
DateTime heldAt;
bool held = false;

const ResetStep reset([] { ahead = TimeSpan(), held = false; });

DateTime machineNow() {
    using namespace std::chrono;
    const auto sinceUnix =
        duration_cast<duration<int64_t, std::ratio<1, TimeSpan::kSecond>>>(system_clock::now().time_since_epoch());
    return DateTime::fromUnixMilliseconds(0) + TimeSpan::ofTicks(sinceUnix.count());
}
}  // namespace

DateTime DeviceClock::now() { return held ? heldAt : machineNow() + ahead; }

void DeviceClock::set(DateTime now) {
    heldAt = now;
    ahead = now - machineNow();
}

void DeviceClock::hold() {
    heldAt = now();
    held = true;
}

void DeviceClock::advance(TimeSpan span) {
    if (held) heldAt += span;
}

/*
 * Tells how far wall time is ahead of UTC, for a moment or for a wall time. A zone with minutes of
 * its own answers with them; the device's zone takes the fixed offset chosen for the run, or else
 * asks the C library, which goes by TZ.
 */
#include "engine/time/zone.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <string>

#include "engine/base/error.h"
#include "engine/base/reset.h"

namespace {
constexpr int kMachine = INT32_MIN;
int deviceOffset = kMachine;  // or a fixed one, in minutes

// The name that local time goes by; none gives back what the program was started with.
void machineZone(const std::string& name) {
    // Both are static, so TZ is read and copied once, before the first change overwrites it.
    static const char* const before = std::getenv("TZ");
    static const std::string original = before ? before : "";
    const std::string& wanted = name.empty() ? original : name;
    if (wanted.empty())
        unsetenv("TZ");
    else
        setenv("TZ", wanted.c_str(), 1);
    // localtime_r need not look at TZ by itself.
    tzset();
}

bool isDigit(char c) { return c >= '0' && c <= '9'; }

bool parseOffset(std::string_view s, int& minutes) {
    if (s.size() != 6 || (s[0] != '+' && s[0] != '-') || s[3] != ':') return false;
    for (const int i : {1, 2, 4, 5})
        if (!isDigit(s[size_t(i)])) return false;
    // "+05:30" gives 5 * 60 + 30 = 330.
    minutes = ((s[1] - '0') * 10 + s[2] - '0') * 60 + (s[4] - '0') * 10 + s[5] - '0';
    if (s[0] == '-') minutes = -minutes;
    return true;
}

const ResetStep reset([] { setDeviceZone(""); });
}  // namespace

int Zone::offsetAtUtc(int64_t seconds) const {
    if (minutes_ != kDevice) return minutes_;
    if (deviceOffset != kMachine) return deviceOffset;
    const time_t time = seconds;
    tm wall{};
    if (!localtime_r(&time, &wall)) return 0;
    return int(wall.tm_gmtoff / 60);
}

int Zone::offsetAtWallTime(int64_t seconds) const {
    constexpr int64_t day = 86400;
    const int before = offsetAtUtc(seconds - day), after = offsetAtUtc(seconds + day);
    // An hour that the clocks repeat counts as the first one; a skipped hour goes on in the old time.
    if (before == after || offsetAtUtc(seconds - before * 60) == before) return before;
    // Where clocks go from +60 to +120 at 01:00 UTC, a wall time of 02:30 fits neither: less 60 it
    // is 01:30 UTC, already at +120, and less 120 it is 00:30, still at +60. So the old offset
    // stays.
    return offsetAtUtc(seconds - after * 60) == after ? after : before;
}

void setDeviceZone(std::string_view zone) {
    int minutes = 0;
    if (parseOffset(zone, minutes)) {
        deviceOffset = minutes;
        return;
    }
    const std::string name(zone);
    // Checked before anything is changed, so a refused name leaves the zone as it was.
    const bool known =
        zone.empty() || zone == "UTC" ||
        (zone.find("..") == zone.npos && std::filesystem::is_regular_file("/usr/share/zoneinfo/" + name));
    if (!known)
        throw FormatError("zone \"" + name + "\": expected a name such as Asia/Taipei or an offset such as +08:00");
    // A fixed offset would go before the name.
    deviceOffset = kMachine;
    machineZone(name);
}

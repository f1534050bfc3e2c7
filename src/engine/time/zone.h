#pragma once
#include <cstdint>
#include <string_view>

// Where wall time is read: in the device's zone, or at a fixed distance from UTC.
class Zone {
public:
    constexpr Zone() = default;
    static constexpr Zone device() { return Zone(); }
    static constexpr Zone utc() { return minutes(0); }
    static constexpr Zone hours(int east) { return minutes(east * 60); }
    static constexpr Zone minutes(int east) { return Zone(east); }

    // How far wall time is ahead of UTC, in whole minutes; the moment is given in seconds since 1970.
    int offsetAtUtc(int64_t seconds) const;
    int offsetAtWallTime(int64_t seconds) const;

private:
    static constexpr int kDevice = INT32_MIN;
    explicit constexpr Zone(int minutes) : minutes_(minutes) {}
    int minutes_ = kDevice;
};

// Chooses the device's zone for this run: a name such as "Asia/Taipei", an offset such as "+08:00", or
// nothing for the machine's own. Anything else is a FormatError.
void setDeviceZone(std::string_view zone);

#pragma once
#include <string>

// Languages that a device may be set to; tables name them by number.
enum class DeviceLanguage : int {
    Other = 0,
    English = 1,
    TraditionalChinese = 2,
    SimplifiedChinese = 3,
    Japanese = 4,
    Korean = 5,
};

// What the program runs on. The command line and tests may choose other facts before anything is read.
struct Device {
    static constexpr int kPlatform = 11;  // the code that the game server knows, on a desktop too
    static constexpr const char* kPlatformName = "Android";
    static constexpr const char* kGameVersion = "1.0.0";  // the README tells when to raise it

    std::string id;  // stays the same for ever
    std::string operatingSystem;
    std::string gameVersion;
    DeviceLanguage language;
    int notch = 0;  // pixels at both short sides that something of the device may hide
};
Device& device();

// From a locale's name, such as "zh_TW.UTF-8" or "zh-TW".
DeviceLanguage languageOfLocale(std::string locale);

// While it is on, the screen does not switch itself off.
void keepScreenAwake(bool on);

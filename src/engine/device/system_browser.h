#pragma once
#include <functional>
#include <string>

// The device's own browser.
class SystemBrowser {
public:
    // Only http(s) addresses; anything else logs a warning and gives false.
    static bool open(const std::string& address);
    // Who gets the addresses from now on: tests and headless runs look at them instead.
    using Opener = std::function<bool(const std::string& address)>;
    static void opener(Opener opener);
};

#pragma once
#include <string>
#include <utility>
#include <vector>

// What the command line asks for.
struct Options {
    bool help = false;
    bool headless = false;
    bool realTime = false;
    bool replays = false;
    int width = 0, height = 0;  // 0: not said
    std::string language, data, world, server, zone, date, sdk, show, notch;
    int seed = -1;
    double later = 0;

    // What the player does by itself, in order: {"click", "startButton"}. The program ends after the last step.
    std::vector<std::pair<std::string, std::string>> steps;

    // Raises an error that names the option that is unknown or lacks its value.
    static Options read(int argc, char** argv);
    static const char* const kHelp;
};

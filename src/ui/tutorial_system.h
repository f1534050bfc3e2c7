#pragma once
#include <string_view>

struct TutorialButtonEvent {
    static constexpr std::string_view UI_GACHA = "GoGachaScene";
};

// The scripted tutorial. There is none yet, so it never runs.
class TutorialSystem {
public:
    static bool InTutorial() { return false; }
    static void SendEvent(std::string_view) {}
};

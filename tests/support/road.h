#pragma once
#include "tests/support/online.h"

// Plays the whole program by clicks, from its first scene on, as a player on a fresh device would.
class RoadTest : public OnlineTest {
protected:
    explicit RoadTest(const std::string& belongings = "");

    void launch();
    // Ends the program and starts it again on the same device.
    void restart();
    // From the launch to the title's start button, with the first settings if they are asked for.
    void reachStart();
    // From there to the lobby's hall, past what it shows by itself; or to the first of that.
    void reachLobby(bool readsPopUps = true);

    // Slides the piece of the captcha, from its left end at 0 to the right one at 1, and has it checked.
    static void answerCaptcha(float place);

    static bool isIn(std::string_view scene);
    static bool isShown(std::string_view name);
    // Of the dialog that is open; empty when there is none.
    static std::string message();
};

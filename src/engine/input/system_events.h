#pragma once
#include "engine/base/signal.h"
#include "engine/base/vector.h"

// What the system tells the window: fingers, mouse and keys go to Input.
class SystemEvents {
public:
    static Signal<bool> focusChanged;  // whether the program is in front now

    // Where typed characters appear, in pixels from the screen's lower left corner; a phone shows its keyboard.
    static void startTyping(const Rect& place);
    static void stopTyping();

    // Takes what came since the last frame.
    static void take();
};

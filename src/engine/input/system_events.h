#pragma once
#include "engine/base/signal.h"
#include "engine/base/vector.h"

// What the system tells the window: fingers, mouse and keys go to Input.
class SystemEvents {
public:
    static Signal<bool> focusChanged;  // whether the program is in front now

    static void startTyping();  // a phone shows its keyboard
    static void stopTyping();
    // Where typed characters appear, in pixels from the screen's lower left corner: input methods offer theirs beside
    // it.
    static void typesAt(const Rect& place);

    // Takes what came since the last frame.
    static void take();
    static void take(bool methodIsLate);  // whether the input method left a key unanswered meanwhile
};

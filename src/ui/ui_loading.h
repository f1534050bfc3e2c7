#pragma once

// The overlay that blocks the screen while the program waits. Opens and closes are counted.
class UILoading {
public:
    static void Open(int ver);
    static void Close(int ver);
    static void ResetAll();
    static int counterV0, counterV1;
};

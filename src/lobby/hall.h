#pragma once

// The lobby's hall without any page before it.
class Hall {
public:
    static bool IsHome();
    // A page closes, which may have been the last one.
    static void ShowWhenBack();
    static void GreetWhenBack();
};

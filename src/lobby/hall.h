#pragma once

class Object;

// The lobby's hall without any page before it.
class Hall {
public:
    static bool IsHome();
    static bool IsOpening(const Object& part);  // of a page that nobody has seen yet
    // A page closes, which may have been the last one.
    static void ShowWhenBack();
    static void GreetWhenBack();
};

#pragma once
#include <string>

// The system's clipboard; without a window the program's own.
class Clipboard {
public:
    static void text(const std::string& text);
    static std::string text();
};

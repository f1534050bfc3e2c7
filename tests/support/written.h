#pragma once
#include <string_view>

// A text that begins so is on the screen.
bool isWritten(std::string_view start);

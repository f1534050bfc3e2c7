#pragma once
#include <string>

#include "engine/text/text_tools.h"

// What a player has typed, such as a name, among texts with marks: "[b]" in it must not change how they look. An
// invisible blank keeps it from being a mark.
inline std::string typedText(std::string_view typed) { return replaceAll(typed, "[", "[\u200B"); }

#pragma once
#include <string>
#include <string_view>

#include "engine/base/text.h"

// The standard alphabet with "=" padding and no line breaks. Blanks and line ends around a text are accepted.
std::string toBase64(std::string_view bytes);
// Raises a FormatError when the text is not Base64.
std::string fromBase64(std::string_view text);
// None when the text is not Base64.
Text tryFromBase64(std::string_view text);

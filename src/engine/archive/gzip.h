#pragma once
#include <string>
#include <string_view>

#include "engine/base/text.h"

// One gzip stream without name and time, always packed in the same way: equal bytes give equal streams.
std::string gzip(std::string_view bytes);
// Raises a FormatError when the stream is damaged or breaks off.
std::string gunzip(std::string_view stream);

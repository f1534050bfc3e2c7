#pragma once
#include <string>
#include <string_view>

#include "engine/base/text.h"

// No file of the game comes near it; a small download that grows beyond it is refused.
constexpr size_t kLargestUnpacked = size_t(256) << 20;

// One gzip stream without name and time, always packed in the same way: equal bytes give equal streams.
std::string gzip(std::string_view bytes);
// Raises a FormatError when the stream is damaged, breaks off or grows too large.
std::string gunzip(std::string_view stream, size_t largest = kLargestUnpacked);

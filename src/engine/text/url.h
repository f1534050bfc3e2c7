#pragma once
#include <string>
#include <string_view>

#include "engine/base/map.h"

// A web address in its parts.
struct Url {
    std::string scheme;     // "https"
    std::string authority;  // "example.org:8080"
    std::string path;       // "/page", at least "/"
    // Decoded, in the order of the address; the values of a repeated key are joined by ",".
    Map<Text, Text> query;

    // A text that is no whole address is a FormatError with the reason.
    static Url parse(std::string_view text);
    // Without query and fragment.
    std::string page() const { return scheme + "://" + authority + path; }
};

// Only what would end a value or change it is encoded; plain values stay as they are.
std::string encodeQueryValue(std::string_view value);

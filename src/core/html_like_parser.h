#pragma once
#include <string>
#include <string_view>

// Tagged spans of long texts, which show or hide by the player's progress. The configuration says how tags look.
struct HTMLlikeParser {
    // Removes the tags and keeps what they enclose.
    static std::string KeepContent(std::string content, std::string_view tag);
    // Removes the spans, too, and puts the other text in their place.
    static std::string RemoveContent(std::string content, std::string_view tag, std::string_view replaceTo = "");
};

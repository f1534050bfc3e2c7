#pragma once
#include <string>
#include <string_view>

// Packs the battle's logs for the way to the server. Equal texts give equal packed texts.
class GZip {
public:
    static std::string CompressString(std::string_view text);
    // Raises a FormatError when the text was not packed by CompressString or is damaged.
    static std::string DecompressString(std::string_view packed);
};

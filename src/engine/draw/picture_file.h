#pragma once
#include <string_view>

// What a PNG or JPEG file says about itself, read without decoding it.
struct PictureFile {
    int width = 0, height = 0;

    // Raises FormatError for everything else, and for sizes that no screen can draw: a few bytes can ask for gigabytes.
    static PictureFile measure(std::string_view bytes);
    // Whether all of it is there, so that it can be decoded later. Of a JPEG that is not, a part can still be shown.
    static bool isWhole(std::string_view bytes);
};

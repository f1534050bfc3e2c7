#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A decoded picture: rows from the top, red, green, blue and alpha a byte each, colour not multiplied by alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), rgba(size_t(width) * size_t(height) * 4) {}

    // Reads a PNG or JPEG file; raises FormatError for anything else. May run on any thread.
    static Pixels decode(std::string_view file);
    // Whether the file is a PNG without damage; tells its size much sooner than decoding does.
    static bool measure(std::string_view file, int& width, int& height);
    std::string png() const;

    void flip();           // upside down
    void divideByAlpha();  // for what was drawn, whose colours are multiplied by alpha

    uint8_t* at(int x, int y) { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    const uint8_t* at(int x, int y) const { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
};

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
    std::string png() const;

    void flip();  // upside down
    // Before pictures are smoothed, so that transparent pixels lend no colour to an edge.
    void multiplyByAlpha();
    void divideByAlpha();   // for what was drawn
    Pixels halved() const;  // each pixel the average of four

    uint8_t* at(int x, int y) { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    const uint8_t* at(int x, int y) const { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
};

#pragma once
#include <vector>

#include "engine/draw/texture.h"

// A texture that glyphs are added to, one shelf above the next. A texture in use lives on with the texts that show
// it, so glyphs never move or vanish.
class GlyphPage : public Texture {
public:
    GlyphPage();

    struct Place {
        int x = 0, y = 0;
        bool found = false;
    };
    // Room for a glyph with a free pixel around it.
    Place take(int width, int height);
    // One byte a pixel: how much of it the glyph covers.
    void write(const Place& place, int width, int height, const uint8_t* rows, int pitch);

    Pixels pixels() const override;

protected:
    void upload(bool isNew) override;

private:
    std::vector<uint8_t> cover_;
    int x_ = 1, y_ = 1, shelf_ = 0;
    int firstStale_ = 0, endStale_ = 0;  // rows
};

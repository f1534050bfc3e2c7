/*
 * Packs glyph coverage into one texture of fixed size, shelf by shelf. take reserves a place,
 * write copies the glyph there and widens the range of stale rows, and upload sends these rows and
 * empties the range. The coverage stays in memory, so a new texture can be filled from it in full.
 */
#include "engine/text_print/glyph_page.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstring>

namespace {
constexpr int kWidth = 2048, kHeight = 1024;
}

GlyphPage::GlyphPage() : Texture(kWidth, kHeight), cover_(size_t(kWidth) * kHeight), firstStale_(kHeight) {
    name = "glyphs";
}

GlyphPage::Place GlyphPage::take(int width, int height) {
    // A full shelf ends at its tallest glyph plus a free row: after glyphs 12 and 15 high at y 1,
    // the next shelf is at 1 + 15 + 1 = 17.
    if (x_ + width + 1 > kWidth) {
        y_ += shelf_ + 1;
        x_ = 1, shelf_ = 0;
    }
    if (y_ + height + 1 > kHeight || width + 2 > kWidth) return {};
    const Place place{x_, y_, true};
    x_ += width + 1;
    shelf_ = std::max(shelf_, height);
    return place;
}

void GlyphPage::write(const Place& place, int width, int height, const uint8_t* rows, int pitch) {
    // Row by row, as the source may pad its rows to pitch bytes.
    for (int y = 0; y < height; y++)
        std::memcpy(&cover_[size_t(place.y + y) * kWidth + size_t(place.x)], rows + y * pitch, size_t(width));
    firstStale_ = std::min(firstStale_, place.y - 1);
    endStale_ = std::max(endStale_, place.y + height + 1);
    changed();
}

Pixels GlyphPage::pixels() const {
    Pixels pixels(kWidth, kHeight);
    std::ranges::fill(pixels.rgba, uint8_t(255));
    for (size_t i = 0; i < cover_.size(); i++) pixels.rgba[i * 4 + 3] = cover_[i];
    return pixels;
}

void GlyphPage::upload(bool isNew) {
    // Two parts, brightness and alpha: it then draws like any other picture at half the memory.
    const int first = isNew ? 0 : firstStale_, end = isNew ? kHeight : endStale_;
    std::vector<uint8_t> rows;
    rows.reserve(size_t(end - first) * kWidth * 2);
    for (size_t i = size_t(first) * kWidth; i < size_t(end) * kWidth; i++) rows.insert(rows.end(), 2, cover_[i]);
    if (isNew)
        glTexImage2D(GL_TEXTURE_2D, 0, GL_LUMINANCE_ALPHA, kWidth, kHeight, 0, GL_LUMINANCE_ALPHA, GL_UNSIGNED_BYTE,
                     rows.data());
    else
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, kWidth, end - first, GL_LUMINANCE_ALPHA, GL_UNSIGNED_BYTE,
                        rows.data());
    // The empty range: the next write lowers the first and raises the second.
    firstStale_ = kHeight, endStale_ = 0;
}

/*
 * Paints glyphs with FreeType and caches them by face, index, size and outline. image looks the
 * key up and otherwise calls paint, which puts plain glyphs on the newest shared page through
 * place and gives coloured ones a texture of their own. Pages, images and scale sit in one state:
 * a new scale or a reset drops all of it, and a fifth page drops the oldest with its images.
 * Textures still held elsewhere live on through their Shared pointers.
 */
#include "engine/text_print/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <unordered_map>

#include "engine/base/reset.h"
#include "engine/text_print/font_face.h"
#include "engine/text_print/free_type.h"
#include "engine/text_print/glyph_page.h"

namespace {
constexpr size_t kPages = 4;

struct Key {
    const FontFace* face;
    unsigned index;
    uint32_t size, outline;  // in 64ths of a pixel

    friend bool operator==(const Key&, const Key&) = default;
};
struct HashKey {
    // Unsigned overflow just wraps, and keys that collide are still told apart by ==.
    size_t operator()(const Key& k) const {
        return (reinterpret_cast<size_t>(k.face) + k.index * 0x9E3779B97F4A7C15ull + k.size * 0xC2B2AE3D27D4EB4Full +
                k.outline * 0x165667B19E3779F9ull) >>
               7;
    }
};

struct State {
    std::vector<Shared<GlyphPage>> pages;
    std::unordered_map<Key, GlyphImage, HashKey> images;
    float scale = 1;
};
State state;
const ResetStep reset([] { state = {}; });

void forgetOldestPage() {
    // Must run before the page is erased, as it compares with the front page. Coloured pictures
    // have their own texture and stay.
    std::erase_if(state.images, [&](const auto& entry) { return entry.second.texture == state.pages.front(); });
    state.pages.erase(state.pages.begin());
}

GlyphImage place(int width, int height, const uint8_t* rows, int pitch) {
    // Blanks have no pixels and take no room.
    if (width == 0 || height == 0) return {};
    GlyphPage::Place place;
    if (!state.pages.empty()) place = state.pages.back()->take(width, height);
    if (!place.found) {
        if (state.pages.size() == kPages) forgetOldestPage();
        state.pages.push_back(New<GlyphPage>());
        state.pages.back()->sharpScale = state.scale;
        place = state.pages.back()->take(width, height);
    }
    if (!place.found) return {};
    const Shared<GlyphPage>& page = state.pages.back();
    page->write(place, width, height, rows, pitch);
    const Vec2 whole{float(page->width()), float(page->height())};
    const Vec2 size{float(width), float(height)};
    return {page, {float(place.x) / whole.x, float(place.y) / whole.y, size.x / whole.x, size.y / whole.y}, size, {}};
}

FT_Glyph outlineOf(FT_Glyph glyph, uint32_t width) {
    static FT_Stroker stroker = nullptr;
    if (!stroker) FT_Stroker_New(freeType(), &stroker);
    FT_Stroker_Set(stroker, long(width), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Takes the outer border only and frees the glyph passed in, so the caller must go on with the
    // returned one.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    return glyph;
}

// Fonts with coloured pictures have them in a single size.
GlyphImage picture(const Key& key, FT_Face face) {
    if (FT_Select_Size(face, 0) != 0 || FT_Load_Glyph(face, key.index, FT_LOAD_COLOR) != 0) return {};
    const FT_Bitmap& b = face->glyph->bitmap;
    if (b.pixel_mode != FT_PIXEL_MODE_BGRA || b.width == 0 || b.rows == 0) return {};
    Pixels pixels(int(b.width), int(b.rows));
    for (int y = 0; y < pixels.height; y++)
        for (int x = 0; x < pixels.width; x++) {
            const uint8_t* from = b.buffer + y * b.pitch + x * 4;
            uint8_t* const to = pixels.at(x, y);
            // FreeType gives blue, green, red, alpha, with the colours already multiplied by
            // alpha, which divideByAlpha undoes below.
            to[0] = from[2], to[1] = from[1], to[2] = from[0], to[3] = from[3];
        }
    pixels.divideByAlpha();
    const float scale = float(key.size) / 64 / float(face->size->metrics.y_ppem);
    // The shown size is fixed before the pixels are halved. At 32 pixels and 128 an em the scale
    // is 0.25, so a picture 136 wide is shown 34 wide and halved to 68, then 34.
    const Vec2 size{float(pixels.width) * scale, float(pixels.height) * scale};
    while (float(pixels.width) >= size.x * 2) pixels = pixels.halved();  // or thin lines would flicker
    const Vec2 offset{float(face->glyph->bitmap_left) * scale, float(face->glyph->bitmap_top) * scale};
    return {New<Texture>(std::move(pixels)), {0, 0, 1, 1}, size, offset, true};
}

GlyphImage paint(const Key& key, FT_Face face) {
    if (FT_HAS_COLOR(face)) return key.outline ? GlyphImage() : picture(key, face);
    FT_Glyph glyph = nullptr;
    // At 72 dots an inch a point is a pixel, so the size in 64ths passes unchanged.
    if (FT_Set_Char_Size(face, 0, long(key.size), 72, 72) != 0 ||
        FT_Load_Glyph(face, key.index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0 ||
        FT_Get_Glyph(face->glyph, &glyph) != 0)
        return {};
    if (key.outline) glyph = outlineOf(glyph, key.outline);
    GlyphImage image;
    // Replaces the glyph by its bitmap and frees the old one; on failure the glyph stays, so
    // FT_Done_Glyph below frees whichever there is.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* painted = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& b = painted->bitmap;
        image = place(int(b.width), int(b.rows), b.buffer, b.pitch);
        image.offset = {float(painted->left), float(painted->top)};
    }
    FT_Done_Glyph(glyph);
    return image;
}
}  // namespace

void Glyphs::scale(float pixelsPerUnit) {
    // Written as a negation so that NaN is turned away too.
    if (state.scale == pixelsPerUnit || !(pixelsPerUnit > 0)) return;
    state = {};
    state.scale = pixelsPerUnit;
}
float Glyphs::scale() { return state.scale; }

const GlyphImage& Glyphs::image(const FontGlyph& glyph, float size, float outline) {
    static const GlyphImage none;
    if (!glyph.face || !glyph.face->handle()) return none;
    // Rounded to 64ths, so that nearly equal sizes share a picture: 13.3 becomes 851.
    const Key key{glyph.face, glyph.index, uint32_t(size * 64 + 0.5f), uint32_t(outline * 64 + 0.5f)};
    const auto found = state.images.find(key);
    if (found != state.images.end()) return found->second;
    GlyphImage image = paint(key, glyph.face->handle());  // may forget others
    // Looked up anew because paint may have erased entries. Failures are kept as empty images and
    // not tried again.
    return state.images[key] = std::move(image);
}

const GlyphImage& Glyphs::solid() {
    // The key without a face; image stores none like it, as it returns early when there is no
    // face.
    const Key key{};
    const auto found = state.images.find(key);
    if (found != state.images.end()) return found->second;
    const uint8_t rows[9] = {255, 255, 255, 255, 255, 255, 255, 255, 255};
    GlyphImage image = place(3, 3, rows, 3);
    // Only its middle, so that smoothing cannot reach the empty pixels around.
    const Vec2 middle = image.part.center();
    image.part = {middle.x, middle.y, 0, 0};
    return state.images[key] = std::move(image);
}

#pragma once
#include "engine/base/shared.h"
#include "engine/base/vector.h"
#include "engine/text_print/fonts.h"

class Texture;

// A painted glyph, in pixels; offset leads from the pen on the baseline to the picture's upper left corner, y up.
struct GlyphImage {
    Shared<Texture> texture;
    Rect part;
    Vec2 size, offset;
    bool hasColors = false;  // of its own
};

// Paints glyphs when they are first shown and keeps them. The oldest are forgotten when there are too many.
class Glyphs {
public:
    // Screen pixels a unit of the interface. Texts are sharpest at this scale; those painted before keep theirs.
    static void scale(float pixelsPerUnit);
    static float scale();

    // Sizes are in pixels; an outline is the glyph grown by that much. Valid until the next call.
    static const GlyphImage& image(const FontGlyph& glyph, float size, float outline);
    // A filled area, for lines under and through texts.
    static const GlyphImage& solid();
};

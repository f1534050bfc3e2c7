/*
 * Turns a sprite into up to nine quads, so that its corners keep their proportions while the edges
 * and the middle stretch. The first addSprite() cuts the area and the sprite's part of the texture
 * at matching places and pairs the pieces. The second builds the same quads aside and clips them
 * to the filled part, so a partial sprite is cut off and not squeezed.
 */
#include "engine/draw/sprite_quads.h"

#include <algorithm>

#include "engine/draw/clip.h"

namespace {
// Where the three parts of an axis begin and end.
struct Cuts {
    float at[4];
};
// With start 10, length 100, before 20, after 30 and shrink 1 the cuts are 10, 30, 80 and 110.
Cuts cuts(float start, float length, float before, float after, float shrink) {
    return {start, start + before * shrink, start + length - after * shrink, start + length};
}

Rect filledPart(const Rect& area, float fill, FillFrom from) {
    const float width = area.width * fill, height = area.height * fill;
    switch (from) {
        case FillFrom::Left:
            return {area.x, area.y, width, area.height};
        case FillFrom::Right:
            return {area.right() - width, area.y, width, area.height};
        case FillFrom::Bottom:
            return {area.x, area.y, area.width, height};
        case FillFrom::Top:
            return {area.x, area.top() - height, area.width, height};
    }
    return area;
}
}  // namespace

void addSprite(Quads& out, const Texture& texture, const Sprite& sprite, const Rect& area, Color color) {
    const Border& b = sprite.border;
    const Rect& from = sprite.rect;
    // One factor serves both axes, so corners keep their shape: borders of 30 + 30 in an area 30
    // wide give 0.5, or 15 each. The max avoids a division by zero without borders.
    const float shrink =
        std::min({1.f, area.width / std::max(1.f, b.left + b.right), area.height / std::max(1.f, b.bottom + b.top)});
    const Cuts x = cuts(area.x, area.width, b.left, b.right, shrink);
    const Cuts y = cuts(area.y, area.height, b.bottom, b.top, shrink);
    // The texture side is cut with full borders even when those on the area shrink.
    const Cuts u = cuts(from.x, from.width, b.left, b.right, 1);
    const Cuts v = cuts(from.y, from.height, b.top, b.bottom, 1);  // from the top, so backwards
    const float pixelWidth = 1 / float(texture.width()), pixelHeight = 1 / float(texture.height());
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            const Rect to{x.at[column], y.at[row], x.at[column + 1] - x.at[column], y.at[row + 1] - y.at[row]};
            // Borders of zero leave empty pieces; a sprite without borders ends up as its middle
            // quad alone.
            if (to.empty()) continue;
            // Rows count from the bottom and v from the top: row 0 takes the span from v.at[2] to
            // v.at[3].
            const float left = u.at[column], top = v.at[2 - row];
            out.add(to,
                    {left * pixelWidth, top * pixelHeight, (u.at[column + 1] - left) * pixelWidth,
                     (v.at[3 - row] - top) * pixelHeight},
                    color);
        }
}

void addSprite(Quads& out, const Texture& texture, const Sprite& sprite, const Rect& area, Color color, float fill,
               FillFrom from) {
    if (fill >= 1) return addSprite(out, texture, sprite, area, color);
    // Written this way, the test also stops a fill that is not a number.
    if (!(fill > 0)) return;
    Quads whole;
    addSprite(whole, texture, sprite, area, color);
    const Rect part = filledPart(area, fill, from);
    for (size_t i = 0; i < whole.corners.size(); i += 4) clipQuad(&whole.corners[i], part, out.corners);
}

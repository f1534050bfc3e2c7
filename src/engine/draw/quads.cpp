/*
 * Finds the upright rectangle around a run of vertices or around an area that an Affine has moved.
 */
#include "engine/draw/quads.h"

#include <algorithm>

Rect boundsOf(const Vertex* corners, size_t count) {
    if (count == 0) return {};
    // Starting from the first corner keeps the origin out of the result.
    Vec2 low{corners->x, corners->y}, high = low;
    for (const Vertex* c = corners; c != corners + count; c++) {
        low = {std::min(low.x, c->x), std::min(low.y, c->y)};
        high = {std::max(high.x, c->x), std::max(high.y, c->y)};
    }
    return Rect::between(low, high);
}

Rect placed(const Affine& to, const Rect& r) {
    const Vec2 corners[] = {to.point(r.low()), to.point({r.x, r.top()}), to.point({r.right(), r.y}),
                            to.point(r.high())};
    // After a turn any corner may be the outermost, so each axis is searched separately.
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    const auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::y);
    return Rect::between({left.x, low.y}, {right.x, high.y});
}

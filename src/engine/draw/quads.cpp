#include "engine/draw/quads.h"

#include <algorithm>

Rect boundsOf(const Vertex* corners, size_t count) {
    if (count == 0) return {};
    Vec2 low{corners->x, corners->y}, high = low;
    for (const Vertex* c = corners; c != corners + count; c++) {
        low = {std::min(low.x, c->x), std::min(low.y, c->y)};
        high = {std::max(high.x, c->x), std::max(high.y, c->y)};
    }
    return Rect::between(low, high);
}

#include "engine/toolkit/slices.h"

#include <algorithm>

Rect partOf(const Rect& p, Vec2 size) { return {p.x / size.x, p.y / size.y, p.width / size.x, p.height / size.y}; }

void addSliced(const Sprite& s, Vec2 textureSize, const Rect& area, Color color, Quads& out) {
    const Border& b = s.border;
    const float shrink =
        std::min({1.f, area.width / std::max(1.f, b.left + b.right), area.height / std::max(1.f, b.bottom + b.top)});
    // Columns from the left and rows from the top, on the screen and in the texture.
    const float x[] = {area.x, area.x + b.left * shrink, area.right() - b.right * shrink, area.right()};
    const float y[] = {area.top(), area.top() - b.top * shrink, area.y + b.bottom * shrink, area.y};
    const float u[] = {s.rect.x, s.rect.x + b.left, s.rect.right() - b.right, s.rect.right()};
    const float v[] = {s.rect.y, s.rect.y + b.top, s.rect.top() - b.bottom, s.rect.top()};
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            const Rect part = Rect::between({x[column], y[row + 1]}, {x[column + 1], y[row]});
            if (part.empty()) continue;
            out.add(part, partOf(Rect::between({u[column], v[row]}, {u[column + 1], v[row + 1]}), textureSize), color);
        }
}

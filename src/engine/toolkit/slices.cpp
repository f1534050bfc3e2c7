/*
 * Cuts pictures into quads in three ways: stretched between fixed borders, repeated, or with round
 * corners. The functions append to the list they are given and keep no state. On the screen y goes
 * up while in the texture it goes down, so each pairs the top of its area with the smallest v of
 * its part.
 */
#include "engine/toolkit/slices.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Rect partOf(const Rect& p, Vec2 size) { return {p.x / size.x, p.y / size.y, p.width / size.x, p.height / size.y}; }

void addSliced(const Sprite& s, Vec2 textureSize, const Rect& area, Color color, Quads& out) {
    const Border& b = s.border;
    // One factor for both axes keeps the corners in proportion. Borders of 20 on every side in an
    // area 30 wide and 100 high shrink by 30 / 40 = 0.75 to 15. The inner max avoids dividing by
    // zero where there are no borders.
    const float shrink =
        std::min({1.f, area.width / std::max(1.f, b.left + b.right), area.height / std::max(1.f, b.bottom + b.top)});
    // Columns from the left and rows from the top, on the screen and in the texture.
    const float x[] = {area.x, area.x + b.left * shrink, area.right() - b.right * shrink, area.right()};
    const float y[] = {area.top(), area.top() - b.top * shrink, area.y + b.bottom * shrink, area.y};
    // Not shrunk: a small area still shows the whole border, only smaller.
    const float u[] = {s.rect.x, s.rect.x + b.left, s.rect.right() - b.right, s.rect.right()};
    const float v[] = {s.rect.y, s.rect.y + b.top, s.rect.top() - b.bottom, s.rect.top()};
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            const Rect part = Rect::between({x[column], y[row + 1]}, {x[column + 1], y[row]});
            // A side without a border, or a middle that the borders have used up, needs no quad.
            if (part.empty()) continue;
            out.add(part, partOf(Rect::between({u[column], v[row]}, {u[column + 1], v[row + 1]}), textureSize), color);
        }
}

void addRepeated(const Rect& area, const Rect& cells, const Rect& part, Color color, Quads& out) {
    constexpr float kHair = 1e-3f;  // sums of shares miss a whole number by less than this
    const Vec2 scale{area.width / cells.width, area.height / cells.height};
    // Cells from 0.5 to 2.5 show half of repetition 0, all of 1 and half of 2. Without kHair, a
    // start of 1.9999 would add a sliver of repetition 1.
    for (float y = std::floor(cells.y + kHair); y < cells.top() - kHair; y++)
        for (float x = std::floor(cells.x + kHair); x < cells.right() - kHair; x++) {
            const Rect seen = Rect{x, y, 1, 1}.common(cells);
            out.add({area.x + (seen.x - cells.x) * scale.x, area.y + (seen.y - cells.y) * scale.y, seen.width * scale.x,
                     seen.height * scale.y},
                    {part.x + (seen.x - x) * part.width, part.y + (y + 1 - seen.top()) * part.height,
                     seen.width * part.width, seen.height * part.height},
                    color);
        }
}

void addRounded(const Rect& area, const Rect& part, float radius, Color color, Quads& out) {
    // Beyond half the shorter side the centres of the corners would pass each other.
    radius = std::clamp(radius, 0.f, std::min(area.width, area.height) / 2);
    const auto corner = [&](Vec2 at, uint32_t shade) {
        // The outer ring lies half a unit outside the area; clamped, it takes the picture's edge
        // and not what is next to it in the texture.
        const float right = std::clamp((at.x - area.x) / area.width, 0.f, 1.f);
        const float down = std::clamp((area.top() - at.y) / area.height, 0.f, 1.f);
        return Vertex{at.x, at.y, part.x + right * part.width, part.y + down * part.height, shade};
    };
    // Round it goes, so finely that no corner shows; the last unit fades out.
    const int steps = 1 + int(1.4f * std::sqrt(radius));
    const Vec2 centers[] = {{area.right() - radius, area.top() - radius},
                            {area.x + radius, area.top() - radius},
                            {area.x + radius, area.y + radius},
                            {area.right() - radius, area.y + radius}};
    std::vector<Vertex> inner, outer;
    for (int quarter = 0; quarter < 4; quarter++)
        for (int i = 0; i <= steps; i++) {
            const float angle = (float(quarter) + float(i) / float(steps)) * std::numbers::pi_v<float> / 2;
            const Vec2 way{std::cos(angle), std::sin(angle)};
            inner.push_back(corner(centers[quarter] + way * (radius - 0.5f), color.packed()));
            outer.push_back(corner(centers[quarter] + way * (radius + 0.5f), color.alpha(0).packed()));
        }
    const size_t count = inner.size();
    // A fan from the first corner, two triangles to a quad. With 6 steps there are 28 corners, so
    // 13 quads fill the inside.
    for (size_t i = 1; i + 1 < count; i += 2)
        out.corners.insert(out.corners.end(), {inner[0], inner[i], inner[i + 1], inner[std::min(i + 2, count - 1)]});
    for (size_t i = 0; i < count; i++) {
        // Wraps around, so that the last piece of the fading rim meets the first.
        const size_t next = (i + 1) % count;
        out.corners.insert(out.corners.end(), {inner[i], outer[i], outer[next], inner[next]});
    }
}

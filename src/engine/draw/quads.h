#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/matrix.h"
#include "engine/draw/color.h"

// u and v run from 0 to 1, from the texture's upper left corner.
struct Vertex {
    float x, y, u, v;
    uint32_t color;

    friend bool operator==(const Vertex&, const Vertex&) = default;
};

// Quads, four corners each: lower left, upper left, upper right, lower right. A triangle repeats its last corner.
class Quads {
public:
    std::vector<Vertex> corners;

    size_t count() const { return corners.size() / 4; }
    bool empty() const { return corners.empty(); }
    void clear() { corners.clear(); }

    // part is the area of the texture, from its upper left corner.
    void add(const Rect& area, const Rect& part, Color color) { add(area, part, color.packed(), color.packed()); }
    void add(const Rect& area, const Rect& part, uint32_t top, uint32_t bottom) {
        corners.insert(corners.end(), {{area.x, area.y, part.x, part.top(), bottom},
                                       {area.x, area.top(), part.x, part.y, top},
                                       {area.right(), area.top(), part.right(), part.y, top},
                                       {area.right(), area.y, part.right(), part.top(), bottom}});
    }

    // Turns, scales and moves all quads, for what does not stand straight.
    void place(const Affine& to) {
        for (Vertex& c : corners) {
            const Vec2 p = to.point({c.x, c.y});
            c.x = p.x, c.y = p.y;
        }
    }
};

Rect boundsOf(const Vertex* corners, size_t count);
// What lies around the area after it was turned, scaled and moved.
Rect placed(const Affine& to, const Rect& area);

/*
 * Turns a chain of points into quads with soft rims. The setters only clear isPainted_, and
 * drawList() calls paint() once for however many changes came before it. paint() drops repeated
 * neighbours, takes the sideways direction at each point from edgeAt(), and lays three strips side
 * by side along each stretch.
 */
#include "engine/effect/line.h"

#include <algorithm>

DEFINE_COMPONENT(Line)

void Line::points(const List<Vec2>& points) {
    points_ = points.copy();
    isPainted_ = false;
}

void Line::point(size_t index, Vec2 to) {
    while (points_.size() <= index) points_.add({}), isPainted_ = false;
    if (points_[index] == to) return;
    points_[index] = to;
    isPainted_ = false;
}

void Line::width(float width) {
    width_ = width;
    isPainted_ = false;
}

void Line::color(Color color) {
    color_ = color;
    isPainted_ = false;
}

const DrawList& Line::drawList() {
    if (!std::exchange(isPainted_, true)) paint();
    return list_;
}

namespace {

// The direction turned a quarter to the left, with length 1: (0,0) to (10,0) gives (0,1). The two
// points must differ, or it divides by zero.
Vec2 leftOf(Vec2 from, Vec2 to) {
    const Vec2 way = (to - from) / (to - from).length();
    return {-way.y, way.x};
}

// Where the edge of a line one unit wide on each side turns; sharp turns are cut off.
Vec2 edgeAt(const std::vector<Vec2>& points, size_t i) {
    const Vec2 before = leftOf(points[i ? i - 1 : 0], points[i ? i : 1]);
    const Vec2 after = i + 1 < points.size() ? leftOf(points[i], points[i + 1]) : before;
    const Vec2 sum = before + after;
    const float length = std::max(sum.length(), 0.5f);
    // The length becomes 2 / |sum|, which keeps the width through a turn: (0,1) and (-1,0) give
    // (-1,1). Below 0.5 it shrinks again, so no corner reaches beyond 4.
    return sum * 2 / (length * length);
}

}  // namespace

void Line::paint() {
    list_.clear();
    std::vector<Vec2> way = points_.items();
    way.erase(std::unique(way.begin(), way.end()), way.end());
    if (way.size() < 2) return;

    // The colour fades out over one unit at both sides, or slanting lines would have steps.
    const float middle = std::max(0.f, width_ / 2 - 0.5f), rim = width_ / 2 + 0.5f;
    // Width 4 gives -2.5, -1.5, 1.5 and 2.5.
    const float across[] = {-rim, -middle, middle, rim};
    const uint32_t full = color_.packed(), none = color_.alpha(0).packed();
    const uint32_t colors[] = {none, full, full, none};
    Quads quads;
    for (size_t i = 0; i + 1 < way.size(); i++) {
        const Vec2 from = edgeAt(way, i), to = edgeAt(way, i + 1);
        for (size_t side = 0; side < 3; side++) {
            const auto corner = [&](size_t point, Vec2 edge, size_t k) {
                const Vec2 at = way[point] + edge * across[k];
                quads.corners.push_back({at.x, at.y, 0, 0, colors[k]});
            };
            // Neighbouring stretches get the same edge at their common point, so no gap opens.
            corner(i, from, side), corner(i, from, side + 1), corner(i + 1, to, side + 1), corner(i + 1, to, side);
        }
    }
    list_.add(nullptr, nullptr, quads);
}

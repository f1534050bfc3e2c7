/*
 * Cuts quads to a rectangle and fades them towards its edges. clipQuad sends the four corners
 * through one cut per side and lays out what remains as quads again. fadeQuads uses it to split a
 * quad along the lines where fades begin, then scales the alpha of the new vertices by their
 * distance from the edges.
 */
#include "engine/draw/clip.h"

#include <algorithm>

namespace {
// Works byte by byte; with t from 0 to 1 no part can spill into its neighbour. 0 and 255 at t =
// 0.5 give 127.5, rounded to 128.
uint32_t mix(uint32_t from, uint32_t to, float t) {
    uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const float a = float(from >> shift & 255), b = float(to >> shift & 255);
        result |= uint32_t(a + (b - a) * t + 0.5f) << shift;
    }
    return result;
}

Vertex between(const Vertex& a, const Vertex& b, float t) {
    return {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.u + (b.u - a.u) * t, a.v + (b.v - a.v) * t,
            a.color == b.color ? a.color : mix(a.color, b.color, t)};
}

// A convex polygon; each side of the rectangle adds at most one corner to the four.
struct Polygon {
    Vertex corners[8];
    int count = 0;

    void add(const Vertex& v) {
        if (count < 8) corners[count++] = v;
    }
    // Keeps what lies where distance, measured inwards from an edge, is not negative.
    template <class Distance>
    Polygon cut(Distance distance) const {
        Polygon result;
        for (int i = 0; i < count; i++) {
            const Vertex &from = corners[i], &to = corners[(i + 1) % count];
            const float a = distance(from), b = distance(to);
            if (a >= 0) result.add(from);
            // The signs differ, so a - b is not zero. Distances 3 and -1 put the new corner at 3 /
            // 4 of the way.
            if ((a < 0) != (b < 0)) result.add(between(from, to, a / (a - b)));
        }
        return result;
    }
};
}  // namespace

void clipQuad(const Vertex* corners, const Rect& clip, std::vector<Vertex>& out) {
    Polygon p;
    for (int i = 0; i < 4; i++) p.add(corners[i]);
    p = p.cut([&](const Vertex& v) { return v.x - clip.x; });
    p = p.cut([&](const Vertex& v) { return clip.right() - v.x; });
    p = p.cut([&](const Vertex& v) { return v.y - clip.y; });
    p = p.cut([&](const Vertex& v) { return clip.top() - v.y; });
    // A fan around corner 0, two triangles to a quad. Five corners give 0 1 2 3 and 0 3 4 4, whose
    // repeated corner makes it a triangle; fewer than three give nothing.
    for (int i = 1; i + 1 < p.count; i += 2) {
        const int last = i + 2 < p.count ? i + 2 : i + 1;
        out.insert(out.end(), {p.corners[0], p.corners[i], p.corners[i + 1], p.corners[last]});
    }
}

uint32_t faded(uint32_t color, uint32_t alphaOf256) {
    return (color & 0xffffff) | ((color >> 24) * alphaOf256 >> 8) << 24;
}

// Colours run evenly over a quad, so each is cut where a fade begins.
void fadeQuads(const std::vector<Vertex>& quads, const Rect& clip, const EdgeFade& fade, std::vector<Vertex>& out) {
    const Rect whole =
        Rect::between(clip.low() + Vec2{fade.left, fade.bottom}, clip.high() - Vec2{fade.right, fade.top});
    const float xs[] = {clip.x, whole.x, whole.right(), clip.right()};
    const float ys[] = {clip.y, whole.y, whole.top(), clip.top()};
    // An edge without a fade has length 0 and counts as fully visible, which also avoids dividing
    // by zero.
    const auto share = [](float way, float length) { return length > 0 ? std::clamp(way / length, 0.f, 1.f) : 1; };
    for (size_t i = 0; i < quads.size(); i += 4) {
        const Rect bounds = boundsOf(&quads[i], 4);
        if (whole.contains(bounds)) {
            out.insert(out.end(), &quads[i], &quads[i] + 4);
            continue;
        }
        // Only what this quad appends is faded below; earlier vertices in out have their final
        // alpha.
        const size_t start = out.size();
        for (int part = 0; part < 9; part++) {
            const int x = part % 3, y = part / 3;
            const Rect area = Rect::between({xs[x], ys[y]}, {xs[x + 1], ys[y + 1]});
            if (!area.empty() && area.overlaps(bounds)) clipQuad(&quads[i], area, out);
        }
        for (size_t k = start; k < out.size(); k++) {
            Vertex& v = out[k];
            // Fades multiply where they meet: halfway into both the left and the bottom one leaves
            // 0.25, which is 64 of 256.
            const float alpha = share(v.x - clip.x, fade.left) * share(clip.right() - v.x, fade.right) *
                                share(v.y - clip.y, fade.bottom) * share(clip.top() - v.y, fade.top);
            v.color = faded(v.color, uint32_t(alpha * 256 + 0.5f));
        }
    }
}

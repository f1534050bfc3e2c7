#pragma once
#include "engine/draw/quads.h"

// How far in from the edges of a clip rectangle the picture fades.
struct EdgeFade {
    float left = 0, right = 0, bottom = 0, top = 0;
    friend bool operator==(const EdgeFade&, const EdgeFade&) = default;
};

// Appends what of a convex quad lies inside the rectangle, as quads.
void clipQuad(const Vertex* corners, const Rect& clip, std::vector<Vertex>& out);

// Appends quads that lie in the rectangle, more transparent towards the edges that fade.
void fadeQuads(const std::vector<Vertex>& quads, const Rect& clip, const EdgeFade& fade, std::vector<Vertex>& out);

// A vertex' colour with its alpha scaled; 256 leaves it.
uint32_t faded(uint32_t color, uint32_t alphaOf256);

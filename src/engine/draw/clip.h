#pragma once
#include "engine/draw/quads.h"

// Appends what of a convex quad lies inside the rectangle, as quads.
void clipQuad(const Vertex* corners, const Rect& clip, std::vector<Vertex>& out);

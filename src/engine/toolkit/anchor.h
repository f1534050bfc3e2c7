#pragma once
#include <limits>

#include "engine/base/ref.h"

class UIWidget;

// Ties edges of a widget to those of another rectangle. With both edges of an axis tied it stretches between them,
// with one it keeps its size, with none its place.
struct Anchor {
    static constexpr float kFree = std::numeric_limits<float>::quiet_NaN();

    Ref<UIWidget> to;  // none: the widget around it, or else the panel's window or the screen
    // Distances inwards from the same edge.
    float left = kFree, right = kFree, bottom = kFree, top = kFree;
    float reach = 1;  // where from left (0) to right (1) the right edge is tied: bars grow by it
};

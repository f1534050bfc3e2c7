#pragma once
#include "engine/draw/color.h"

// The light that a scene asks for. Drawings are painted with theirs, so nothing gets darker by it.
struct AmbientLight {
    static Color color;
};

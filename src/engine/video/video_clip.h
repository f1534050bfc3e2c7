#pragma once
#include "engine/draw/texture.h"

// A film. A single picture stands in for its frames.
struct VideoClip {
    Text name;
    Shared<Texture> picture;
};

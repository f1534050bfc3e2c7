#pragma once
#include <string_view>
#include <vector>

#include "engine/draw/color.h"

// A way to colour quads. Colours in the program are already multiplied by alpha; it may use the varyings color and
// uv, the sampler picture, pixel (the size of one texture pixel in uv), place (0 to 1 on the whole picture, from its
// upper left corner), its own properties, which are vec4, and the sampler of its mask.
struct Shader {
    struct Property {
        std::string_view name;
        Color start;
    };
    std::string_view name;
    std::string_view body;
    std::vector<Property> colors;
    bool additive = false;
    std::string_view mask = {};  // the name of a second texture

    static const Shader& plain();
    static const Shader* find(std::string_view name);
};

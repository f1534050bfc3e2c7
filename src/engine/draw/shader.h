#pragma once
#include <string_view>
#include <vector>

#include "engine/draw/color.h"

// A way to colour quads. Colours in the program are already multiplied by alpha; it may use the varyings color and
// uv, the sampler picture, pixel (the size of one texture pixel in uv) and its own properties, which are vec4.
struct Shader {
    struct Property {
        std::string_view name;
        Color start;
    };
    std::string_view name;
    std::string_view body;
    std::vector<Property> colors;
    bool additive = false;

    static const Shader& plain();
    static const Shader* find(std::string_view name);
};

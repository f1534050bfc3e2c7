#pragma once
#include <string_view>
#include <vector>

#include "engine/base/shared.h"
#include "engine/draw/color.h"

class Texture;
struct Shader;

// How quads are put on the picture: a shader and its colours. Quads without a material show their texture.
class Material {
public:
    // The names are in shader.cpp; an unknown one logs an error and shows the plain texture.
    explicit Material(std::string_view shader);
    // The one that templates share, as in material="Additive"; none when there is no such shader. Whoever changes
    // colours makes one of its own.
    static Shared<Material> byName(std::string_view shader);

    // By the property's name, such as "_Color". The shader ignores what it does not know.
    Color color(std::string_view property) const;
    void color(std::string_view property, Color color);

    // What a shader such as "SubClip" lays over the whole picture; none shows everything.
    const Shared<Texture>& mask() const { return mask_; }
    void mask(Shared<Texture> mask);

    unsigned long revision() const;
    const Shader& shader() const { return *shader_; }
    // In the order of the shader's properties.
    const std::vector<Color>& colors() const { return colors_; }

private:
    int indexOf(std::string_view property) const;

    const Shader* shader_;
    std::vector<Color> colors_;
    Shared<Texture> mask_;
    unsigned long revision_ = 0;
};

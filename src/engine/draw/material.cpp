/*
 * Keeps the colours and the mask for one shader and a revision that grows when they change.
 * colors_ is filled in the order of the shader's properties, so an index from indexOf fits both
 * lists.
 */
#include "engine/draw/material.h"

#include <algorithm>
#include <map>

#include "engine/base/log.h"
#include "engine/draw/gpu.h"
#include "engine/draw/shader.h"
#include "engine/draw/texture.h"

Material::Material(std::string_view name) : shader_(Shader::find(name)) {
    if (!shader_) {
        logError("no shader \"" + std::string(name) + "\"");
        shader_ = &Shader::plain();
    }
    for (const Shader::Property& p : shader_->colors) colors_.push_back(p.start);
}

Shared<Material> Material::byName(std::string_view shader) {
    static auto& known = *new std::map<const Shader*, Shared<Material>>();  // never freed: statics may hold one
    const Shader* const found = Shader::find(shader);
    if (!found) return nullptr;
    // The first request leaves an empty entry here, which the next line fills; later ones get the
    // same material.
    Shared<Material>& material = known[found];
    if (!material) material = New<Material>(shader);
    return material;
}

int Material::indexOf(std::string_view property) const {
    const auto& known = shader_->colors;
    for (size_t i = 0; i < known.size(); i++)
        if (known[i].name == property) return int(i);
    return -1;
}

Color Material::color(std::string_view property) const {
    const int i = indexOf(property);
    return i < 0 ? kWhite : colors_[size_t(i)];
}

void Material::color(std::string_view property, Color color) {
    const int i = indexOf(property);
    // Equality has a small tolerance, so a change of 0.000005 in one part is dropped and the
    // revision stays.
    if (i < 0 || colors_[size_t(i)] == color) return;
    colors_[size_t(i)] = color;
    revision_ = Gpu::nextRevision();
}

void Material::mask(Shared<Texture> mask) {
    mask_ = std::move(mask);
    // Newer than any revision of the old mask, so revision() does not fall back when the mask is
    // taken away.
    revision_ = Gpu::nextRevision();
}

unsigned long Material::revision() const { return mask_ ? std::max(revision_, mask_->revision()) : revision_; }

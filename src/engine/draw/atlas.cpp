#include "engine/draw/atlas.h"

Atlas::Atlas(Shared<Texture> texture, List<Sprite> sprites) : texture_(std::move(texture)), sprites_(sprites.copy()) {
    for (const Sprite& s : sprites_.items()) byName_.try_emplace(s.name, &s);
}

const Sprite* Atlas::find(std::string_view name) const {
    const auto found = byName_.find(name);
    return found == byName_.end() ? nullptr : found->second;
}

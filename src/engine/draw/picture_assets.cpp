#include "engine/base/error.h"
#include "engine/bundle/asset_source.h"
#include "engine/bundle/find_asset.h"
#include "engine/draw/atlas.h"

// An atlas is a table of its sprites beside the picture of the same name.

static const AssetLoader<Texture> textures({"png", "jpg"}, [](AssetFile file) {
    return Texture::load(std::move(file.bytes), file.name);
});

static const AssetLoader<Atlas> atlases({"atlas"}, [](AssetFile file) {
    const auto texture = file.source.load<Texture>(file.name);
    if (!texture) throw FormatError("its picture is missing");
    return Atlas::load(texture, file.bytes, file.name);
});

Shared<Texture> Texture::byName(std::string_view path) { return findAsset<Texture>(path); }
Shared<Atlas> Atlas::byName(std::string_view path) { return findAsset<Atlas>(path); }

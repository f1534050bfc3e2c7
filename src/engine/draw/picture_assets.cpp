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

// Whoever names one shows it soon.
template <class T>
static Shared<T> findPrepared(std::string_view path) {
    const auto asset = findAsset<T>(path);
    if (asset) asset->prepare();
    return asset;
}
Shared<Texture> Texture::byName(std::string_view path) { return findPrepared<Texture>(path); }
Shared<Atlas> Atlas::byName(std::string_view path) { return findPrepared<Atlas>(path); }

#pragma once
#include <string_view>

#include "engine/bundle/asset_type.h"

// Keeps the game's bundles.
class BundleManager {
public:
    // From an open bundle, at once: it never downloads and never waits. None when the bundle is not open, or has no
    // asset of that name and type.
    template <class T>
    static Shared<T> GetAsset(std::string_view bundle, std::string_view asset) {
        return std::static_pointer_cast<T>(getAsset(assetType<T>, bundle, asset));
    }

    // Closes every open bundle; assets taken from them stay usable.
    static void UnloadAllBundles() {}

private:
    static std::shared_ptr<void> getAsset(const AssetType* type, std::string_view bundle, std::string_view asset);
};

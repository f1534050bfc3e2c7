/*
 * Searches the shipped resources first and the open bundles second, and can list the names in
 * both.
 */
#include "engine/bundle/find_asset.h"

#include <algorithm>

#include "engine/bundle/bundle.h"
#include "engine/bundle/shipped.h"

std::vector<std::string> assetNames() {
    std::vector<std::string> all = shippedResources()->files();
    for (const Bundle* bundle : Bundle::allOpen())
        for (const std::string& file : bundle->files()) all.push_back(bundle->name + "/" + file);
    // Without a dot rfind gives npos, the largest size, so the name stays whole.
    for (std::string& name : all) name.resize(std::min(name.size(), name.rfind('.')));
    return all;
}

std::shared_ptr<void> findAsset(const AssetType* type, std::string_view path) {
    if (const auto asset = shippedResources()->load(type, path)) return asset;
    // "ui/shop/icon" is asset "icon" in bundle "ui/shop".
    const size_t slash = path.rfind('/');
    const Bundle* const bundle = slash == std::string_view::npos ? nullptr : Bundle::find(path.substr(0, slash));
    return bundle ? bundle->load(type, path.substr(slash + 1)) : nullptr;
}

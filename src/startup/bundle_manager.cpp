#include "startup/bundle_manager.h"

#include "engine/bundle/bundle.h"

std::shared_ptr<void> BundleManager::getAsset(const AssetType* type, std::string_view bundle, std::string_view asset) {
    const Bundle* const open = type && !asset.empty() ? Bundle::find(bundle) : nullptr;
    return open ? open->load(type, asset) : nullptr;
}

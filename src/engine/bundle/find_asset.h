#pragma once
#include <string_view>

#include "engine/bundle/asset_type.h"

// An asset by one path: a shipped resource, or else "bundle/asset" from an open bundle. None when there is neither.
std::shared_ptr<void> findAsset(const AssetType* type, std::string_view path);

// The names of all that there is, for messages about one that is missing.
std::vector<std::string> assetNames();

template <class T>
Shared<T> findAsset(std::string_view path) {
    return std::static_pointer_cast<T>(findAsset(assetType<T>, path));
}

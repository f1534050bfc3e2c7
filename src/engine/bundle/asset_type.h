#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/shared.h"

class AssetSource;

// A file that becomes an asset. What belongs to it, such as an atlas' picture, lies in the same source.
struct AssetFile {
    const AssetSource& source;
    std::string name;  // without the extension
    std::string bytes;
};

// How files with certain extensions become assets of one type.
struct AssetType {
    std::vector<std::string> extensions;
    std::function<std::shared_ptr<void>(AssetFile)> load;
    void (*prepare)(void* asset) = nullptr;  // for types with something to do before they are first shown
};

// Set once T is registered.
template <class T>
inline const AssetType* assetType = nullptr;

// Registers a type beside its code. The loader gives none, or raises an error, when the file is broken:
//     static const AssetLoader<TextAsset> loader({"txt", "json"}, [](AssetFile file) { return New<TextAsset>(...); });
template <class T>
struct AssetLoader : AssetType {
    template <class F>
    AssetLoader(std::vector<std::string> extensions, F load)
        : AssetType{std::move(extensions), [load](AssetFile file) { return Shared<T>(load(std::move(file))).ptr(); }} {
        if constexpr (requires(T& asset) { asset.prepare(); })
            prepare = [](void* asset) { static_cast<T*>(asset)->prepare(); };
        assetType<T> = this;
    }
    AssetLoader(const AssetLoader&) = delete;
};

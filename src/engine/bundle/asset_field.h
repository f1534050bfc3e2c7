#pragma once
#include "engine/bundle/find_asset.h"
#include "engine/records/type.h"

// Makes an asset a field that templates fill by its path:
//     template <> struct TypeOf<Shared<Texture>> : AssetField<Texture> {};
template <class T>
struct AssetField {
    static constexpr Type value{
        .kind = Kind::Parsed,
        .assign = &assignValue<Shared<T>>,
        .parse =
            [](void* to, std::string_view path) {
                auto& asset = *static_cast<Shared<T>*>(to);
                asset = path.empty() ? nullptr : findAsset<T>(path);
                return path.empty() || asset;
            },
        .print = [](const void*) { return std::string(); },
    };
};

/*
 * Makes txt, json and lua files loadable as text assets, read as UTF-8.
 */
#include "engine/bundle/text_asset.h"

#include "engine/base/utf8.h"
#include "engine/bundle/asset_type.h"

static const AssetLoader<TextAsset> loader({"txt", "json", "lua"}, [](AssetFile file) {
    return New<TextAsset>(textFromUtf8(std::move(file.bytes)));
});

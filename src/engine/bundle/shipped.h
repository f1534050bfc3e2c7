#pragma once
#include <string_view>

#include "engine/base/shared.h"
#include "engine/bundle/asset_source.h"

// What comes with the program, by path without extension: shippedResources()->load<TextAsset>("StaticData/Captions").
// The path's case does not matter.
Shared<AssetSource> shippedResources();

// The place of a shipped file, for what is not loaded as a whole, such as videos. None when there is no such file.
Text shippedFile(std::string_view pathWithExtension);

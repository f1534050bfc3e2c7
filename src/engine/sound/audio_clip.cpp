#include "engine/sound/audio_clip.h"

#include "engine/bundle/find_asset.h"

static const AssetLoader<AudioClip> loader({"ogg", "wav"}, [](AssetFile file) {
    return New<AudioClip>(AudioClip{file.name.substr(file.name.rfind('/') + 1), std::move(file.bytes)});
});

Shared<AudioClip> AudioClip::byName(std::string_view path) { return findAsset<AudioClip>(path); }

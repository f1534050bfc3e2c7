/*
 * Turns png and jpg assets into clips; a picture that cannot be loaded gives no clip.
 */
#include "engine/video/video_clip.h"

#include "engine/bundle/asset_type.h"

static const AssetLoader<VideoClip> loader({"png", "jpg"}, [](AssetFile file) {
    const auto picture = Texture::load(std::move(file.bytes), file.name);
    // A name without a slash stays whole, since npos + 1 is 0.
    return picture ? New<VideoClip>(VideoClip{file.name.substr(file.name.rfind('/') + 1), picture}) : nullptr;
});

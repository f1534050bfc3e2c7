#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/serial_data_info.h"

bool SerialDataInfo::GetSprite(const Ref<UISprite>& sprite, std::string_view atlasN, std::string_view spriteN) {
    if (!sprite) return false;
    if (!atlasN.empty()) {
        const auto atlas = FileManager::LoadIcon(atlasN);
        if (!atlas) return sprite->object().active(false), false;
        sprite->atlas(atlas);
    }
    sprite->spriteName(spriteN);
    sprite->object().active(sprite->isValid());
    return sprite->isValid();
}

void SerialDataInfo::GetTexture(const Ref<UITexture>& texture, std::string_view bundleN, std::string_view textureN) {
    if (!texture) return;
    const auto picture = FileManager::LoadTexture(bundleN, textureN);
    if (picture)
        texture->mainTexture(picture);
    else
        logWarning(format("Cannot find texture from {0}, name is {1}", bundleN, textureN));
    texture->object().active(picture != nullptr);
}

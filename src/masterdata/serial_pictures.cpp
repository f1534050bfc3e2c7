/*
 * Puts the pictures of a record on sprite and texture widgets, and hides a widget whose picture
 * cannot be found. Borders take the same path as other sprites, but with a second try: when the
 * record names no border or its own cannot be shown, the string configuration names one for the
 * rarity.
 */
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/config_data.h"
#include "masterdata/serial_data_info.h"

bool SerialDataInfo::GetSprite(const Ref<UISprite>& sprite, std::string_view atlasN, std::string_view spriteN) {
    if (!sprite) return false;
    // Without an atlas name the sprite keeps the atlas it has, and only the name within it
    // changes.
    if (!atlasN.empty()) {
        const auto atlas = FileManager::LoadIcon(atlasN);
        if (!atlas) return sprite->object().active(false), false;
        sprite->atlas(atlas);
    }
    sprite->spriteName(spriteN);
    // Validity is asked once atlas and name are both set, so that it judges the new picture and
    // not the previous one.
    sprite->object().active(sprite->isValid());
    return sprite->isValid();
}

void SerialDataInfo::GetBorder(const Ref<UISprite>& border, int rarity) const {
    if (borderAtlas.empty() || borderName.empty() || !GetBorder(border)) GetRareBorder(border, rarity);
}

void SerialDataInfo::GetRareBorder(const Ref<UISprite>& border, int rarity) {
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    GetSprite(border, config.GetConfig("ui_border_rare_atlas_" + toText(rarity)),
              config.GetConfig("ui_border_rare_sprite_" + toText(rarity)));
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

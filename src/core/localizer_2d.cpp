/*
 * Loads a picture whose name ends in the player's language and gives it to the target, if that is
 * a UITexture.
 */
#include "core/localizer_2d.h"

#include "core/file_manager.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/lang_maintain_data.h"

DEFINE_COMPONENT(Localizer2D)

void Localizer2D::onCreated() {
    langTag = LangMaintainData::GetLangTag();
    LoadLocalizer2D();
}

void Localizer2D::LoadLocalizer2D() {
    auto* const widget = dynamic_cast<UITexture*>(target.get());
    if (!widget) return;
    const std::string name = assetName + "_" + langTag;
    // With assetName logo and language en, logo_en is sought in "2D" first, then in bundleName.
    auto picture = FileManager::LoadTexture("2D", name);
    if (!picture) picture = FileManager::LoadTexture(bundleName, name);
    if (picture) widget->mainTexture(picture);
}

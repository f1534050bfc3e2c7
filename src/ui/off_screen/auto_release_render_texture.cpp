#include "ui/off_screen/auto_release_render_texture.h"

#include "engine/toolkit/ui_texture.h"
#include "ui/off_screen/render_texture_scene_manager.h"

DEFINE_COMPONENT(AutoReleaseRenderTexture)

void AutoReleaseRenderTexture::SetKey(Text newKey) {
    for (const auto& parent : realeaseChildWhenChangeKey)
        for (int i = parent ? parent->childCount() : 0; i-- > 0;) parent->child(i).destroy();
    // The same model once more is a second hold; a picture was made anew and has only this one.
    if (newKey != key || RenderTextureSceneManager::GetInstance()->holders(key) > 1) Release();
    key = std::move(newKey);
    UITexture* const widget = object().get<UITexture>();
    if (const auto picture = widget ? widget->mainTexture() : nullptr)
        widget->aspect(float(picture->width()) / float(picture->height()));
}

void AutoReleaseRenderTexture::Release() const {
    if (!key.empty()) RenderTextureSceneManager::GetInstance()->ReleaseRenderTextureSceneObject(key, false);
}

/*
 * Points Tex at RTSO's render texture, comparing each frame and assigning only when they differ.
 */
#include "ui/off_screen/ui_render_target_texture.h"

DEFINE_COMPONENT(UIRenderTargetTexture)

void UIRenderTargetTexture::onFrame() {
    if (Tex && RTSO && Tex->mainTexture() != Shared<Texture>(RTSO->GetRenderTexture()))
        Tex->mainTexture(RTSO->GetRenderTexture());
}

/*
 * Changes how textures are shown: one component steps through a sheet, one shifts a texture
 * steadily, and one gives a panel a mask. The first two work by setting the part of the texture
 * that the widget beside them shows.
 */
#include "ui/effects/picture_effects.h"

#include <algorithm>
#include <cmath>

#include "engine/frame/game_clock.h"
#include "engine/toolkit/ui_panel.h"

DEFINE_COMPONENT(AnimatedUV)
DEFINE_COMPONENT(FXRollingUV)
DEFINE_COMPONENT(TextureClipAdder)

void AnimatedUV::onFrame() {
    life += GameClock::frameTime();
    if (life <= playSpeed) return;
    life = 0;
    if (++count >= width * height) {
        count = 0;
        if (!isLoop) object().destroy();
    }
    // Texture heights count from the bottom but pictures from the top, so the line is turned
    // round. In a sheet of 4 by 2, picture 5 is column 1 of the lower line, at x 0.25 and y 0.
    const float x = 1 / float(std::max(1, width)), y = 1 / float(std::max(1, height));
    if (UITexture* const picture = object().get<UITexture>())
        picture->uvRect({float(count % width) * x, float(height - 1 - count / width) * y, x, y});
}

void FXRollingUV::onLateFrame() {
    // The offset runs on while the widget is disabled. The remainder keeps it below one texture
    // size, so it does not lose precision over time.
    uvOffset.x = std::fmod(uvOffset.x + uvAnimationRate.x * GameClock::frameTime(), 1.f);
    uvOffset.y = std::fmod(uvOffset.y + uvAnimationRate.y * GameClock::frameTime(), 1.f);
    UITexture* const picture = object().get<UITexture>();
    if (!picture || !picture->enabled()) return;
    if (materialIndex == 0 && textureName == "_MainTex")
        picture->uvRect({uvOffset.x, uvOffset.y, picture->uvRect().width, picture->uvRect().height});
    if (OverwriteOrderLayer) picture->depth(OrderLayer);
}

void TextureClipAdder::onFirstFrame() {
    UIPanel* const panel = object().get<UIPanel>();
    if (!panel) return object().active(false);
    const auto clipped = New<Material>("SubClip");
    clipped->mask(clipMask);
    panel->material(clipped);
}

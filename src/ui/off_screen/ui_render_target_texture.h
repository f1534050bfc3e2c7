#pragma once
#include "engine/toolkit/ui_texture.h"
#include "ui/off_screen/render_texture_scene_object.h"

// Shows in a page what stands before another object's camera.
class UIRenderTargetTexture : public Component {
    COMPONENT(UIRenderTargetTexture, Component)
public:
    SLOT(RenderTextureSceneObject, RTSO);
    SLOT(UITexture, Tex);

protected:
    void onFrame() override;
};

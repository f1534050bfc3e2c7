#pragma once
#include "engine/camera/camera.h"
#include "engine/draw/target_texture.h"
#include "engine/scene/slot.h"
#include "masterdata/card_data.h"

struct Card;

// A card with a camera of its own, far away from everything else.
class RenderTextureSceneObject : public Component {
    COMPONENT(RenderTextureSceneObject, Component)
public:
    static constexpr bool kEarly = true;  // its camera must not draw on the screen first

    FIELD(int, RenderTextureWidth) = 1024;  // -1, here and below: as large as the screen
    FIELD(int, RenderTextureHeight) = 512;
    FIELD(int, RenderTextureAntiAliasing) = 2;  // samples a pixel
    SLOT(Camera, camera);
    SLOT(Object, RTCharRoot);

    void ShowPicture(const CardData::Row& info, const Shared<Card>& card);
    void ShowModel(const CardData::Row& info);
    Ref<Object> GetItem() const { return item; }
    const Shared<TargetTexture>& GetRenderTexture() const { return renderTexture; }

protected:
    void onCreated() override;

private:
    Shared<TargetTexture> renderTexture;
    Ref<Object> item;  // what stands before the camera
};

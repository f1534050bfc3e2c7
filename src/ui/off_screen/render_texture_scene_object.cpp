/*
 * Makes a render texture and sets it as the camera's target on creation, then puts a card's
 * picture or model under RTCharRoot for that camera to draw. Both ways keep what they made in
 * item, which stays as it was when nothing could be opened or loaded.
 */
#include "ui/off_screen/render_texture_scene_object.h"

#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/draw/screen.h"
#include "engine/motion/animation_player.h"
#include "engine/template/template.h"
#include "masterdata/card_information.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(RenderTextureSceneObject)

void RenderTextureSceneObject::onCreated() {
    const int width = RenderTextureWidth == -1 ? Screen::width() : RenderTextureWidth;
    const int height = RenderTextureHeight == -1 ? Screen::height() : RenderTextureHeight;
    renderTexture = New<TargetTexture>(width, height, RenderTextureAntiAliasing);
    // The texture is made before this check, so GetRenderTexture has one to return even without a
    // camera.
    if (!camera) return logWarning("Render Texture Scene : Missing Camera");
    camera->target = renderTexture;
}

void RenderTextureSceneObject::ShowPicture(const CardData::Row& info, const Shared<Card>& card) {
    if (const auto viewer = CharacterCardCG::Open(info, card, RTCharRoot)) item = viewer->object();
}

void RenderTextureSceneObject::ShowModel(const CardData::Row& info) {
    const auto model = info->Get3DModel();
    if (!model) return;
    item = model->make(RTCharRoot);
    // The player is optional: a model without one is still shown, just without the idle animation.
    if (AnimationPlayer* const player = item->getInChildren<AnimationPlayer>())
        player->play(ProjectConfig::MAP_CHAR_ANIMATE_NAME_IDLE);
    item->active(true);
}

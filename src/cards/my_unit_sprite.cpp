/*
 * Holds what the parts of the figure display share: colours, material, clearing, depth and the
 * shadow look. onLateFrame compares the setting with shadowed_, the figure now drawn black, and
 * recolours only on a difference.
 */
#include "cards/my_unit_sprite.h"

#include "core/client_config.h"
#include "engine/figure/figure.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tweener.h"

DEFINE_COMPONENT(MyUnitSprite)

void MyUnitSprite::OpenTweener() {
    // onDisabled switches the tweener off, so it is enabled again before the restart.
    tweener->enabled(true);
    tweener->restart();
}

void MyUnitSprite::SetZAxisByIndex(int index) {
    const Vec3 place = object().position();
    // Index 3 gives a z of 30; x and y stay as they are.
    object().position({place.x, place.y, float(index * 10)});
}

void MyUnitSprite::SetColor(Color color) {
    sprite->color(color);
    texture->color(color);
    if (skeletonChar && skeletonChar != shadowed_) skeletonChar->color(color);  // a shadow stays black
}

void MyUnitSprite::SetImgColor(Color color) { sprite->color(color); }

void MyUnitSprite::SetMaterial(const Shared<Material>& material) {
    texture->material(material);
    if (skeletonChar) skeletonChar->material(material);
}

void MyUnitSprite::Clear() {
    Clear_small();
    Clear_sd(skeletonBattleChar);
    Clear_big();
}

void MyUnitSprite::onLateFrame() {
    if (skeletonBattleChar) skeletonBattleChar->outline(hasOutline_battleChar ? outlineColor_battleChar : kTransparent);
    if (!skeletonChar) return;
    const bool isShadow = ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode);
    // Equal means that the figure already looks as the setting asks. A newly loaded one differs
    // from shadowed_, so in shadow mode it turns black at its first late frame.
    if (isShadow == (shadowed_ == skeletonChar)) return;
    shadowed_ = isShadow ? skeletonChar : nullptr;
    skeletonChar->color(isShadow ? kBlack : kWhite);
    skeletonChar->outline(isShadow ? Color{0.29f, 0.28f, 0.86f} : kTransparent);
}

void MyUnitSprite::onDisabled() {
    tweener->enabled(false);
    if (skeletonCharAutoDestroyWhenDisable) emptyBig();
}

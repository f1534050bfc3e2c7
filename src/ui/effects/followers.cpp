/*
 * Ties objects to others by place, size, or drawing order and layer. The followers copy the place
 * in each frame, while the effect layers are adopted once, when the component is enabled.
 */
#include "ui/effects/followers.h"

#include <algorithm>

DEFINE_COMPONENT(UIFollower)
DEFINE_COMPONENT(FollowingShadow)
DEFINE_COMPONENT(FxLayerControlByParent)
DEFINE_COMPONENT(CameraRotateAround)

void UIFollower::onLateFrame() {
    if (target) object().worldPosition(target->worldPosition());
}

void FollowingShadow::onFrame() {
    if (!Following) return;
    object().worldPosition(Following->worldPosition());
    const Vec3 place = object().position();
    // Held just above zero height, whatever height the figure has.
    object().position({place.x, 0.001f, place.z});
    // The height is the figure's own position, not the world one. At 0 the scale is 0.65, at 4 it
    // is 0.39, and from 10 on it is 0.
    object().scale(0.065f * std::max(0.f, 10 - Following->position().y));
}

void FxLayerControlByParent::onEnabled() {
    const Object* const around = object().parent();
    const Ref<Drawable> owner = target ? Ref<Drawable>(target) : around ? around->getInParents<Drawable>() : nullptr;
    // Adopting twice would add the owner's order twice: an effect of order 2 below an owner of 5
    // becomes 7, then 12. Without an owner the flag stays false, so the next enabling tries again.
    if (isInitialize || !owner) return;
    isInitialize = true;
    const auto adopt = [&](Particles& effect) {
        if (needAutoSetOrder) effect.sortingOrder(effect.sortingOrder() + owner->sortingOrder());
        if (needAutoSetLayer) effect.object().layer(owner->object().layer());
    };
    if (nodes.empty()) return object().eachInChildren<Particles>(adopt);
    for (const auto& effect : nodes)
        if (effect) adopt(*effect);
}

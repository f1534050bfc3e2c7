/*
 * Sets the skin and animations of the standing figure and plays its simple gestures. The skin and
 * animations stored by SetSkeletonInit wait until a figure has been loaded and are then applied
 * through ChangeSkinAndAnimate, which the voice lines also use to change the face.
 */
#include "cards/my_unit_sprite.h"
#include "core/project_config.h"
#include "engine/figure/figure.h"
#include "ui/tiles/skeleton_skin_helper.h"

void MyUnitSprite::SetSkeletonInit(Text skin, List<Text> animations) {
    init_skin = std::move(skin);
    init_animate = std::move(animations);
}

void MyUnitSprite::ChangeSkinAndAnimate(const Text& skin, List<Text> animations) {
    if (!skeletonChar || !skeletonChar->data()) return;
    Figure& figure = *skeletonChar;
    // An empty list means the usual pair, wink on track 0 and idle on track 1. If the figure has
    // only one of them, that one plays alone.
    if (animations.empty()) {
        animations = {};
        for (const Text& usual : {wink_, idle_})
            if (figure.hasAnimation(usual)) animations.add(usual);
    }
    if (animations.size() < 2) {
        figure.animation(animations.empty() ? idle_ : animations[0]);
    } else {
        figure.mix(animations[0], animations[1], 1);
        figure.mix(animations[1], animations[0], 1);
        // The first two animations run together and further ones are ignored. A track that already
        // plays the right one is left alone, so it doesn't jump back to its start.
        for (const int track : {0, 1})
            if (figure.animation(track) != animations[size_t(track)])
                figure.play(track, animations[size_t(track)], true);
    }
    // A main character's skin is put together by its helper, so the wish is handed over as Mood.
    if (mainCharHelper_big && mainCharHelper_big->Skeleton.get() == &figure) {
        mainCharHelper_big->Mood = skin;
        return mainCharHelper_big->Refresh();
    }
    SetSkinCheck(figure, !skin.empty() ? skin : !skin_.empty() ? skin_ : Text(ProjectConfig::CHAR_SKIN_NAME));
}

bool MyUnitSprite::SetSkinCheck(Figure& figure, const Text& skin) { return figure.skin(skin); }

void MyUnitSprite::AttackAnimation() {
    if (skeletonChar) skeletonChar->animation(ProjectConfig::CHAR_ANIMATE_NAME_ATK);
}
void MyUnitSprite::WoundAnimation() {
    if (skeletonChar) skeletonChar->animation("wound");
}

void MyUnitSprite::CheerAnimation() {
    for (const Ref<Figure>& figure : {skeletonChar, skeletonBattleChar}) {
        if (!figure || !figure->hasAnimation("cheer")) continue;
        figure->clear();
        figure->play(0, "cheer", true);
    }
}

void MyUnitSprite::LookAside() {
    for (const Ref<Figure>& figure : {skeletonChar, skeletonBattleChar})
        if (figure) figure->play(2, "aside", true);
}

/*
 * Puts four motions on an animation player under fixed names and starts the idle one. DoAnimate
 * plays another by name and returns to idle.
 */
#include "battle/screen/actor_3d.h"

#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(Actor3D)

void Actor3D::onFirstFrame() {
    if (!AnimClips) return;
    AnimClips->add(AnimationIdle, "Idle");
    AnimClips->add(AnimationAction, "Action");
    AnimClips->add(AnimationBeenAttacked, "BeenAttacked");
    AnimClips->add(AnimationInCutin, "InCutin");
    AnimClips->play("Idle");
}

Routine Actor3D::DoAnimate(std::string name) {
    IsHit = false;
    const auto clip = AnimClips ? AnimClips->find(name) : nullptr;
    if (!clip) co_return;
    AnimClips->crossFade(name, 0.2f);
    AnimClips->queue("Idle", 0.3f);
    for (float passed = 0; passed < clip->seconds; passed += GameClock::frameTime()) co_await Wait::frame();
    // A hit flagged during the motion is dropped here, so it must be read while the motion runs.
    IsHit = false;
    co_await Wait::frame();
}

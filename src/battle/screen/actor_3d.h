#pragma once
#include "engine/motion/animation_player.h"
#include "engine/scene/slot.h"

// A unit that is shown as a model of its own, with four motions.
class Actor3D : public Component {
    COMPONENT(Actor3D, Component)

public:
    FIELD(Shared<AnimationClip>, AnimationIdle);
    FIELD(Shared<AnimationClip>, AnimationAction);
    FIELD(Shared<AnimationClip>, AnimationBeenAttacked);
    FIELD(Shared<AnimationClip>, AnimationInCutin);
    SLOT(AnimationPlayer, AnimClips);
    OPERATION(HitCallback)

    bool IsHit = false;
    void HitCallback() { IsHit = true; }  // for an event of its motions

    // "Action", "BeenAttacked" ...; ends with the motion, at once where there is none.
    Routine DoAnimate(std::string name);

protected:
    void onFirstFrame() override;
};

#pragma once
#include "engine/motion/animation_clip.h"

// A clip on its way. One that does not loop stays at its last moment.
struct ClipRun {
    Shared<AnimationClip> clip;
    bool loops = false;
    float time = 0;  // seconds
    size_t nextEvent = 0;

    static ClipRun from(Shared<AnimationClip> clip, bool loops, float time = 0);

    // Goes on and gives what happened on the way, in order.
    std::vector<const AnimationEvent*> advance(float seconds);
    bool isOver() const { return !loops && time >= clip->seconds; }
};

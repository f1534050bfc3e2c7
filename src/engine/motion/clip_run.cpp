/*
 * Moves a clip's time forward and gathers the events it passes, relying on them being sorted by
 * time; nextEvent is the index of the first one not yet passed.
 */
#include "engine/motion/clip_run.h"

#include <algorithm>

ClipRun ClipRun::from(Shared<AnimationClip> clip, bool loops, float time) {
    const auto next = std::ranges::lower_bound(clip->events, time, {}, &AnimationEvent::at);
    const size_t nextEvent = size_t(next - clip->events.begin());
    return {std::move(clip), loops, time, nextEvent};
}

std::vector<const AnimationEvent*> ClipRun::advance(float seconds) {
    std::vector<const AnimationEvent*> passed;
    // A looping clip of 2 seconds at 1.9 that goes on by 0.3 reaches 2.2, passes its last events,
    // then wraps to 0.2 and begins again with event 0.
    for (time += seconds;; time -= clip->seconds, nextEvent = 0) {
        for (; nextEvent < clip->events.size() && clip->events[nextEvent].at <= time; nextEvent++)
            passed.push_back(&clip->events[nextEvent]);
        if (!loops || time < clip->seconds) break;
    }
    if (!loops) time = std::min(time, clip->seconds);
    return passed;
}

/*
 * Describes the fields read from a clip's JSON, with defaults for those left out; clip() checks
 * them and turns them into an AnimationClip.
 */
#pragma once
#include "engine/motion/animation_clip.h"
#include "engine/records/record.h"

// A clip as its file has it.
struct ClipRecord {
    struct Event {
        RECORD(Event)
        FIELD(float, at) = 0;
        FIELD(Text, name);
        FIELD(Text, text);
    };

    RECORD(ClipRecord)
    FIELD(float, seconds) = 1;
    FIELD(bool, loops) = false;
    FIELD(Map<Text, List<List<float>>>, curves);
    FIELD(List<Shared<Event>>, events);

    Shared<AnimationClip> clip(std::string_view name) const;
};

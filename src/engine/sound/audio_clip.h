#pragma once
#include <memory>
#include <string>

#include "engine/base/shared.h"
#include "engine/base/text.h"

struct Mix_Chunk;

// A sound or a piece of music, as it is stored.
struct AudioClip {
    Text name;
    std::string file;
    double length = 0;                   // seconds
    std::shared_ptr<Mix_Chunk> samples;  // the loudspeaker's, once it was heard

    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<AudioClip> byName(std::string_view path);
    // How long an .ogg or .wav file plays. Raises an error when it is neither.
    static double lengthOf(std::string_view file);
};

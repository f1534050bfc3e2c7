#pragma once
#include <string>

#include "engine/base/shared.h"
#include "engine/base/text.h"

// A sound or a piece of music, as it is stored.
struct AudioClip {
    Text name;
    std::string file;

    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<AudioClip> byName(std::string_view path);
};

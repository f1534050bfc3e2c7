#pragma once
#include <string>

#include "engine/base/text.h"

// A sound or a piece of music, as it is stored.
struct AudioClip {
    Text name;
    std::string file;
};

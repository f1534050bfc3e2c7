#pragma once
#include <string_view>

#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/sound/audio_clip.h"

// Plays the short sounds of the interface. There is no sound device yet: it only knows what it would have played.
class SystemSFX {
public:
    static SystemSFX* GetInstance();
    void Play(std::string_view clipName) { lastPlayed = clipName; }
    void Play(const Shared<AudioClip>& clip) { lastPlayed = clip ? clip->name : Text(); }

    Text lastPlayed;
};

#pragma once
#include <string>

#include "engine/sound/audio_clip.h"

// A silent clip.
Shared<AudioClip> soundOf(const char* name, double seconds);
// A .wav file that claims to be that long, for what only reads its head.
std::string soundFile(char seconds);
// What the player hears now, with its volumes: "lobby 0.8, click 0.5".
std::string heard();

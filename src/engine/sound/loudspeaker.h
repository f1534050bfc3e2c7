#pragma once
#include "engine/base/shared.h"

struct AudioClip;

// The device's sound output. Nothing here waits; without a device everything stays silent and is no error.
class Loudspeaker {
public:
    // False, with a log line, when there is no device.
    static bool open();
    static void close();

    // Something that sounds; 0 for nothing, and for what has just begun to sound anyway. One that has ended or was
    // stopped may still be named.
    using Sound = int;
    struct Manner {
        float volume = 1, pitch = 1;
        bool loops = false;
    };
    static Sound start(const Shared<AudioClip>& clip, const Manner& manner);
    static void volume(Sound sound, float volume);
    static void pause(Sound sound, bool on);
    static void stop(Sound sound);
};

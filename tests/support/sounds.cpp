/*
 * Makes silent clips and the head of a .wav file, and writes what sounds now as one line.
 */
#include "tests/support/sounds.h"

#include "engine/sound/audio_source.h"
#include "engine/text/number.h"

Shared<AudioClip> soundOf(const char* name, double seconds) { return New<AudioClip>(AudioClip{name, "", seconds}); }

std::string soundFile(char seconds) {
    using namespace std::string_literals;
    const std::string onePerSecond = "\1\0\1\0\1\0\0\0\1\0\0\0\1\0\10\0"s;  // one channel, one byte
    // Each piece needs its s suffix, since a plain literal would end at its first zero byte. At
    // one byte per second the size of the data equals the seconds.
    return "RIFF\0\0\0\0WAVEfmt \x10\0\0\0"s + onePerSecond + "data" + seconds + "\0\0\0"s;
}

std::string heard() {
    std::string all;
    for (const auto& [clip, volume] : AudioSource::heard())
        all += (all.empty() ? "" : ", ") + clip + " " + toText(volume, "0.###");
    return all;
}

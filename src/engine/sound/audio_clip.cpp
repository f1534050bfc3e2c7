/*
 * Loads .ogg and .wav files as clips that keep their packed bytes, and reads their playing time
 * from a few header fields without unpacking any sound. The kind is told by the first bytes, not
 * by the file's ending, and a malformed file raises a FormatError.
 */
#include "engine/sound/audio_clip.h"

#include "engine/base/error.h"
#include "engine/bundle/find_asset.h"

static const AssetLoader<AudioClip> loader({"ogg", "wav"}, [](AssetFile file) {
    // Measured first, since the bytes are moved away below.
    const double length = AudioClip::lengthOf(file.bytes);
    return New<AudioClip>(AudioClip{file.name.substr(file.name.rfind('/') + 1), std::move(file.bytes), length});
});

Shared<AudioClip> AudioClip::byName(std::string_view path) { return findAsset<AudioClip>(path); }

namespace {

// Lowest byte first: 44 AC 00 00 gives 44100. The first test keeps the subtraction from wrapping
// when `at` lies past the end.
uint64_t number(std::string_view file, size_t at, size_t bytes) {
    if (at > file.size() || file.size() - at < bytes) throw FormatError("the sound file is cut off");
    uint64_t value = 0;
    while (bytes-- > 0) value = value << 8 | uint8_t(file[at + bytes]);
    return value;
}

// The last page tells how many samples there are in all.
double lengthOfOgg(std::string_view file) {
    const size_t head = file.find("\x01vorbis");
    if (head == file.npos) throw FormatError("the .ogg file holds no Vorbis sound");
    const uint64_t rate = number(file, head + 12, 4), samples = number(file, file.rfind("OggS") + 6, 8);
    // A negative position marks a page on which no packet ends.
    if (rate == 0 || int64_t(samples) < 0) throw FormatError("the .ogg file has no length");
    return double(samples) / double(rate);
}

double lengthOfWav(std::string_view file) {
    double bytesPerSecond = 0;
    // A part of 5 bytes moves on by 8 + 5 + 1 = 14. Without a "data" part, number() ends the
    // search by raising an error at the file's end.
    for (size_t at = 12, size = 0;; at += 8 + size + size % 2) {  // parts begin at even places
        size = number(file, at + 4, 4);
        const std::string_view part = file.substr(at, 4);
        if (part == "fmt ") bytesPerSecond = double(number(file, at + 16, 4));
        if (part != "data") continue;
        if (bytesPerSecond == 0) throw FormatError("the .wav file has no format");
        return double(size) / bytesPerSecond;
    }
}

}  // namespace

double AudioClip::lengthOf(std::string_view file) {
    if (file.starts_with("OggS")) return lengthOfOgg(file);
    if (file.starts_with("RIFF") && file.find("WAVE") == 8) return lengthOfWav(file);
    throw FormatError("neither an .ogg nor a .wav file");
}

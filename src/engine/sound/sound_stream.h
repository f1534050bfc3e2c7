#pragma once
#include <memory>

#include "engine/base/shared.h"

struct AudioClip;

// An .ogg or .wav file as it is unpacked, in the loudspeaker's format.
class SoundStream {
public:
    // None when the file is broken or of another kind.
    static std::unique_ptr<SoundStream> open(const Shared<AudioClip>& clip, float pitch, bool loops);
    ~SoundStream();
    SoundStream(const SoundStream&) = delete;

    // The next part; silence after the end. The loudspeaker calls it in its own thread.
    void fill(void* samples, int bytes);

private:
    struct Reader;
    explicit SoundStream(std::unique_ptr<Reader> reader);

    std::unique_ptr<Reader> reader_;
};

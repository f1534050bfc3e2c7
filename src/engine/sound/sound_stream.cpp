#include "engine/sound/sound_stream.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

#include "engine/sound/audio_clip.h"

struct SoundStream::Reader {
    Shared<AudioClip> clip;  // holds the file
    bool loops = false;
    ogg_int64_t at = 0;  // in the file
    OggVorbis_File ogg{};
    SDL_AudioStream* converted = nullptr;

    ~Reader() {
        ov_clear(&ogg);
        SDL_FreeAudioStream(converted);
    }

    bool open(float pitch) {
        const ov_callbacks access{read, seek, nullptr, [](void* r) { return long(static_cast<Reader*>(r)->at); }};
        if (ov_open_callbacks(this, &ogg, nullptr, 0, access) != 0) return false;
        int rate = 0, channels = 0;
        Uint16 format = 0;
        Mix_QuerySpec(&rate, &format, &channels);
        const vorbis_info& info = *ov_info(&ogg, -1);
        converted = SDL_NewAudioStream(AUDIO_S16SYS, Uint8(info.channels), int(float(info.rate) * pitch), format,
                                       Uint8(channels), rate);
        return converted != nullptr;
    }

    // False at the end.
    bool unpackMore() {
        char samples[8192];
        int section = 0;
        const long bytes = ov_read(&ogg, samples, sizeof samples, SDL_BYTEORDER == SDL_BIG_ENDIAN, 2, 1, &section);
        if (bytes > 0) return SDL_AudioStreamPut(converted, samples, int(bytes)) == 0;
        if (bytes == 0 && loops) return ov_pcm_seek(&ogg, 0) == 0;
        SDL_AudioStreamFlush(converted);
        return false;
    }

    static size_t read(void* to, size_t size, size_t count, void* reader) {
        auto& [clip, loops, at, ogg, converted] = *static_cast<Reader*>(reader);
        const size_t bytes = std::min(size * count, clip->file.size() - size_t(at));
        std::memcpy(to, clip->file.data() + at, bytes);
        at += ogg_int64_t(bytes);
        return bytes / size;
    }
    static int seek(void* reader, ogg_int64_t offset, int from) {
        Reader& r = *static_cast<Reader*>(reader);
        const auto size = ogg_int64_t(r.clip->file.size());
        const ogg_int64_t to = offset + (from == SEEK_CUR ? r.at : from == SEEK_END ? size : 0);
        if (to < 0 || to > size) return -1;
        r.at = to;
        return 0;
    }
};

SoundStream::SoundStream(std::unique_ptr<Reader> reader) : reader_(std::move(reader)) {}
SoundStream::~SoundStream() = default;

std::unique_ptr<SoundStream> SoundStream::open(const Shared<AudioClip>& clip, float pitch, bool loops) {
    auto reader = std::make_unique<Reader>();
    reader->clip = clip;
    reader->loops = loops;
    if (!reader->open(pitch)) return nullptr;
    return std::unique_ptr<SoundStream>(new SoundStream(std::move(reader)));
}

void SoundStream::fill(void* samples, int bytes) {
    while (SDL_AudioStreamAvailable(reader_->converted) < bytes && reader_->unpackMore()) {
    }
    const int got = std::max(0, SDL_AudioStreamGet(reader_->converted, samples, bytes));
    std::memset(static_cast<char*>(samples) + got, 0, size_t(bytes - got));
}

/*
 * Unpacks a clip's bytes bit by bit and has an SDL audio stream convert them to the mixer's rate
 * and format. fill() asks the Reader for portions until enough converted bytes lie ready; the
 * Reader takes them from vorbisfile, or from a .wav file that SDL has loaded whole. Pitch is
 * nothing but a changed source rate.
 */
#include "engine/sound/sound_stream.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>
#include <numeric>
#include <vector>

#include "engine/sound/audio_clip.h"

// Must stay where it was made, since vorbisfile keeps its address for the callbacks; SoundStream
// therefore holds it by pointer.
struct SoundStream::Reader {
    Shared<AudioClip> clip;  // holds the file
    bool loops = false;
    ogg_int64_t at = 0;  // in the file, or in a .wav file's samples
    OggVorbis_File ogg{};
    Uint8* wav = nullptr;
    Uint32 wavSize = 0;
    SDL_AudioStream* converted = nullptr;
    double share = 1;     // of the file's bytes to the loudspeaker's
    size_t even = 1;      // the fewest bytes that become whole samples
    size_t keptBack = 0;  // by SDL, of the first portion
    std::vector<Uint8> unpacked;
    Uint8 silence = 0;

    // Also runs after an open() that failed halfway; what was never opened is still null or
    // zeroed, which these calls accept.
    ~Reader() {
        ov_clear(&ogg);
        SDL_FreeWAV(wav);
        SDL_FreeAudioStream(converted);
    }

    bool open(float pitch) {
        if (clip->file.starts_with("RIFF")) return openWav(pitch);
        // No function for closing, because the bytes belong to the clip.
        const ov_callbacks access{readFile, seek, nullptr, [](void* r) { return long(static_cast<Reader*>(r)->at); }};
        if (ov_open_callbacks(this, &ogg, nullptr, 0, access) != 0 || ov_pcm_total(&ogg, -1) <= 0) return false;
        const vorbis_info& info = *ov_info(&ogg, -1);
        return convert(AUDIO_S16SYS, info.channels, int(info.rate), pitch);
    }

    bool openWav(float pitch) {
        SDL_AudioSpec spec;
        SDL_RWops* const file = SDL_RWFromConstMem(clip->file.data(), int(clip->file.size()));
        if (!SDL_LoadWAV_RW(file, 1, &spec, &wav, &wavSize)) return false;
        // Not zero for every format: unsigned 8-bit samples rest at 128.
        silence = spec.silence;
        return convert(spec.format, spec.channels, spec.freq, pitch);
    }

    bool convert(SDL_AudioFormat from, int fromChannels, int fromRate, float pitch) {
        int rate = 0, channels = 0;
        Uint16 format = 0;
        Mix_QuerySpec(&rate, &format, &channels);
        // At pitch 2 a file of 44100 Hz passes for one of 88200, and so plays in half the time, an
        // octave higher.
        fromRate = int(float(fromRate) * pitch);
        if (fromRate > 1000000) return false;  // a broken file
        converted = SDL_NewAudioStream(from, Uint8(fromChannels), fromRate, format, Uint8(channels), rate);
        const int frame = channels * SDL_AUDIO_BITSIZE(format) / 8;
        const int fromFrame = fromChannels * SDL_AUDIO_BITSIZE(from) / 8;
        share = double(fromRate) * fromFrame / (double(rate) * frame);
        // From 48000 to 44100 Hz the common divisor is 300, so 160 frames become exactly 147; in
        // 16-bit mono that is 320 bytes.
        even = size_t(fromRate / std::gcd(fromRate, rate) * fromFrame);
        keptBack = size_t((512 * std::max(fromRate, rate) + rate - 1) / rate * fromFrame);
        return converted != nullptr;
    }

    // Gives the number of bytes, 0 at the end and less than 0 on an error. It may give fewer than
    // asked, so unpackMore() calls it repeatedly.
    long unpack(Uint8* to, size_t most) {
        if (!wav)
            return ov_read(&ogg, reinterpret_cast<char*>(to), int(most), SDL_BYTEORDER == SDL_BIG_ENDIAN, 2, 1,
                           nullptr);
        const size_t bytes = std::min(most, wavSize - size_t(at));
        std::memcpy(to, wav + at, bytes);
        at += ogg_int64_t(bytes);
        return long(bytes);
    }
    // False for an empty .wav file, which would otherwise loop forever without yielding a byte.
    bool rewind() { return wav ? (at = 0, wavSize > 0) : ov_pcm_seek(&ogg, 0) == 0; }

    // After the end comes silence. SDL rounds each portion to whole samples, which grates like sand unless nothing is
    // left to round.
    bool unpackMore(int wanted) {
        // With those 320 bytes, 8192 wanted bytes need about 2229 of the file's: 6 whole units,
        // and 2 more make 2560, enough for 1176 frames where 1024 are wanted. What SDL keeps back
        // is added to the first portion only.
        unpacked.assign(even * (size_t(wanted * share) / even + 2) + std::exchange(keptBack, 0), silence);
        for (size_t size = 0; size < unpacked.size();) {
            const long bytes = unpack(&unpacked[size], unpacked.size() - size);
            if (bytes > 0)
                size += size_t(bytes);
            else if (bytes < 0 || !loops || !rewind())
                break;
        }
        return SDL_AudioStreamPut(converted, unpacked.data(), int(unpacked.size())) == 0;
    }

    static size_t readFile(void* to, size_t size, size_t count, void* reader) {
        Reader& r = *static_cast<Reader*>(reader);
        // Cannot wrap, as seek() never lets `at` pass the end.
        const size_t bytes = std::min(size * count, r.clip->file.size() - size_t(r.at));
        std::memcpy(to, r.clip->file.data() + r.at, bytes);
        r.at += ogg_int64_t(bytes);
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
    // Past the end the portions are silence, so this still finishes; it stops early only when SDL
    // refuses a portion.
    while (SDL_AudioStreamAvailable(reader_->converted) < bytes && reader_->unpackMore(bytes)) {
    }
    // SDL gives -1 on failure, which counts as nothing, and the rest is zeroed.
    const int got = std::max(0, SDL_AudioStreamGet(reader_->converted, samples, bytes));
    std::memset(static_cast<char*>(samples) + got, 0, size_t(bytes - got));
}

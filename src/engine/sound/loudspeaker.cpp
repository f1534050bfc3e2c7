/*
 * Plays clips through SDL_mixer, with one entry of `places` for each channel. Short clips are
 * unpacked whole, and at normal pitch the result stays with the clip for the next time; long ones
 * repeat a second of silence while an effect on the channel puts the unpacked stream over it.
 * Callers only set the wanted volume, and the mixer's thread glides towards it.
 */
#include "engine/sound/loudspeaker.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <vector>

#include "engine/base/log.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/mixing.h"
#include "engine/sound/sound_stream.h"

namespace {

constexpr int kChannels = 48;  // sounds at once

using Samples = std::shared_ptr<Mix_Chunk>;

struct Place {
    Loudspeaker::Sound sound = 0;
    // Kept even after stop(), because the mixer still reads them while the sound fades.
    Samples samples;  // in use until another sound takes the place
    Uint32 startedAt = 0;
    std::atomic<float> wantedVolume = 0;
    float volume = 0;  // the mixer's thread alone changes it while the sound plays
};
std::array<Place, kChannels> places;
bool isOpen = false;

Loudspeaker::Sound nextSound() {
    // Counts from 1, as 0 stands for nothing.
    static Loudspeaker::Sound last = 0;
    return ++last;
}

int placeOf(Loudspeaker::Sound sound) {
    // Unused places hold 0 as well, so a search for 0 would find one of them.
    const auto found = std::ranges::find(places, sound, &Place::sound);
    return sound == 0 || found == places.end() ? -1 : int(found - places.begin());
}

std::span<float> asFloats(void* samples, int bytes) {
    return {static_cast<float*>(samples), size_t(bytes) / sizeof(float)};
}

void mixVolume(int channel, void* samples, int bytes, void*) {
    Place& place = places[size_t(channel)];
    applyVolume(asFloats(samples, bytes), place.volume, place.wantedVolume);
}

// Blows that fall together: copies of a sound would only add up to a single one, several times as loud.
bool soundsAlready(const Samples& samples) {
    constexpr Uint32 kTogether = 30;  // milliseconds
    return std::ranges::any_of(places, [&](const Place& p) {
        // A second start 20 ms after the first is refused, one after 30 ms is not. Only sounds
        // that share the clip's kept samples can match: long or pitched ones get samples of their
        // own.
        return p.sound && p.samples == samples && SDL_GetTicks() - p.startedAt < kTogether;
    });
}

// Takes too much time and memory to unpack at once.
bool isLong(const AudioClip& clip) { return clip.length > 10; }

size_t bytesOf(double seconds) {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    // Cut to whole frames before the bytes are counted, so that no frame is split: one second of
    // stereo floats at 44100 Hz is 44100 * 8 = 352800 bytes.
    return size_t(seconds * rate) * size_t(channels * SDL_AUDIO_BITSIZE(format) / 8);
}

Samples unpack(AudioClip& clip, SoundStream& stream, float pitch) {
    const size_t size = bytesOf(clip.length / double(pitch));
    auto* const bytes = static_cast<Uint8*>(SDL_malloc(size));
    stream.fill(bytes, int(size));
    // A chunk made this way only points at its bytes, and Mix_FreeChunk leaves them alone, so both
    // are freed here.
    return {Mix_QuickLoad_RAW(bytes, Uint32(size)), [](Mix_Chunk* c) {
                SDL_free(c->abuf);
                Mix_FreeChunk(c);
            }};
}

// A second of silence, over which streams put what they unpack.
Samples silence() {
    static std::vector<Uint8> bytes;
    bytes.assign(bytesOf(1), 0);
    return {Mix_QuickLoad_RAW(bytes.data(), Uint32(bytes.size())), Mix_FreeChunk};
}

// The channel owns the stream from here on: the second function deletes it when the channel ends
// or is halted.
void play(int channel, std::unique_ptr<SoundStream> stream) {
    Mix_RegisterEffect(
        channel, [](int, void* samples, int bytes, void* s) { static_cast<SoundStream*>(s)->fill(samples, bytes); },
        [](int, void* s) { delete static_cast<SoundStream*>(s); }, stream.release());
}

Samples samplesOf(const Shared<AudioClip>& clip, const Loudspeaker::Manner& manner, int channel) {
    if (clip->samples && manner.pitch == 1) return clip->samples;
    // Only a long clip's stream goes back to the start by itself; a short one is unpacked once,
    // and the mixer repeats it.
    auto stream = SoundStream::open(clip, manner.pitch, isLong(*clip) && manner.loops);
    if (!stream) return logError("The sound \"" + clip->name + "\" cannot be played"), nullptr;
    if (isLong(*clip)) return play(channel, std::move(stream)), silence();
    const Samples all = unpack(*clip, *stream, manner.pitch);
    if (manner.pitch == 1) clip->samples = all;
    return all;
}

}  // namespace

bool Loudspeaker::open() {
    if (isOpen) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 ||
        Mix_OpenAudioDevice(44100, AUDIO_F32SYS, 2, 1024, nullptr, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE) != 0) {
        logInfo(std::string("No sound: ") + SDL_GetError());
        return false;
    }
    // As many channels as places, since a channel's number is the index of its place.
    Mix_AllocateChannels(kChannels);
    Mix_SetPostMix([](void*, Uint8* samples, int bytes) { bendPeaks(asFloats(samples, bytes)); }, nullptr);
    return isOpen = true;
}

void Loudspeaker::close() {
    if (!isOpen) return;
    // Mix_Playing counts paused channels too, so there is no wait when nothing is heard. The glide
    // of about 30 ms and one portion of 1024 frames, about 23 ms, fit into the 60.
    if (Mix_Playing(-1) > Mix_Paused(-1)) {
        for (Place& place : places) place.wantedVolume = 0;
        SDL_Delay(60);  // until that is heard
    }
    // Halted before the samples are let go, as the mixer reads them until then.
    Mix_HaltChannel(-1);
    for (Place& place : places) place.sound = 0, place.samples = nullptr;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    isOpen = false;
}

Loudspeaker::Sound Loudspeaker::start(const Shared<AudioClip>& clip, const Manner& manner) {
    if (!isOpen || !clip || clip->file.empty()) return 0;
    const int channel = Mix_GroupAvailable(-1);
    if (channel < 0) return 0;  // with so many at once nobody would hear it
    // Registers a long clip's stream before mixVolume. Effects run in that order, so the volume
    // acts on the unpacked sound and not on the silence below it.
    const Samples samples = samplesOf(clip, manner, channel);
    if (!samples || soundsAlready(samples)) return 0;
    // The first pass is not counted: 12.5 seconds give 12 repeats, so 13 seconds of silence,
    // enough to carry the whole clip.
    const int repeats = manner.loops ? -1 : isLong(*clip) ? int(clip->length / double(manner.pitch)) : 0;
    Mix_RegisterEffect(channel, mixVolume, nullptr, nullptr);  // first: it waits for what the mixer still does there
    Place& place = places[size_t(channel)];
    // Both are set before the channel plays, so the sound begins at its volume instead of gliding
    // up from that of the last one here.
    place.volume = place.wantedVolume = std::clamp(manner.volume, 0.f, 1.f);
    if (Mix_PlayChannel(channel, samples.get(), repeats) < 0) return 0;
    // Only now may the former samples go, since the channel has turned to the new ones.
    place.samples = samples;
    place.startedAt = SDL_GetTicks();
    return place.sound = nextSound();
}

void Loudspeaker::volume(Sound sound, float volume) {
    if (const int place = placeOf(sound); place >= 0) places[size_t(place)].wantedVolume = std::clamp(volume, 0.f, 1.f);
}

void Loudspeaker::pause(Sound sound, bool on) {
    if (const int place = placeOf(sound); place >= 0) on ? Mix_Pause(place) : Mix_Resume(place);
}

void Loudspeaker::stop(Sound sound) {
    const int place = placeOf(sound);
    if (place < 0) return;
    places[size_t(place)].sound = 0;
    // A paused channel is not mixed, so its volume would never glide down.
    if (Mix_Paused(place)) return void(Mix_HaltChannel(place));
    constexpr int kUntilSilent = 100;  // milliseconds
    places[size_t(place)].wantedVolume = 0;
    Mix_ExpireChannel(place, kUntilSilent);
}

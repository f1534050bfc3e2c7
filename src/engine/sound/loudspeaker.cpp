#include "engine/sound/loudspeaker.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>

#include "engine/base/log.h"
#include "engine/sound/audio_clip.h"

namespace {

constexpr int kChannels = 48;        // sounds at once
constexpr int kStream = kChannels;   // the place of the one that is read while it plays
constexpr double kLongSeconds = 10;  // what is longer would take much time and memory to unpack

using Samples = std::shared_ptr<Mix_Chunk>;

struct Place {
    Loudspeaker::Sound sound = 0;
    Samples samples;         // in use until another sound takes the place
    Shared<AudioClip> clip;  // of the stream, which reads its file
};
std::array<Place, kChannels + 1> places;
Mix_Music* stream = nullptr;
bool isOpen = false;

Loudspeaker::Sound nextSound() {
    static Loudspeaker::Sound last = 0;
    return ++last;
}

int placeOf(Loudspeaker::Sound sound) {
    const auto found = std::ranges::find(places, sound, &Place::sound);
    return sound == 0 || found == places.end() ? -1 : int(found - places.begin());
}

int mixerVolume(float volume) { return int(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f); }

SDL_RWops* reader(const std::string& file) { return SDL_RWFromConstMem(file.data(), int(file.size())); }

Samples unpack(AudioClip& clip) {
    if (clip.samples) return clip.samples;
    if (Mix_Chunk* const chunk = Mix_LoadWAV_RW(reader(clip.file), 1))
        return clip.samples = Samples(chunk, Mix_FreeChunk);
    logError("The sound \"" + clip.name + "\" cannot be played: " + Mix_GetError());
    return nullptr;
}

// The same samples for a device that would play them faster or slower.
Samples retuned(const Samples& samples, float pitch) {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    SDL_AudioCVT change;
    if (SDL_BuildAudioCVT(&change, format, Uint8(channels), int(float(rate) * pitch), format, Uint8(channels), rate) <=
        0)
        return samples;
    change.len = int(samples->alen);
    change.buf = static_cast<Uint8*>(SDL_malloc(size_t(change.len) * size_t(change.len_mult)));
    std::copy_n(samples->abuf, change.len, change.buf);
    SDL_ConvertAudio(&change);
    Mix_Chunk* const chunk = Mix_QuickLoad_RAW(change.buf, Uint32(change.len_cvt));
    return Samples(chunk, [](Mix_Chunk* c) {
        SDL_free(c->abuf);
        Mix_FreeChunk(c);
    });
}

void endStream() {
    Mix_HaltMusic();
    if (stream) Mix_FreeMusic(stream);
    stream = nullptr;
    places[kStream] = {};
}

Loudspeaker::Sound startStream(const Shared<AudioClip>& clip, const Loudspeaker::Manner& manner) {
    endStream();
    stream = Mix_LoadMUS_RW(reader(clip->file), 1);
    Mix_VolumeMusic(mixerVolume(manner.volume));
    if (!stream || Mix_PlayMusic(stream, manner.loops ? -1 : 0) != 0) {
        logError("The music \"" + clip->name + "\" cannot be played: " + Mix_GetError());
        return 0;
    }
    places[kStream] = {nextSound(), nullptr, clip};
    return places[kStream].sound;
}

}  // namespace

bool Loudspeaker::open() {
    if (isOpen) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
        logInfo(std::string("No sound: ") + SDL_GetError());
        return false;
    }
    Mix_AllocateChannels(kChannels);
    return isOpen = true;
}

void Loudspeaker::close() {
    if (!isOpen) return;
    endStream();
    Mix_HaltChannel(-1);
    places.fill({});
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    isOpen = false;
}

Loudspeaker::Sound Loudspeaker::start(const Shared<AudioClip>& clip, const Manner& manner) {
    if (!isOpen || !clip || clip->file.empty()) return 0;
    if (clip->length > kLongSeconds && manner.pitch == 1 && !Mix_PlayingMusic()) return startStream(clip, manner);
    Samples samples = unpack(*clip);
    if (samples && manner.pitch != 1) samples = retuned(samples, manner.pitch);
    const int channel = samples ? Mix_GroupAvailable(-1) : -1;
    if (channel < 0) return 0;  // with so many at once nobody would hear it
    Mix_Volume(channel, mixerVolume(manner.volume));
    if (Mix_PlayChannel(channel, samples.get(), manner.loops ? -1 : 0) < 0) return 0;
    places[size_t(channel)] = {nextSound(), samples, nullptr};
    return places[size_t(channel)].sound;
}

void Loudspeaker::volume(Sound sound, float volume) {
    const int place = placeOf(sound);
    if (place == kStream)
        Mix_VolumeMusic(mixerVolume(volume));
    else if (place >= 0)
        Mix_Volume(place, mixerVolume(volume));
}

void Loudspeaker::pause(Sound sound, bool on) {
    const int place = placeOf(sound);
    if (place == kStream)
        on ? Mix_PauseMusic() : Mix_ResumeMusic();
    else if (place >= 0)
        on ? Mix_Pause(place) : Mix_Resume(place);
}

void Loudspeaker::stop(Sound sound) {
    const int place = placeOf(sound);
    if (place == kStream)
        endStream();
    else if (place >= 0)
        Mix_HaltChannel(place);
}

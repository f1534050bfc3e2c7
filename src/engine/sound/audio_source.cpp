/*
 * Turns a component's settings into voices: its own clip and those played once share one list, and
 * dropping a voice from that list silences it. Enabled sources are also listed together, so that
 * heard() can ask them all. Volumes are worked out anew at each motion, so changes reach what
 * already sounds.
 */
#include "engine/sound/audio_source.h"

#include <algorithm>

#include "engine/sound/master_volume.h"

DEFINE_COMPONENT(AudioSource)

static std::vector<AudioSource*>& shown() {
    // Never destroyed, so a source that goes late at exit can still take itself out.
    static auto& list = *new std::vector<AudioSource*>();
    return list;
}

void AudioSource::onEnabled() {
    shown().push_back(this);
    if (playsWhenShown) play();
}
void AudioSource::onDisabled() {
    std::erase(shown(), this);
    stop();
}

float AudioSource::heardVolume(float scale) const {
    return volume * scale * (ignoresMasterVolume ? 1 : MasterVolume::get());
}

void AudioSource::play() {
    // Only the own clip starts over; sounds from playOnce() go on.
    std::erase_if(playing_, [](const Playing& p) { return p.isOwn; });
    start(clip, 1, true);
}
void AudioSource::playOnce(const Shared<AudioClip>& clip, float scale) { start(clip, scale, false); }
void AudioSource::stop() { playing_.clear(); }

void AudioSource::start(const Shared<AudioClip>& clip, float scale, bool isOwn) {
    if (!clip || !enabled() || !object().isActiveInScene()) return;
    playing_.push_back({Voice(clip, {heardVolume(scale), pitch, isOwn && loops}), scale, isOwn});
}

void AudioSource::pause(bool on) {
    for (Playing& p : playing_) p.voice.pause(on);
}

bool AudioSource::isPlaying() const {
    // Ended voices stay listed until the next onMotion(), so being in the list proves nothing.
    return std::ranges::any_of(playing_, [](const Playing& p) { return !p.voice.isOver() && !p.voice.isPaused(); });
}

void AudioSource::onMotion() {
    std::erase_if(playing_, [](const Playing& p) { return p.voice.isOver(); });
    for (Playing& p : playing_) p.voice.volume(heardVolume(p.scale));
}

std::vector<AudioSource::Heard> AudioSource::heard() {
    std::vector<Heard> all;
    for (const AudioSource* source : shown())
        for (const Playing& p : source->playing_)
            if (!p.voice.isOver() && !p.voice.isPaused())
                all.push_back({p.voice.clip()->name, source->heardVolume(p.scale)});
    return all;
}

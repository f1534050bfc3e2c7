/*
 * Ties a clip to a sound of the loudspeaker but reckons its end from the clock, the pitch and the
 * clip's length, so a sound that was refused (0) still runs its time.
 */
#include "engine/sound/voice.h"

#include "engine/frame/game_clock.h"

Voice::Voice(Shared<AudioClip> clip, const Loudspeaker::Manner& manner)
    : clip_(std::move(clip)),
      manner_(manner),
      startedAt_(GameClock::realTime()),
      sound_(Loudspeaker::start(clip_, manner)) {}

// Swaps, so the sound held before is stopped when `other` goes.
Voice& Voice::operator=(Voice&& other) noexcept {
    std::swap(clip_, other.clip_);
    std::swap(manner_, other.manner_);
    std::swap(startedAt_, other.startedAt_);
    std::swap(pausedAt_, other.pausedAt_);
    std::swap(sound_, other.sound_);
    return *this;
}

Voice::~Voice() {
    if (!isOver()) Loudspeaker::stop(sound_);  // the device is a little late: let it finish what is over
}

bool Voice::isOver() const {
    const double now = isPaused() ? pausedAt_ : GameClock::realTime();
    // At pitch 2 a clip of 3 seconds is over after 1.5.
    return !clip_ || (!manner_.loops && (now - startedAt_) * manner_.pitch >= clip_->length);
}

void Voice::pause(bool on) {
    if (on == isPaused()) return;
    // Moves the start by the time spent paused, which thus does not count as played.
    if (!on) startedAt_ += GameClock::realTime() - pausedAt_;
    pausedAt_ = on ? GameClock::realTime() : -1;
    Loudspeaker::pause(sound_, on);
}

void Voice::volume(float volume) {
    if (manner_.volume == volume) return;
    manner_.volume = volume;
    Loudspeaker::volume(sound_, volume);
}

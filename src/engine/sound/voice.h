#pragma once
#include <utility>

#include "engine/sound/audio_clip.h"
#include "engine/sound/loudspeaker.h"

// One clip that sounds. It keeps its own time, in real seconds, and so ends at the same moment where nothing is heard.
class Voice {
public:
    Voice(Shared<AudioClip> clip, const Loudspeaker::Manner& manner);
    Voice(Voice&& other) noexcept { *this = std::move(other); }
    Voice& operator=(Voice&& other) noexcept;
    ~Voice();  // silences it

    const Shared<AudioClip>& clip() const { return clip_; }
    bool isOver() const;
    bool isPaused() const { return pausedAt_ >= 0; }
    void pause(bool on);
    void volume(float volume);

private:
    Shared<AudioClip> clip_;
    Loudspeaker::Manner manner_;
    double startedAt_ = 0, pausedAt_ = -1;
    Loudspeaker::Sound sound_ = 0;
};

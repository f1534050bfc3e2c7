#pragma once
#include "engine/scene/component.h"
#include "engine/sound/audio_clip.h"

// Plays a sound when its object is shown. Many of them that appear together sound once.
class SFXVolumeTrigger : public Component {
    COMPONENT(SFXVolumeTrigger, Component)

public:
    static constexpr int64_t CD_TIME_TICKS = 2'000'000;  // 0.2 seconds

    FIELD(Shared<AudioClip>, sfx);

    static void CheckAndPlaySFX(const Shared<AudioClip>& sfx, int64_t nowTimeTicks);
    static Map<Text, int64_t> sfxList;  // when each name was played last

protected:
    void onEnabled() override;
};

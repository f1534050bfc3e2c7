#pragma once
#include <string_view>

#include "engine/sound/audio_source.h"

// Plays the short sounds of the interface and of battles. Its volume is also the master volume, so that every other
// source that does not ignore it follows.
class SystemSFX : public Component {
    COMPONENT(SystemSFX, Component)

public:
    static Ref<SystemSFX> GetInstance();

    void Play(std::string_view clipName);
    void Play(const Shared<AudioClip>& clip);
    void Play(AudioSource& audioSource, const Shared<AudioClip>& clip);

    float GetSFXVolume() const;
    void SetSFXVolume(float volume, float duration);
    void RefreshVolume();  // from the player's settings
    // Also names that had no sound; newer bundles may bring them.
    void forgetClips() { AudioClips.clear(); }

protected:
    void onEnabled() override { RefreshVolume(); }

private:
    AudioSource& source() const { return object().getOrAdd<AudioSource>(); }

    Map<Text, Shared<AudioClip>> AudioClips;
    static Ref<SystemSFX> ins;
};

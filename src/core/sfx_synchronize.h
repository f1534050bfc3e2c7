#pragma once
#include "engine/sound/audio_source.h"

// Brings its object's sounds to the volume that the player chose for effects.
class SfxSynchronize : public Component {
    COMPONENT(SfxSynchronize, Component)

protected:
    virtual float volume() const;
    void onCreated() override;
    void onEnabled() override;

private:
    std::vector<Ref<AudioSource>> asArray;
    std::vector<bool> playOnEnable;
};

// The same with the volume of the music.
class BgmSynchronize : public SfxSynchronize {
    COMPONENT(BgmSynchronize, SfxSynchronize)

protected:
    float volume() const override;
};

/*
 * Takes over the audio sources of its own object: onCreated stops them and sets their volume, and
 * onEnabled starts those that were meant to play when shown. The music variant differs only in
 * where volume() reads from.
 */
#include "core/sfx_synchronize.h"

#include "core/music_manager.h"
#include "core/system_sfx.h"

DEFINE_COMPONENT(SfxSynchronize)
DEFINE_COMPONENT(BgmSynchronize)

float SfxSynchronize::volume() const { return SystemSFX::GetInstance()->GetSFXVolume(); }
float BgmSynchronize::volume() const { return MusicManager::getVolume(); }

void SfxSynchronize::onCreated() {
    for (const auto& component : object().components()) {
        auto* const source = dynamic_cast<AudioSource*>(component.get());
        if (!source) continue;
        asArray.push_back(source);
        playOnEnable.push_back(source->playsWhenShown);
        // The wish is remembered in playOnEnable at the same index; with the flag off, only
        // onEnabled starts the sound.
        source->playsWhenShown = false;
        source->stop();
        source->volume = volume();
    }
}

void SfxSynchronize::onEnabled() {
    for (size_t i = 0; i < asArray.size(); i++)
        if (playOnEnable[i]) asArray[i]->play();
}

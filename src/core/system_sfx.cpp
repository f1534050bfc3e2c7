/*
 * Plays sounds through one audio source on an object of its own, made at the first GetInstance.
 * That source's volume is the only place where the effects volume is kept; RefreshVolume loads it
 * from the settings.
 */
#include "core/system_sfx.h"

#include <algorithm>

#include "core/client_config.h"
#include "core/file_manager.h"
#include "core/title_step.h"
#include "engine/sound/master_volume.h"

DEFINE_COMPONENT(SystemSFX)

Ref<SystemSFX> SystemSFX::ins;
static const TitleStep atTitle([] { SystemSFX::GetInstance()->forgetClips(); });

Ref<SystemSFX> SystemSFX::GetInstance() {
    if (!ins) ins = &Object::make("_SystemSFXManager").add<SystemSFX>();
    return ins;
}

void SystemSFX::Play(std::string_view clipName) {
    // Asks whether the name is known, not whether it has a clip, so a name without sound is looked
    // up only once until forgetClips.
    if (!AudioClips.contains(clipName)) AudioClips.set(clipName, FileManager::LoadSFX(clipName));
    Play(AudioClips.get(clipName));
}
void SystemSFX::Play(const Shared<AudioClip>& clip) { source().playOnce(clip, GetSFXVolume()); }

void SystemSFX::Play(AudioSource& audioSource, const Shared<AudioClip>& clip) {
    audioSource.volume = GetSFXVolume();
    audioSource.playOnce(clip, GetSFXVolume());
}

float SystemSFX::GetSFXVolume() const { return source().volume; }
void SystemSFX::SetSFXVolume(float volume, float) {
    // Clamped first, so the master volume gets the same value: 1.3 becomes 1 for both.
    source().volume = std::clamp(volume, 0.f, 1.f);
    MasterVolume::set(source().volume);
}
void SystemSFX::RefreshVolume() { SetSFXVolume(ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_sfx), 0); }

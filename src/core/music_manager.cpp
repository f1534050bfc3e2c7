/*
 * Gives the whole game one music emitter and passes each call on to the MusicPlayer on it. The
 * emitter is made by the first call that needs it, so no setup is required. Only playing by name
 * updates `current`; playing a clip directly or stopping leaves it as it was.
 */
#include "core/music_manager.h"

#include "core/client_config.h"
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"

Ref<Object> MusicManager::me;
Text MusicManager::current = "";
static const ResetStep reset([] { MusicManager::current = ""; });

Ref<Object> MusicManager::getMusicEmitter() {
    if (me) return me;
    me = &Object::make("Music Emitter");
    // Without this the emitter, and the music with it, would go away with the scene.
    me->surviveScenes();
    me->add<AudioSource>().loops = true;
    me->add<MusicPlayer>();
    return me;
}

Ref<MusicPlayer> MusicManager::getMusicPlayer() { return &getMusicEmitter()->getOrAdd<MusicPlayer>(); }

void MusicManager::play(std::string_view name, float fadeOut, float fadeIn) {
    if (name.empty()) name = "battle_1";
    const auto clip = FileManager::LoadBGM(name);
    if (!clip) {
        logWarning("Could not find music \"" + std::string(name) + "\" in Resources folder.");
        return;
    }
    play(clip, fadeOut, fadeIn);
    // Set only once a clip was found, so a failed request keeps the old name. The old track may
    // still be fading out at this point.
    current = name;
}

void MusicManager::play(const Shared<AudioClip>& clip, float fadeOut, float fadeIn) {
    getMusicPlayer()->playMusic(clip, fadeOut, fadeIn);
}
void MusicManager::stop(float fadeOut) { getMusicPlayer()->stopMusic(fadeOut); }
void MusicManager::pause() { getMusicPlayer()->pauseMusic(); }
void MusicManager::unpause() { getMusicPlayer()->unpauseMusic(); }
void MusicManager::setLoop(bool loop) { getMusicEmitter()->getOrAdd<AudioSource>().loops = loop; }
void MusicManager::setVolume(float volume, float duration) { getMusicPlayer()->setMusicVolume(volume, duration); }
float MusicManager::getVolume() { return getMusicPlayer()->getMusicVolume(); }
// With a duration of 0 the setting applies at once, or becomes the level of a fade under way.
void MusicManager::refreshVolume() { setVolume(ClientConfig::Get<float>(ClientConfigKey::ForNumber::volumn_bgm), 0); }

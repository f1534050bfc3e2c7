#pragma once
#include <string_view>

#include "core/music_player.h"

// The background music. It goes on over all changes of scene.
class MusicManager {
public:
    static Ref<Object> getMusicEmitter();
    static Ref<MusicPlayer> getMusicPlayer();

    // An unknown name changes nothing.
    static void play(std::string_view name, float fadeOut, float fadeIn);
    static void play(const Shared<AudioClip>& clip, float fadeOut, float fadeIn);
    static void stop(float fadeOut);
    static void pause();
    static void unpause();
    static void setLoop(bool loop);
    static void setVolume(float volume, float duration);
    static float getVolume();
    static void refreshVolume();  // from the player's settings

    static Text current;  // the track last played by name

private:
    static Ref<Object> me;
};

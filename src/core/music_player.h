#pragma once
#include "engine/scene/slot.h"
#include "engine/sound/audio_source.h"

// Plays one track at a time: a new one waits until the old one has faded out. Fades follow the game's time.
class MusicPlayer : public Component {
    COMPONENT(MusicPlayer, Component)

public:
    enum class MusicPlayerStatus { Playing, FadingOut, FadingIn };

    void playMusic(const Shared<AudioClip>& clip, float fadeOut, float fadeIn);
    void playNoFade(const Shared<AudioClip>& clip);
    void stopMusic(float fadeOut);  // a track that waits still comes
    void pauseMusic() { source().pause(); }
    void unpauseMusic();
    void setMusicVolume(float volume, float duration);
    float getMusicVolume() const { return volume; }
    void RefreshVolumn();

    MusicPlayerStatus GetStatus() const { return status; }

protected:
    void onEnabled() override { RefreshVolumn(); }
    void onFrame() override;

private:
    AudioSource& source();
    bool announce(const Shared<AudioClip>& clip);
    void start(const Shared<AudioClip>& clip);
    void changeVolume();
    void fadeInStep();
    void fadeOutStep();
    static float cubicInOut(float t, float b, float c, float d);

    MusicPlayerStatus status = MusicPlayerStatus::Playing;
    Shared<AudioClip> nextclip;
    float fadeOut = 0, fadeIn = 0;
    double fadeStart = 0;
    float volume = 0.7f;  // that the music has outside of fades

    bool smoothVolume = false;  // the volume is changing gradually
    float smoothVolumeBeginValue = 0, smoothVolumeDuration = 0;
    double smoothVolumeStart = 0;
};

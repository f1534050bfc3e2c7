/*
 * Plays music through one AudioSource and moves its volume by a small state machine that onFrame
 * drives. A request sets the status and start time; the steps then work out the volume from the
 * time elapsed. A fade-out ends by starting the waiting clip, which fades in and ends in Playing.
 * That status means no fade is running, so it also holds when nothing sounds.
 */
#include "core/music_player.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(MusicPlayer)

AudioSource& MusicPlayer::source() { return object().getOrAdd<AudioSource>(); }

void MusicPlayer::RefreshVolumn() { source().ignoresMasterVolume = true; }

bool MusicPlayer::announce(const Shared<AudioClip>& clip) {
    if (clip)
        object().name("Music Emitter - " + clip->name);
    else
        logWarning("AudioClip is null.");
    return bool(clip);
}

void MusicPlayer::playMusic(const Shared<AudioClip>& clip, float newFadeOut, float newFadeIn) {
    if (!announce(clip)) return;
    fadeIn = newFadeIn;
    // With nothing to fade out, the clip starts now and newFadeOut is not used.
    if (!source().isPlaying()) return start(clip);
    fadeOut = newFadeOut;
    // There is one waiting place: a later request replaces the clip in it.
    nextclip = clip;
    status = MusicPlayerStatus::FadingOut;
    fadeStart = GameClock::time();
}

void MusicPlayer::start(const Shared<AudioClip>& clip) {
    // Silent before it plays, so the track is not heard at the old volume before the first fade
    // step.
    source().volume = 0;
    source().clip = clip;
    source().play();
    status = MusicPlayerStatus::FadingIn;
    fadeStart = GameClock::time();
}

void MusicPlayer::playNoFade(const Shared<AudioClip>& clip) {
    if (!announce(clip)) return;
    source().playOnce(clip);
    status = MusicPlayerStatus::Playing;
}

void MusicPlayer::stopMusic(float newFadeOut) {
    fadeOut = newFadeOut;
    status = MusicPlayerStatus::FadingOut;
    fadeStart = GameClock::time();
}

void MusicPlayer::unpauseMusic() {
    if (!source().isPlaying()) source().resume();
}

void MusicPlayer::setMusicVolume(float newVolume, float duration) {
    volume = std::clamp(newVolume, 0.f, 1.f);
    smoothVolumeBeginValue = source().volume;
    smoothVolumeDuration = duration;
    smoothVolumeStart = GameClock::time();
    smoothVolume = duration > 0;
    // During a fade the source is left alone, because the fade steps read `volume` anew each frame
    // and so follow the change.
    if (!smoothVolume && status == MusicPlayerStatus::Playing) source().volume = volume;
}

void MusicPlayer::onFrame() {
    if (smoothVolume) changeVolume();
    if (status == MusicPlayerStatus::FadingIn)
        fadeInStep();
    else if (status == MusicPlayerStatus::FadingOut)
        fadeOutStep();
}

void MusicPlayer::changeVolume() {
    const float elapsed = float(GameClock::time() - smoothVolumeStart);
    // A fade cancels the gradual change, so that the two do not both set the source; the fade then
    // works with the new `volume`.
    smoothVolume = status == MusicPlayerStatus::Playing && elapsed <= smoothVolumeDuration;
    if (status != MusicPlayerStatus::Playing) return;
    const float begin = smoothVolumeBeginValue;
    source().volume = smoothVolume ? cubicInOut(elapsed, begin, volume - begin, smoothVolumeDuration) : volume;
}

void MusicPlayer::fadeInStep() {
    const float elapsed = float(GameClock::time() - fadeStart);
    // A fade time of 0 fails this test at once, so cubicInOut never divides by 0.
    if (elapsed < fadeIn) {
        source().volume = cubicInOut(elapsed, 0, volume, fadeIn);
        return;
    }
    source().volume = volume;
    status = MusicPlayerStatus::Playing;
}

void MusicPlayer::fadeOutStep() {
    const float elapsed = float(GameClock::time() - fadeStart);
    if (elapsed < fadeOut) {
        source().volume = cubicInOut(elapsed, volume, -volume, fadeOut);
        return;
    }
    source().stop();
    source().volume = 0;
    status = MusicPlayerStatus::Playing;
    // Comes after the status is set, since start() changes it to FadingIn. The exchange empties
    // the waiting place, so the clip is not started again after the next fade-out.
    if (nextclip) start(std::exchange(nextclip, nullptr));
}

// Eases from b by c over d, slow at both ends; d must not be 0. With b 0, c 0.8 and d 2, t of 0.5,
// 1, 1.5 and 2 gives 0.05, 0.4, 0.75 and 0.8.
float MusicPlayer::cubicInOut(float t, float b, float c, float d) {
    t /= d / 2;
    if (t < 1) return c / 2 * t * t * t + b;
    t -= 2;
    return c / 2 * (t * t * t + 2) + b;
}

/*
 * Chooses on each frame which way the film fits the screen, and passes on the game's time scale,
 * so that the film slows down with the game.
 */
#include "core/video_auto_ratio.h"

#include "engine/draw/screen.h"
#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(VideoAutoRatio)

void VideoAutoRatio::onCreated() {
    if (!videoPlayer) videoPlayer = object().get<VideoPlayer>();
}

void VideoAutoRatio::onFrame() {
    // Only the first frame after enabling sets the position; repeated, it would hold the film
    // there.
    if (std::exchange(isNew_, false)) videoPlayer->frame(frame);
    const float ratio = float(Screen::width()) / float(Screen::height());
    videoPlayer->fit = ratio < 1.778f ? VideoPlayer::Fit::Vertically : VideoPlayer::Fit::Horizontally;
    videoPlayer->speed = GameClock::timeScale();
}

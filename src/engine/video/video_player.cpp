/*
 * Advances a fractional frame count by the smoothed frame time, derives the zoom of the still
 * picture from it and fits the widget to the screen.
 */
#include "engine/video/video_player.h"

#include <cmath>
#include <numbers>

#include "engine/frame/game_clock.h"
#include "engine/toolkit/ui_root.h"

DEFINE_COMPONENT(VideoPlayer)

void VideoPlayer::onMotion() {
    mainTexture(clip ? clip->picture : nullptr);
    if (!clip) return;
    frame_ += GameClock::smoothFrameTime() * speed * kFramesPerSecond;

    const double seconds = frame_ / kFramesPerSecond;
    // At speed 1 the shown share goes from 1 at 0 s to 0.94 at 15 s and is back at 30 s.
    const float shown = 0.97f + 0.03f * float(std::cos(seconds * std::numbers::pi / 15));
    uvRect(Rect::around({0.5f, 0.5f}, {shown, shown}));

    const Vec2 picture = clip->picture->size();
    const Vec2 screen = UIRoot::first() ? UIRoot::first()->screenSize() : picture;
    const float scale = fit == Fit::Vertically ? screen.y / picture.y : screen.x / picture.x;
    size(int(std::ceil(picture.x * scale)), int(std::ceil(picture.y * scale)));
}

#pragma once
#include "engine/toolkit/ui_texture.h"
#include "engine/video/video_clip.h"

// Plays a film over the whole height or width of the screen while its object is shown. The picture that stands in for
// the film slowly comes nearer and goes back again.
class VideoPlayer : public UITexture {
    COMPONENT(VideoPlayer, UITexture)
public:
    enum class Fit { Vertically, Horizontally };
    static constexpr double kFramesPerSecond = 30;

    Shared<VideoClip> clip;
    FIELD(float, speed) = 1;  // 0: stands still
    FIELD(Fit, fit) = Fit::Vertically;

    int64_t frame() const { return int64_t(frame_); }
    void frame(int64_t frame) { frame_ = double(frame); }

protected:
    void onEnabled() override { frame_ = 0; }
    void onMotion() override;

private:
    double frame_ = 0;
};

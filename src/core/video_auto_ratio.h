#pragma once
#include "engine/scene/slot.h"
#include "engine/video/video_player.h"

// Fits a film to the shape of the screen and keeps it in step with the game.
class VideoAutoRatio : public Component {
    COMPONENT(VideoAutoRatio, Component)

public:
    SLOT(VideoPlayer, videoPlayer);  // of its own object, if there is no other
    FIELD(int64_t, frame) = 0;       // where it starts

protected:
    void onCreated() override;
    void onEnabled() override { isNew_ = true; }
    void onFrame() override;

private:
    bool isNew_ = true;  // since it was shown
};

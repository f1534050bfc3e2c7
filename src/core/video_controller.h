#pragma once
#include <string_view>

#include "core/video_auto_ratio.h"

// The scene's full-screen film, hidden until one is opened.
class VideoController : public Component {
    COMPONENT(VideoController, Component)

public:
    SLOT(VideoPlayer, videoPlayer);
    SLOT(VideoAutoRatio, autoRatio);

    // Without a controller in the scene, or without such a film, nothing happens.
    static void Open(std::string_view name);  // "folder/name"
    static void Open(std::string_view bundle, std::string_view name);
    static void Open(const Shared<VideoClip>& clip);
    static void Close();
    static void ReOpen();  // the last one

protected:
    void onCreated() override;
    void onFirstFrame() override;

private:
    static Ref<VideoController> ins;
};

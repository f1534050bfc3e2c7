/*
 * Lets any code show a film through static calls, which reach the scene's controller by `ins`.
 * Opening hands the clip to the player and activates the object; closing only deactivates it, so
 * the clip stays in place for ReOpen.
 */
#include "core/video_controller.h"

#include "core/file_manager.h"
#include "engine/base/log.h"

DEFINE_COMPONENT(VideoController)

Ref<VideoController> VideoController::ins;

void VideoController::onCreated() {
    // A further controller does not displace one that is still there.
    if (!ins) ins = this;
}

void VideoController::onFirstFrame() {
    if (!videoPlayer) {
        logWarning("Cannot attach video.");
        return;
    }
    if (!autoRatio) autoRatio = &videoPlayer->object().getOrAdd<VideoAutoRatio>();
    object().active(false);
}

void VideoController::Open(std::string_view name) { Open(FileManager::LoadVideo(name)); }
void VideoController::Open(std::string_view bundle, std::string_view name) {
    Open(FileManager::LoadVideo(bundle, name));
}
void VideoController::Open(const Shared<VideoClip>& clip) {
    // A missing clip leaves the present film as it is.
    if (!ins || !clip) return;
    ins->videoPlayer->clip = clip;
    ins->object().active(true);
}
void VideoController::Close() {
    if (ins) ins->object().active(false);
}
void VideoController::ReOpen() {
    if (ins) ins->object().active(true);
}

#include "engine/toolkit/ui_camera_view.h"

#include "engine/draw/target_texture.h"

DEFINE_COMPONENT(UICameraView)

void UICameraView::onEnabled() {
    fit();
    camera->enabled(true);
}

// Without anybody who looks it would only cost time.
void UICameraView::onDisabled() { camera->enabled(false); }

void UICameraView::fit() {
    if (!camera || width() <= 0 || height() <= 0) return;
    const Shared<TargetTexture>& target = camera->target;
    if (target && target->width() == width() && target->height() == height()) return;
    camera->target = New<TargetTexture>(width(), height());
    mainTexture(camera->target);
}

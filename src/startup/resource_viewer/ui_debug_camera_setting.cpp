/*
 * Turns two sliders into the height and distance of the camera, and sets the sliders from the
 * camera when the panel is enabled. Distance is z with its sign turned, as the camera stands at
 * negative z.
 */
#include "startup/resource_viewer/ui_debug_camera_setting.h"

#include "engine/text/format.h"

DEFINE_COMPONENT(UIDebugCameraSetting)

void UIDebugCameraSetting::onEnabled() {
    const Vec3 place = CameraMain->object().position();
    CameraHeight->value((place.y - minH) / (maxH - minH));
    CameraDistance->value((-place.z - minD) / (maxD - minD));
    show();
}

void UIDebugCameraSetting::SetHeight() {
    Object& camera = CameraMain->object();
    // Halfway between 0.2 and 1.5 gives 0.85; onEnabled does the reverse.
    camera.position({camera.position().x, minH + CameraHeight->value() * (maxH - minH), camera.position().z});
    show();
}

void UIDebugCameraSetting::SetDistance() {
    Object& camera = CameraMain->object();
    camera.position({camera.position().x, camera.position().y, -(minD + CameraDistance->value() * (maxD - minD))});
    show();
}

void UIDebugCameraSetting::show() {
    const Vec3 place = CameraMain->object().position();
    // With view 240 and z at -3 the size is 720.
    CameraMain->orthographicSize = view * -place.z;
    H->text(format("{0:0.00}f", place.y));
    D->text(format("{0:0.00}f", -place.z));
}

#pragma once
#include "engine/camera/camera.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_slider.h"

// Moves the camera of the resource viewer.
class UIDebugCameraSetting : public Component {
    COMPONENT(UIDebugCameraSetting, Component)
public:
    SLOT(UISlider, CameraDistance);
    SLOT(UISlider, CameraHeight);
    SLOT(UILabel, D);
    SLOT(UILabel, H);
    SLOT(Camera, CameraMain);
    FIELD(float, maxD) = 6;
    FIELD(float, minD) = 1;
    FIELD(float, maxH) = 1.5f;
    FIELD(float, minH) = 0.2f;
    FIELD(float, view) = 240;  // of orthographicSize, for each unit of distance: cameras know no perspective
    OPERATION(SetHeight)
    OPERATION(SetDistance)

    void SetHeight();
    void SetDistance();

protected:
    void onEnabled() override;

private:
    void show();
};

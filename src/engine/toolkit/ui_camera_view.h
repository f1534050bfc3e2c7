#pragma once
#include "engine/camera/camera.h"
#include "engine/toolkit/ui_texture.h"

// Shows in a page what a camera sees, as large as the widget is. What the camera looks at stands far away from
// everything else, for example at x = 100000.
//   <object component="UICameraView" camera="wipe" width="400" height="400"/>
class UICameraView : public UITexture {
    COMPONENT(UICameraView, UITexture)
public:
    SLOT(Camera, camera);

protected:
    void onEnabled() override;
    void onLateFrame() override { fit(); }
    void onDisabled() override;

private:
    void fit();
};

#pragma once
#include "engine/camera/camera.h"
#include "engine/scene/slot.h"

// Shows an effect wherever the player taps, in all scenes from its own on.
class ScreenTapFX : public Component {
    COMPONENT(ScreenTapFX, Component)
public:
    SLOT(Object, effectGo);  // is copied for each tap
    SLOT(Camera, camera);    // none: the one that shows the screen

protected:
    void onFirstFrame() override;
    void onFrame() override;

private:
    static Ref<ScreenTapFX> ins;
};

// Two fingers enlarge a picture, one moves it about.
class TouchZoom : public Component {
    COMPONENT(TouchZoom, Component)
public:
    FIELD(float, maxScale) = 1.8f;

protected:
    void onEnabled() override;
    void onFrame() override;

private:
    void Place(Vec2 place);
};

#pragma once
#include "engine/scene/object.h"

class Camera;

// The root of an interface and its camera; that of the first root shows the others too. The layout is made for a manual
// size and stands whole in every window; wider or higher ones see more at the sides. The origin is in the middle, y
// points up.
class UIRoot : public Component {
    COMPONENT(UIRoot, Component)
public:
    static constexpr bool kEarly = true;

    enum class Scaling { Flexible, Constrained, ConstrainedOnMobiles };
    FIELD(Scaling, scalingStyle) = Scaling::ConstrainedOnMobiles;
    FIELD(int, manualWidth) = 1920;
    FIELD(int, manualHeight) = 1080;
    FIELD(bool, fitWidth) = true;
    FIELD(bool, fitHeight) = true;

    // The first one in the scene; none when there is no interface.
    static Ref<UIRoot> first();
    Camera& camera() const { return *camera_; }

    // Size of the window in units of the interface.
    Vec2 screenSize() const;
    float pixelsPerUnit() const;

    // Step of the frame loop: follows the window.
    static void fitAll();

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;

private:
    static void shareCamera();
    void fit();
    Ref<Camera> camera_;
    int fonts_ = 0;  // that its labels were set with
    float labelScale_ = 0;
};
